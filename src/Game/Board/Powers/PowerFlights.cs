using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Carries a power to a cell, where the object becomes that special.</summary>
public abstract class PowerFlight(float lowest, float highest) : CurvedFlight(1, default, (lowest, highest))
{
    private BlockManager? target;
    private int power, colour;

    protected void Carry(Vector3 from, Vector3 to, BlockManager? cell, int powerType, int candyNo)
    {
        (target, power, colour) = (cell, powerType, candyNo);
        startAnimation(from, to);
    }

    protected override IEnumerator<Wait> Arrive()
    {
        var board = GamePlay.instance;
        if (board != null)
        {
            // Its new colour may stand in a line.
            if (target is not null) board.affectedBlockTemp.AddOnce(target);
            // On the board: this object goes back to its pool now.
            board.StartRoutine(board.Specials.AddPowerEffectToCandy(target, power, generatedByMove: true, candyNo: colour));
        }

        ParticleSpawner.ParticlePool.Despawn(Object);
        yield break;
    }
}

/// <summary>A power from the crown of those who win in a row.</summary>
public sealed class SlerpTestPinkWormTrail() : PowerFlight(2.5f, 3)
{
    public void startAnimation(Vector3 sPos, Vector3 ePos, BlockManager bm, int _candyTag, int _candyNO) =>
        Carry(sPos, ePos, bm, _candyTag, _candyNO);

    protected override IEnumerator<Wait> Arrive()
    {
        if (GamePlay.instance != null) GamePlay.instance.Specials.trophySoundEnabel();
        return base.Arrive();
    }
}

/// <summary>A power from a large object that was completed, or extra moves on their way to the counter.</summary>
public sealed class SlerpTrophyTrail() : PowerFlight(2, 2.5f)
{
    private bool isHigh;

    public void startAnimation(Vector3 sPos, Vector3 ePos, BlockManager? bm, int _candyTag, int _candyNO, bool _isBoostVideoPower)
    {
        isHigh = _isBoostVideoPower;
        Carry(sPos, ePos, bm, _candyTag, _candyNO);
    }

    protected override Vector2 PickBend() => isHigh ? new Vector2(0, 2.5f) : base.PickBend();
}

/// <summary>A honey bee on its way to the candy that becomes a honey jar.</summary>
public sealed class SlerpTest_GP_Rainbow() : CurvedFlight(0.7f, (-2.1f, 2.1f), (-2.1f, 2.1f), 0)
{
    private SceneObject? target;
    private int colour;
    private string count = "";

    public void startAnimation(Vector3 sPos, Vector3 ePos, SceneObject bm, int _candyNo, string HC_Count)
    {
        (target, colour, count) = (bm, _candyNo, HC_Count);
        startAnimation(sPos, ePos);
    }

    protected override IEnumerator<Wait> Arrive()
    {
        ExtinguishTrail();
        var screen = GamePlayUI.instance;
        if (screen != null && screen.BlackBG != null) screen.BlackBG.FadeOutAlpha(0.5f, 0, DestroyBlackBg: false);
        yield return Wait.Seconds(0.1f);
        var board = GamePlay.instance;
        if (board != null && target != null)
        {
            ParticleSpawner.ParticlePool.Spawn("rainbow_strike", position: target.Position with { Z = -2 });
            board.StartRoutine(board.BoardSounds.PlayClip(board.BoardSounds.getSound("HoneyBeeSounds", "making_honeycomb")));
            board.HoneyJars.GenerateColorBlastCandy(target, colour, false, count, true);
        }

        ParticleSpawner.ParticlePool.Despawn(Object, 0.7f);
    }
}
