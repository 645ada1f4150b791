using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets a volley of small rockets fly from one cell to others, which are hit or become specials. Rocket squares, the
/// rocket box of the power bar and combinations with a rocket square fire them.
/// </summary>
public sealed class Rockets : BoardPart
{
    private RocketStrikes Strikes => field ??= Create<RocketStrikes>();

    internal const float FlightTime = 1;

    /// <summary>Volleys of this cascade step. Only the first few are heard.</summary>
    [PerStep]
    private int volleyCount;

    /// <summary>The next volley is heard, even in the same step.</summary>
    internal void AllowNextSound() => volleyCount = 0;

    /// <summary>
    /// Fires, waits for the strikes and queues the targets. Then the caller clears them with
    /// <see cref="Clearing.Run"/>.
    /// </summary>
    /// <param name="colour">Colour of the rockets; 0 draws one for each.</param>
    /// <param name="sharedTargets">
    /// The volley takes its targets off the front, so that several volleys with the same list strike no cell twice.
    /// </param>
    internal IEnumerator<Wait> FireVolley(Cell from, int colour, List<Cell> sharedTargets, RocketVolley volley)
    {
        const int heardVolleys = 3,
            // Stars follow from this: "LevelWorkshop --tune" finds them anew.
            pointsPerRocket = 50;
        var targets = TakeTargets(sharedTargets, volley.Count ?? Board.RocketTargets.RocketsPerSquare);
        if (targets.Count == 0)
            yield break;

        AddPoints(targets.Count * pointsPerRocket);
        volleyCount++;
        if (volleyCount <= heardVolleys)
            PlaySound(BoardClips.Instance.RocketFire);
        foreach (var target in targets)
            LaunchRocket(from, target, colour, volley);
        yield return Wait.Seconds(FlightTime);
        yield return StartRoutine(Strikes.Strike(targets, colour, volley));
    }

    private static List<Cell> TakeTargets(List<Cell> sharedTargets, int wanted)
    {
        var count = Math.Min(wanted, sharedTargets.Count);
        var taken = sharedTargets[..count];
        sharedTargets.RemoveRange(0, count);
        return taken;
    }

    private void LaunchRocket(Cell from, Cell target, int colour, RocketVolley volley)
    {
        const float lifetime = FlightTime + 0.7f;

        var template = "Prefabs/GamePlay/" + PickTemplate(colour, volley);
        var rocket = Templates.Load(template)?.Spawn(ParticleSpawner.ParticlePoolRoot);
        if (rocket == null)
            return;
        rocket.Position = from.Tile.Position with { Z = EffectDepth };
        if (volley.ShowsBomb && Templates.Load("Prefabs/GamePlay/plus_rocket+bomb")?.Spawn(rocket) is { } bomb)
            bomb.LocalPosition = new Vector3(0, 0.15f, -1);
        rocket.Add<RocketFlight>().StartAnimation(rocket.Position, target.Tile.Position with { Z = EffectDepth });
        // Its trail dies away after the hit.
        Destroy(rocket, lifetime);
    }

    /// <summary>The name of a rocket's template, which ends with its colour.</summary>
    private string PickTemplate(int colour, RocketVolley volley)
    {
        if (colour != 0)
            return volley.Template + FormatNumber(colour);
        // A rocket that has to draw its colour always looks like a plain one.
        return RocketVolley.PlainRocket + FormatNumber(Chance.Pick(Board.ColourBag.Colours));
    }
}
