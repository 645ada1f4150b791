using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The trail of a colour bomb to a candy that it takes.</summary>
public sealed class SlerpTest1() : CurvedFlight(1, (-2.6f, 2.6f), (-2.6f, 2.6f), -90)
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
public sealed class SlerpTest2() : CurvedFlight(1, (-0.6f, 0.6f), (2, 2.5f))
{
    protected override bool LeavesWithObject => false;
}

/// <summary>A move that is left at the end of a level, from the counter to the board.</summary>
public sealed class SlerpTest3() : CurvedFlight(0.6f, (-2, 2), (-0.6f, 0.6f), 0)
{
    protected override IEnumerator<Wait> Arrive()
    {
        ExtinguishTrail();
        yield break;
    }
}

/// <summary>Sinks in a bow to where it belongs. No effect of this edition flies so.</summary>
public sealed class SlerpTest4() : CurvedFlight(1.2f, (-0.6f, -0.6f), (-2.5f, -2), 90);

/// <summary>Candies and rockets that fly at the boss.</summary>
public sealed class SlerpTest5() : CurvedFlight(0.8f, default, default, -90)
{
    /// <summary>These keep their direction and fly less bent.</summary>
    private const int Small = 500, Large = 501;

    private int kind;

    public void startAnimation(Vector3 sPos, Vector3 ePos, int tag)
    {
        kind = tag;
        IsTurning = false;
        startAnimation(sPos, ePos);
    }

    /// <summary>Starts at once, in the frame of the call.</summary>
    protected override IEnumerator<Wait> MoveToPosition() => Fly();

    protected override Vector2 PickBend()
    {
        var isWide = OrientationDetector.IsLandscape;
        // Aside it would first fly away from him, who stands there beside the board.
        if (isWide && kind is not (Small or Large)) return new Vector2(0, Aside(1).X);
        return Aside(kind switch { Small => isWide ? 2 : 0.5f, Large => isWide ? 4 : 1.5f, _ => 3 });
    }

    protected override void OnFrame()
    {
        if (kind is not (Small or Large)) base.OnFrame();
    }
}

/// <summary>Sweets that fly at the boss in an upright window.</summary>
public sealed class SlerpTest6() : CurvedFlight(0.8f, (1, 3), default)
{
    public void startAnimation(Vector3 sPos, Vector3 ePos, int tag) => startAnimation(sPos, ePos);

    protected override Vector2 PickBend() => Aside(base.PickBend().X);
}

/// <summary>Stars on the map and at the end of the first level.</summary>
public sealed class SlerpTest7() : CurvedFlight(0.9f, (-2, 2), (-0.6f, 0.6f));

/// <summary>A small candy on its way into a jar. It swells on the way and shrinks towards the end.</summary>
public sealed class SlerpTest9() : CurvedFlight(0.5f, default, default)
{
    public float delay;
    private collectCandyComplete? carried;

    protected override bool LeavesWithObject => false;
    protected override float Wanted => delay;

    public void startAnimation(Vector3 sPos, Vector3 ePos, collectCandyComplete ccc)
    {
        carried = ccc;
        startAnimation(sPos, ePos with { Z = 0 });
    }

    protected override Vector2 PickBend()
    {
        var aside = Chance.Range(0, 0.6f);
        var up = timeToTravel < 0.3f ? Chance.Range(0.6f, 1.2f) : Chance.Range(0.3f, 0.8f);
        return new Vector2(From.X > To.X ? aside : -aside, up);
    }

    protected override void OnProgress(float share)
    {
        const float end = 0.4f, swelling = 0.4f;
        var scale = 1 + (end - 1) * share + swelling * MathF.Sin(share * MathF.PI);
        Object.LocalScale = new Vector3(scale, scale, 1);
    }

    protected override IEnumerator<Wait> Arrive()
    {
        if (GamePlay.instance != null && carried is not null) GamePlay.instance.HoneyJars.destroyCandiesForColorBlast(carried);
        yield break;
    }
}

/// <summary>A spider that jumps.</summary>
public sealed class SlerpTestSpider() : CurvedFlight(1, default, (1.5f, 2.6f))
{
    private SceneObject? cell;

    protected override bool LeavesWithObject => false;

    public void startAnimation(SceneObject target, float depth)
    {
        cell = target;
        startAnimation(Object.Position, target.Position with { Z = depth });
    }

    /// <summary>The board may move with the window meanwhile.</summary>
    protected override void OnProgress(float share)
    {
        if (cell != null) To = cell.Position with { Z = To.Z };
    }

    protected override IEnumerator<Wait> Arrive()
    {
        Object.Position = To with { Z = Object.Position.Z };
        yield break;
    }
}

/// <summary>A power that rises in a high bow. No power of this edition flies so.</summary>
public sealed class SlerpPowerTrail() : CurvedFlight(1, default, (2.5f, 2.5f));

/// <summary>A rocket on its way to a cell. On arrival it vanishes with all that it carries, and the trail that it has left fades out.</summary>
public sealed class SlerpTest_RocketBox() : CurvedFlight(1, (-2.3f, 2.3f), (-2.3f, 2.3f), -90)
{
    protected override IEnumerator<Wait> Arrive()
    {
        foreach (var picture in Object.GetAllBelow<SpriteView>()) picture.Enabled = false;
        ExtinguishTrail();
        yield break;
    }
}
