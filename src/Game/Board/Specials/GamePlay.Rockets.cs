using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fires small rockets from one cell at others.</summary>
public partial class GamePlay
{
    private const float RocketVolleyTime = 1, ChangeTime = 0.5f, RocketLife = 2;
    private const int ScoreOfRocket = 50, HeardLaunches = 3, HeardStrikes = 5;

    /// <summary>What a volley is for; the swap of a stripe fires with the stripe's kind.</summary>
    private static class Volley
    {
        public const int Hits = 0, Stripes = 1, StripesToo = 2, Wrappers = 3, RocketSquares = 4, FiveHits = 5, OneHit = 6,
            WrapperPluses = 12;
    }

    /// <summary>
    /// Takes the targets from the front of <paramref name="FinalBlock"/>, so that several launchers can share one list.
    /// Ends when the targets are queued; the destroy step is the caller's.
    /// </summary>
    /// <param name="blk">The cell they start from.</param>
    /// <param name="candyNo">Colour of the rockets and of what they make; 0 draws one for each rocket.</param>
    /// <param name="FinalBlock">Cells chosen before.</param>
    /// <param name="process">See <see cref="Volley"/>.</param>
    public IEnumerator<Wait> FireRocketfromRocketBox(BlockManager blk, int candyNo, List<BlockManager> FinalBlock, int process)
    {
        var targets = TakeTargets(FinalBlock, process);
        if (targets.Count == 0) yield break;
        AddScore(targets.Count * ScoreOfRocket, Vector3.Zero, "-1", 0);
        if (++RocketBoxCnt <= HeardLaunches) StartRoutine(PlayClip(GamePlaySounds.instance.SMRoketFireSound, 0, false));
        foreach (var target in targets) Launch(blk, target, candyNo, process);
        yield return Wait.Seconds(RocketVolleyTime);

        for (var i = 0; i < targets.Count; i++) Strike(targets[i], candyNo, process, isHeard: i < HeardStrikes);
        targets.RemoveAll(TakeFromJar);
        if (process is not (Volley.Hits or Volley.FiveHits or Volley.OneHit)) yield return Wait.Seconds(ChangeTime);
        addToMatchedBlock(targets, false, 0, false, true);
    }

    public IEnumerator<Wait> deleteFlyingRocket(SceneObject flyingRocket)
    {
        yield return Wait.Seconds(RocketVolleyTime);
        Destroy(flyingRocket);
    }

    private List<BlockManager> TakeTargets(List<BlockManager> from, int process)
    {
        var count = process switch
        {
            Volley.Stripes or Volley.StripesToo or Volley.Wrappers or Volley.WrapperPluses => 2,
            Volley.RocketSquares => from.Count,
            Volley.FiveHits => 5,
            Volley.OneHit => 1,
            _ => NoOFSMRocket,
        };
        var targets = from.GetRange(0, Math.Min(count, from.Count));
        from.RemoveRange(0, targets.Count);
        return targets;
    }

    private void Launch(BlockManager from, BlockManager target, int colour, int process)
    {
        var carriesPower = process is Volley.Stripes or Volley.StripesToo or Volley.WrapperPluses && colour != 0;
        var number = colour != 0 ? colour : Chance.Pick(GameProcess.instance!.ColorComb);
        var path = "Prefabs/GamePlay/RocketFromBox" + (carriesPower ? "U" : "") + number.ToString(CultureInfo.InvariantCulture);
        var rocket = Templates.Load(path)?.Spawn(Object);
        if (rocket == null) return;
        if (process == Volley.Wrappers && Templates.Load("Prefabs/GamePlay/plus_rocket+bomb")?.Spawn(rocket) is { } load)
            load.LocalPosition = new Vector3(0, 0.15f, -1);
        var start = from._Block.Position with { Z = rocket.Position.Z };
        rocket.Position = start;
        rocket.Add<SlerpTest_RocketBox>().startAnimation(start, target._Block.Position with { Z = TrailDepth }, target._Candy);
        // Its trail fades after it has struck.
        Destroy(rocket, RocketLife);
    }

    private void Strike(BlockManager target, int colour, int process, bool isHeard)
    {
        if (isHeard) StartRoutine(PlayClip(GamePlaySounds.instance.RBoxFireRocketBlast, 0.05f, false));
        ParticleSpawner.ParticlePool.Spawn("rocket_box_collide",
            position: target._Block.Position - new Vector3(0, 0, 0.5f));
        var power = process switch
        {
            Volley.Stripes or Volley.StripesToo => Chance.Range(PowerType.StripeUp, PowerType.StripeSide + 1),
            Volley.Wrappers => PowerType.Wrapper,
            Volley.RocketSquares => PowerType.RocketSquare,
            Volley.WrapperPluses => PowerType.WrapperPlus,
            _ => 0,
        };
        if (power > 0)
            StartRoutine(AddPowerEffectToCandy(target, power, false, false, false, false, colour, PowerType.Line, false, false, false));
    }

    /// <summary>A jar loses one of its count and stays.</summary>
    private bool TakeFromJar(BlockManager target)
    {
        if (!target.IsPlayable || !HoldsKind(target, ObjectKind.CollectorJar)) return false;
        reduceHCCountInHammer(target);
        return true;
    }
}
