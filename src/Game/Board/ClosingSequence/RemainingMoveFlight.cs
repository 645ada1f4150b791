using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A move that is left at the end of a level, from the counter to the board.</summary>
public sealed class RemainingMoveFlight()
    : CurvedFlight(seconds: MoveStars.FlightTime, bendX: (-2, 2), bendY: (-0.6f, 0.6f), angleToPath: 0)
{
    protected override IEnumerator<Wait> Arrive()
    {
        StopTrail();
        yield break;
    }
}
