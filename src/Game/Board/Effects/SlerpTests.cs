using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Trails from a special to the candies that it reaches.</summary>
public sealed class SlerpTest1 : CurvedFlight
{
    protected override float Turn => -90;

    protected override bool LeavesWithObject => false;

    protected override Vector2 Bend => new(Draw(-2.6f, 2.6f), Draw(-2.6f, 2.6f));

    public void startAnimation(Vector3 sPos, Vector3 ePos) => Fly(sPos, ePos);
}

/// <summary>Reward icons on their way to the place where they are counted.</summary>
public sealed class SlerpTest2 : CurvedFlight
{
    protected override bool LeavesWithObject => false;

    protected override Vector2 Bend => new(Draw(-0.6f, 0.6f), Draw(2, 2.5f));

    public void startAnimation(Vector3 sPos, Vector3 ePos) => Fly(sPos, ePos);
}

/// <summary>Moves that are left over at the end fly from their counter to a cell.</summary>
public sealed class SlerpTest3 : CurvedFlight
{
    public SlerpTest3() => timeToTravel = 0.6f;

    protected override float Turn => 0;

    protected override Vector2 Bend => new(Draw(-2, 2), Draw(-0.6f, 0.6f));

    public void startAnimation(Vector3 sPos, Vector3 ePos) => Fly(sPos, ePos);
}

/// <summary>Candies and rockets that fly at the boss.</summary>
public sealed class SlerpTest5 : CurvedFlight
{
    /// <summary>These two bend less and keep their angle.</summary>
    private const int Slight = 500, Wide = 501;

    private int tag;

    public SlerpTest5() => timeToTravel = 0.8f;

    protected override float Turn => tag is Slight or Wide ? float.NaN : -90;

    protected override Vector2 Bend
    {
        get
        {
            var isWide = OrientationDetector.instance.currentOrientation == OrientationDetector.LandscapeLeft;
            var side = tag switch
            {
                Slight => isWide ? 2 : 0.5f,
                Wide => isWide ? 4 : 1.5f,
                _ => isWide ? 5 : 3,
            };
            return new Vector2(side, 0);
        }
    }

    public void startAnimation(Vector3 sPos, Vector3 ePos, int tag)
    {
        this.tag = tag;
        Fly(sPos, ePos);
    }
}

/// <summary>Collected objects on their way to the objective rows.</summary>
public sealed class SlerpTest6 : CurvedFlight
{
    public SlerpTest6() => timeToTravel = 0.8f;

    protected override Vector2 Bend => new(Draw(1, 3), 0);

    public void startAnimation(Vector3 sPos, Vector3 ePos, int tag) => Fly(sPos, ePos);
}

/// <summary>Stars.</summary>
public sealed class SlerpTest7 : CurvedFlight
{
    public SlerpTest7() => timeToTravel = 0.9f;

    protected override Vector2 Bend => new(Draw(-2, 2), Draw(-0.6f, 0.6f));

    public void startAnimation(Vector3 sPos, Vector3 ePos)
    {
        if (Object.ActiveInTree) Fly(sPos, ePos);
    }
}

/// <summary>Spiders that jump from cell to cell or drop onto the board.</summary>
public sealed class SlerpTestSpider : CurvedFlight
{
    protected override bool LeavesWithObject => false;

    protected override Vector2 Bend => new(0, Draw(1.5f, 2.6f));

    public void startAnimation(Vector3 sPos, Vector3 ePos) => Fly(sPos, ePos);
}

/// <summary>Rockets fired at cells. What is left of them after the strike is their trail.</summary>
public sealed class SlerpTest_RocketBox : CurvedFlight
{
    protected override float Turn => -90;

    protected override Vector2 Bend => new(Draw(-2.3f, 2.3f), Draw(-2.3f, 2.3f));

    public void startAnimation(Vector3 sPos, Vector3 ePos, SceneObject? bm) => Fly(sPos, ePos);

    protected override IEnumerator<Wait> Arrive()
    {
        var picture = Object.Find("img");
        if (picture != null) picture.SetActive(false);
        yield break;
    }
}

/// <summary>Powers that fly to a cell and are made there.</summary>
public abstract class PowerFlight : CurvedFlight
{
    protected BlockManager? Target { get; private set; }

    private int power, colour;

    protected void FlyTo(Vector3 from, Vector3 to, BlockManager? target, int power, int colour)
    {
        (Target, this.power, this.colour) = (target, power, colour);
        Fly(from, to);
    }

    protected override IEnumerator<Wait> Arrive()
    {
        var board = GamePlay.instance;
        // The board owns it: this object goes back to its pool in the same frame.
        if (board != null && Target is not null)
            board.StartRoutine(board.AddPowerEffectToCandy(Target, power, false, true, false, false, colour, PowerType.Line, false, false, false));
        ParticleSpawner.ParticlePool.Despawn(Object);
        yield break;
    }
}

/// <summary>Powers of the win streak, on their way from the crown.</summary>
public sealed class SlerpTestPinkWormTrail : PowerFlight
{
    protected override Vector2 Bend => new(0, Draw(2.5f, 3));

    public void startAnimation(Vector3 sPos, Vector3 ePos, BlockManager? bm, int _candyTag, int _candyNO) =>
        FlyTo(sPos, ePos, bm, _candyTag, _candyNO);

    protected override IEnumerator<Wait> Arrive()
    {
        // Each of them is heard.
        if (GamePlay.instance != null) GamePlay.instance.powerGenerated = false;
        return base.Arrive();
    }
}

/// <summary>Powers that a completed large object leaves, and moves that a reward adds.</summary>
public sealed class SlerpTrophyTrail : PowerFlight
{
    private bool isBoostVideoPower;

    protected override Vector2 Bend => new(0, isBoostVideoPower ? 2.5f : Draw(2, 2.5f));

    public void startAnimation(Vector3 sPos, Vector3 ePos, BlockManager? bm, int _candyTag, int _candyNO, bool _isBoostVideoPower)
    {
        isBoostVideoPower = _isBoostVideoPower;
        FlyTo(sPos, ePos, bm, _candyTag, _candyNO);
    }
}
