using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A rocket on its way to a cell. On arrival it vanishes with all that it carries, and the trail that it has left fades
/// out.
/// </summary>
public sealed class RocketFlight()
    : CurvedFlight(seconds: Rockets.FlightTime, bendX: (-2.3f, 2.3f), bendY: (-2.3f, 2.3f), angleToPath: -90)
{
    protected override IEnumerator<Wait> Arrive()
    {
        foreach (var picture in Object.GetAllInChildren<SpriteView>())
            picture.Enabled = false;
        StopTrail();
        yield break;
    }
}
