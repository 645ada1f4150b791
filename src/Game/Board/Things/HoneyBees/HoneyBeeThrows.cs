using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how one of the <see cref="HoneyBees"/> comes out of its broken jar. It flies up and throws honey at some
/// sweets, which become honey jars.
/// </summary>
public sealed class HoneyBeeThrows : BoardThing
{
    /// <summary>In front of the board, and of the darkness that lies over it meanwhile.</summary>
    private const float Depth = -5;

    /// <summary>Seconds until the bee flies up, and then until it is above its jar.</summary>
    private const float UntilFree = 0.25f,
        TimeToRise = 0.6f;

    internal const float TimeUntilThrow = UntilFree + TimeToRise;

    /// <param name="sweets">Loses those at which the bee throws.</param>
    internal void Release(Cell cell, List<Cell> sweets)
    {
        var jar = cell.Piece!;
        PlaySound(GetSound("HoneyBeeSounds", "bee_jar_break"));
        PlaySound(GetSound("HoneyBeeSounds", "bee_free"), delay: 0.1f);
        PlaySound(GetSound("HoneyBeeSounds", "Bee_trail"), delay: 0.7f);
        Board.DetachBurst(jar, HoneyBees.FigureName + "/jar_break", 5);
        var bee = jar.Find(HoneyBees.FigureName + "/bee");
        if (bee == null)
            return;
        TakeOutOfJar(bee, jar);
        bee.Position = cell.Tile.Position with { Z = Depth };
        StartRoutine(FlyUpAndThrow(bee, jar.Colour(), PickTargets(jar.Require<HoneyBee>(), sweets)));
    }

    private static void TakeOutOfJar(SceneObject bee, SceneObject jar)
    {
        // The jar's animation would go on holding the bee.
        if (jar.Require(HoneyBees.FigureName).Get<StateAnimator>() is { } animator)
            animator.Enabled = false;
        bee.SetParent(Board.Instance!.Object);
        bee.SetLayer(LitLayer, withChildren: true);
        foreach (var picture in bee.GetAllInChildren<Visual>(withInactive: true))
            picture.SortingOrder = 1;
    }

    /// <summary>For each throw a sweet. If there are fewer sweets, nothing comes of the other throws.</summary>
    private static List<(Cell Target, int NeedOfJar)> PickTargets(HoneyBee bee, List<Cell> sweets)
    {
        ShuffleList(sweets);
        List<(Cell, int)> targets = [];
        foreach (var (column, needOfJar) in bee.Throws)
        {
            var target = sweets.Find(sweet => sweet.Column == column) ?? sweets.FirstOrDefault();
            if (target is null)
                break;
            sweets.Remove(target);
            targets.Add((target, needOfJar));
        }

        return targets;
    }

    /// <param name="colour">Of the new jars.</param>
    private IEnumerator<Wait> FlyUpAndThrow(SceneObject bee, int colour, List<(Cell Target, int NeedOfJar)> targets)
    {
        yield return Wait.Seconds(UntilFree);
        if (bee == null)
            yield break;
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.Shade.Darken(0.7f, 0.3f);
        var above = bee.Position + new Vector3(0, 0.6f, 0);
        bee.DoScale(1.5f, TimeToRise);
        bee.DoMove(above, TimeToRise).OnComplete(() => Burst(bee));
        yield return Wait.Seconds(TimeToRise);
        foreach (var (target, needOfJar) in targets)
            if (target.Piece != null)
                Throw(above, target.Piece, colour, needOfJar);
    }

    private void Burst(SceneObject bee)
    {
        if (bee == null)
            return;
        Board.DetachBurst(bee, "bee_blast", 1.5f);
        Destroy(bee);
    }

    /// <param name="needOfJar">How many sweets the new jar takes.</param>
    private static void Throw(Vector3 start, SceneObject sweet, int colour, int needOfJar)
    {
        var trail = ParticleSpawner.ParticlePool.Spawn("bee_trail_star", position: start);
        if (trail != null)
            trail
                .GetOrAdd<HoneyBeeFlight>()
                .FlyToSweet(start, sweet.Position with { Z = Depth }, sweet, colour, needOfJar);
    }

    /// <summary>
    /// Takes away the darkness that lies over the board while bees throw. New jars light the board as they appear; this
    /// does so if there were none.
    /// </summary>
    internal static void LightBoard()
    {
        var sheet = LevelScreen.Instance == null ? null : LevelScreen.Instance.DarkLayer;
        if (sheet != null && sheet.ActiveSelf)
            sheet.HideDarkness(0.5f);
    }
}
