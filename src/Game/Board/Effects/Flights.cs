using Pelloria.Engine;

namespace Pelloria.Game;

// What flies in a bow, each with its time and its bend: see CurvedFlight. Those that do more on the way say so.

/// <summary>The trail of a colour bomb to a sweet that it takes.</summary>
public sealed class ColourBombTrail()
    : CurvedFlight(seconds: 1, bendX: (-2.6f, 2.6f), bendY: (-2.6f, 2.6f), angleToPath: -90)
{
    protected override bool LeavesWithObject => false;

    protected override IEnumerator<Wait> Arrive()
    {
        Object.Position = To;
        ExtinguishTrail();
        yield break;
    }
}

/// <summary>A reward on its way to where it belongs.</summary>
public sealed class RewardFlight() : CurvedFlight(seconds: 1, bendX: (-0.6f, 0.6f), bendY: (2, 2.5f))
{
    protected override bool LeavesWithObject => false;
}

/// <summary>A move that is left at the end of a level, from the counter to the board.</summary>
public sealed class RemainingMoveFlight()
    : CurvedFlight(seconds: 0.6f, bendX: (-2, 2), bendY: (-0.6f, 0.6f), angleToPath: 0)
{
    protected override IEnumerator<Wait> Arrive()
    {
        ExtinguishTrail();
        yield break;
    }
}

/// <summary>Sinks in a bow to where it belongs. No effect of this edition flies so.</summary>
public sealed class SinkingFlight()
    : CurvedFlight(seconds: 1.2f, bendX: (-0.6f, -0.6f), bendY: (-2.5f, -2), angleToPath: 90);

/// <summary>Stars on the map and at the end of the first level.</summary>
public sealed class StarFlight() : CurvedFlight(seconds: 0.9f, bendX: (-2, 2), bendY: (-0.6f, 0.6f));

/// <summary>A special that rises in a high bow. No special of this edition flies so.</summary>
public sealed class HighSpecialFlight() : CurvedFlight(seconds: 1, bendY: (2.5f, 2.5f));

/// <summary>
/// A rocket on its way to a cell. On arrival it vanishes with all that it carries, and the trail that it has left fades
/// out.
/// </summary>
public sealed class RocketFlight()
    : CurvedFlight(seconds: 1, bendX: (-2.3f, 2.3f), bendY: (-2.3f, 2.3f), angleToPath: -90)
{
    protected override IEnumerator<Wait> Arrive()
    {
        foreach (var picture in Object.GetAllBelow<SpriteView>())
            picture.Enabled = false;
        ExtinguishTrail();
        yield break;
    }
}
