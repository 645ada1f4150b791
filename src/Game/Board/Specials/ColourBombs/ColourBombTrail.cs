using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The trail of a colour bomb to a sweet that it takes.</summary>
public sealed class ColourBombTrail()
    : CurvedFlight(seconds: ColourBombTrails.TrailTime, bendX: (-2.6f, 2.6f), bendY: (-2.6f, 2.6f), angleToPath: -90)
{
    protected override bool IsRemovedWhenHidden => false;

    protected override IEnumerator<Wait> Arrive()
    {
        Object.Position = To;
        StopTrail();
        yield break;
    }
}
