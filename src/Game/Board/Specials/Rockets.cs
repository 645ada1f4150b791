using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Small rockets fly from one cell to others, and hit or change what stands there.</summary>
public sealed partial class Rockets : PartOfBoard
{
    // What the rockets do where they strike.
    internal const int MakeStripes = 1, MakeWrappers = 3, HitFive = 5, MakeWrapperPluses = 12;

    private const int AllTargets = -1, AsManyAsSquares = 0;

    [PerStep]
    private int RocketBoxCnt;

    /// <summary>How many a rocket square sends.</summary>
    private int NoOFSMRocket = 2;

    internal int OfSquare => NoOFSMRocket;

    /// <param name="Rockets">Or one of the two constants above.</param>
    /// <param name="Makes">What the targets become; none are hit.</param>
    private readonly record struct Volley(int Rockets, bool IsQuick, Func<int>? Makes = null, string Rocket = "RocketFromBox");

    /// <summary>By the number that callers give.</summary>
    private static readonly Dictionary<int, Volley> Volleys = new()
    {
        [VolleyOfSquare] = new(AsManyAsSquares, true),
        [Rockets.MakeStripes] = new(2, false, Specials.StripeOfChance, "RocketFromBoxU"),
        [Rockets.MakeStripes + 1] = new(2, false, Specials.StripeOfChance, "RocketFromBoxU"),
        [Rockets.MakeWrappers] = new(2, false, () => PowerType.Wrapper),
        [4] = new(AllTargets, false, () => PowerType.RocketSquare),
        [Rockets.HitFive] = new(5, true),
        [SingleRocket] = new(1, true),
        [Rockets.MakeWrapperPluses] = new(2, false, () => PowerType.WrapperPlus, "RocketFromBoxU"),
    };

    /// <summary>
    /// The targets are queued for the destroy step when the routine ends; the caller runs it. Several may fire on one
    /// list: each takes its targets from the front.
    /// </summary>
    /// <param name="candyNo">Colour of the rockets; 0 draws one for each.</param>
    internal IEnumerator<Wait> FireRocketfromRocketBox(BlockManager blk, int candyNo, List<BlockManager> FinalBlock, int process)
    {
        const float flight = 1, afterMaking = 0.5f;
        const int soundsPerVolley = 3, heardHits = 5, pointsPerRocket = 50;
        var volley = Volleys.GetValueOrDefault(process, new Volley(AsManyAsSquares, false));
        var wanted = volley.Rockets switch { AllTargets => FinalBlock.Count, AsManyAsSquares => NoOFSMRocket, _ => volley.Rockets };
        var targets = FinalBlock[..Math.Min(wanted, FinalBlock.Count)];
        FinalBlock.RemoveRange(0, targets.Count);
        if (targets.Count == 0) yield break;

        AddPoints(targets.Count * pointsPerRocket);
        if (++RocketBoxCnt <= soundsPerVolley) StartClip(GamePlaySounds.instance.SMRoketFireSound);
        foreach (var target in targets) LaunchRocket(blk, target, candyNo, volley, process == Rockets.MakeWrappers);
        yield return Wait.Seconds(flight);

        for (var i = 0; i < targets.Count; i++)
        {
            if (i < heardHits) StartClip(GamePlaySounds.instance.RBoxFireRocketBlast, 0.05f);
            EffectOver(targets[i], "rocket_box_collide", 0.5f);
            if (volley.Makes is not null)
                StartRoutine(Board.Specials.AddPowerEffectToCandy(targets[i], volley.Makes(), candyNo: candyNo));
        }

        // A jar loses one of its count instead.
        foreach (var jar in targets.FindAll(cell => cell.IsPlayable && HoldsKind(cell, ObjectKind.CollectorJar)))
        {
            Board.HoneyJars.reduceHCCountInHammer(jar);
            targets.Remove(jar);
        }

        foreach (var target in targets)
            if (target.IsPlayable) Board.PowerEffects.StrikeLocked(target);
        if (!volley.IsQuick) yield return Wait.Seconds(afterMaking);
        Board.addToMatchedBlock(targets, RocketHit: true);
    }

    private void LaunchRocket(BlockManager from, BlockManager target, int colour, Volley volley, bool carriesBomb)
    {
        var shown = colour != 0 ? colour : Chance.Pick(Board.ColourBag.ColorComb);
        var name = (colour != 0 ? volley.Rocket : "RocketFromBox") + shown.ToString(CultureInfo.InvariantCulture);
        var rocket = Templates.Load("Prefabs/GamePlay/" + name)?.Spawn(ParticleSpawner.PartiplePoolRoot);
        if (rocket == null) return;
        rocket.Position = from._Block.Position with { Z = EffectDepth };
        if (carriesBomb && Templates.Load("Prefabs/GamePlay/plus_rocket+bomb")?.Spawn(rocket) is { } load)
            load.LocalPosition = new Vector3(0, 0.15f, -1);
        rocket.Add<SlerpTest_RocketBox>().startAnimation(rocket.Position, target._Block.Position with { Z = EffectDepth });
        // Its trail dies away after the hit.
        Destroy(rocket, 1.7f);
    }
}
