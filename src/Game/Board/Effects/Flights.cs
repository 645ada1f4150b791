using System.Numerics;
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

/// <summary>Rockets and found bears that fly at the boss.</summary>
public sealed class BossHitFlight() : CurvedFlight(seconds: 0.8f, angleToPath: -90)
{
    /// <summary>Starts at once, in the frame of the call.</summary>
    protected override IEnumerator<Wait> MoveToPosition() => Fly();

    /// <summary>
    /// In a wide window he stands beside the board. With a bend to the side it would first fly away from him.
    /// </summary>
    protected override Vector2 PickBend()
    {
        const float width = 3,
            height = 1;
        if (!OrientationDetector.IsLandscape)
            return Aside(width);
        var heightOnBoard = Aside(height).X;
        return new Vector2(0, heightOnBoard);
    }
}

/// <summary>Sweets that fly at the boss in an upright window.</summary>
public sealed class UprightBossHitFlight() : CurvedFlight(seconds: 0.8f, bendX: (1, 3))
{
    protected override Vector2 PickBend() => Aside(base.PickBend().X);
}

/// <summary>Stars on the map and at the end of the first level.</summary>
public sealed class StarFlight() : CurvedFlight(seconds: 0.9f, bendX: (-2, 2), bendY: (-0.6f, 0.6f));

/// <summary>A small sweet on its way into a jar. It swells on the way and shrinks towards the end.</summary>
public sealed class JarFlight() : CurvedFlight(seconds: 0.5f)
{
    /// <summary>Seconds before it sets out. Sweets for one jar leave one after the other.</summary>
    public float Delay;

    private FlightArrival? carried;

    protected override bool LeavesWithObject => false;
    protected override float DelayBeforeFlight => Delay;

    public void StartAnimation(Vector3 start, Vector3 end, FlightArrival arrival)
    {
        carried = arrival;
        StartAnimation(start, end with { Z = 0 });
    }

    protected override Vector2 PickBend()
    {
        var aside = Chance.Range(0, 0.6f);
        var up = TimeToTravel < 0.3f ? Chance.Range(0.6f, 1.2f) : Chance.Range(0.3f, 0.8f);
        return new Vector2(From.X > To.X ? aside : -aside, up);
    }

    protected override void OnProgress(float share)
    {
        const float end = 0.4f,
            swelling = 0.4f;
        var scale = 1 + (end - 1) * share + swelling * MathF.Sin(share * MathF.PI);
        Object.LocalScale = new Vector3(scale, scale, 1);
    }

    protected override IEnumerator<Wait> Arrive()
    {
        if (Board.Instance != null && carried is not null)
            Board.Instance.HoneyJarFlights.Land(carried);
        yield break;
    }
}

/// <summary>A spider that jumps.</summary>
public sealed class SpiderJump() : CurvedFlight(seconds: 1, bendY: (1.5f, 2.6f))
{
    private SceneObject? cell;

    protected override bool LeavesWithObject => false;

    public void StartAnimation(SceneObject target, float depth)
    {
        cell = target;
        StartAnimation(Object.Position, target.Position with { Z = depth });
    }

    /// <summary>The board may move with the window meanwhile.</summary>
    protected override void OnProgress(float share)
    {
        if (cell != null)
            To = cell.Position with { Z = To.Z };
    }

    protected override IEnumerator<Wait> Arrive()
    {
        Object.Position = To with { Z = Object.Position.Z };
        yield break;
    }
}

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
