using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Small rockets fly from one cell to others, and hit or change what stands there.</summary>
public sealed partial class Rockets : PartOfBoard
{
    // What the rockets do where they strike.
    internal const int MakeStripes = 1, MakeWrappers = 3, HitFive = 5, MakeWrapperPluses = 12;

    private const int AllTargets = -1, AsManyAsSquares = 0;

    [PerStep]
    private int volleyCount;

    /// <summary>How many a rocket square sends.</summary>
    private int rocketsPerSquare = 2;

    internal int PerSquare => rocketsPerSquare;

    /// <param name="Rockets">Or one of the two constants above.</param>
    /// <param name="Makes">What the targets become; none are hit.</param>
    private readonly record struct Volley(int Rockets, bool IsQuick, Func<int>? Makes = null, string Rocket = "RocketFromBox");

    /// <summary>By the number that callers give.</summary>
    private static readonly Dictionary<int, Volley> Volleys = new()
    {
        [VolleyOfSquare] = new(AsManyAsSquares, true),
        [Rockets.MakeStripes] = new(2, false, Specials.StripeOfChance, "RocketFromBoxU"),
        [Rockets.MakeStripes + 1] = new(2, false, Specials.StripeOfChance, "RocketFromBoxU"),
        [Rockets.MakeWrappers] = new(2, false, () => SpecialType.Wrapper),
        [4] = new(AllTargets, false, () => SpecialType.RocketSquare),
        [Rockets.HitFive] = new(5, true),
        [SingleRocket] = new(1, true),
        [Rockets.MakeWrapperPluses] = new(2, false, () => SpecialType.WrapperPlus, "RocketFromBoxU"),
    };

    /// <summary>
    /// The targets are queued for the destroy step when the routine ends; the caller runs it. Several may fire on one
    /// list: each takes its targets from the front.
    /// </summary>
    /// <param name="colour">Colour of the rockets; 0 draws one for each.</param>
    internal IEnumerator<Wait> FireVolley(Cell cell, int colour, List<Cell> sharedTargets, int volleyId)
    {
        const float flight = 1, afterMaking = 0.5f;
        const int soundsPerVolley = 3, heardHits = 5, pointsPerRocket = 50;
        var volley = Volleys.GetValueOrDefault(volleyId, new Volley(AsManyAsSquares, false));
        var wanted = volley.Rockets switch { AllTargets => sharedTargets.Count, AsManyAsSquares => rocketsPerSquare, _ => volley.Rockets };
        var targets = sharedTargets[..Math.Min(wanted, sharedTargets.Count)];
        sharedTargets.RemoveRange(0, targets.Count);
        if (targets.Count == 0) yield break;

        AddPoints(targets.Count * pointsPerRocket);
        if (++volleyCount <= soundsPerVolley) StartClip(BoardClips.Instance.RocketFire);
        foreach (var target in targets) LaunchRocket(cell, target, colour, volley, volleyId == Rockets.MakeWrappers);
        yield return Wait.Seconds(flight);

        for (var i = 0; i < targets.Count; i++)
        {
            if (i < heardHits) StartClip(BoardClips.Instance.RocketHit, 0.05f);
            EffectOver(targets[i], "rocket_box_collide", 0.5f);
            if (volley.Makes is not null)
                StartRoutine(Board.Specials.TurnIntoSpecial(targets[i], volley.Makes(), colour: colour));
        }

        // A jar loses one of its count instead.
        foreach (var jar in targets.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.CollectorJar)))
        {
            Board.HoneyJars.TakeOneOff(jar);
            targets.Remove(jar);
        }

        foreach (var target in targets)
            if (target.IsPlayable) Board.PowerEffects.StrikeLocked(target);
        if (!volley.IsQuick) yield return Wait.Seconds(afterMaking);
        Board.HitAndQueue(targets, byRocket: true);
    }

    private void LaunchRocket(Cell from, Cell target, int colour, Volley volley, bool carriesBomb)
    {
        var shown = colour != 0 ? colour : Chance.Pick(Board.ColourBag.Colours);
        var name = (colour != 0 ? volley.Rocket : "RocketFromBox") + shown.ToString(CultureInfo.InvariantCulture);
        var rocket = Templates.Load("Prefabs/GamePlay/" + name)?.Spawn(ParticleSpawner.ParticlePoolRoot);
        if (rocket == null) return;
        rocket.Position = from.Tile.Position with { Z = EffectDepth };
        if (carriesBomb && Templates.Load("Prefabs/GamePlay/plus_rocket+bomb")?.Spawn(rocket) is { } load)
            load.LocalPosition = new Vector3(0, 0.15f, -1);
        rocket.Add<RocketFlight>().StartAnimation(rocket.Position, target.Tile.Position with { Z = EffectDepth });
        // Its trail dies away after the hit.
        Destroy(rocket, 1.7f);
    }
}
