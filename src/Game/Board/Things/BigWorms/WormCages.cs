using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The cages in which some levels lock their <see cref="BigWorms"/>. A cage takes the hits for its worm: one for each
/// shut rod, and one that breaks it. Levels let cages begin with all rods shut, or with all of them open.
/// </summary>
public sealed class WormCages : BoardThing
{
    /// <summary>The cage in the figure of a worm, and the part of it that shakes.</summary>
    private const string WholeCage = "MainCage",
        Bars = "Cage";

    // As many as Cage.tpl has.
    private const int Rods = 3;

    /// <summary>For each cage, how many hits it still takes.</summary>
    private readonly Dictionary<SceneObject, int> hitsLeft = [];

    /// <param name="worm">A figure that may have a cage.</param>
    /// <param name="isOpen">Whether its rods are open.</param>
    internal void SetUp(SceneObject worm, bool isOpen)
    {
        if (worm.Find(WholeCage) is not { } cage)
            return;
        hitsLeft[cage] = isOpen ? 1 : Rods + 1;
        StartRoutine(MoveRods(cage, isOpen));
    }

    /// <summary>Opens or shuts all rods, once the cage has come in.</summary>
    private static IEnumerator<Wait> MoveRods(SceneObject cage, bool isOpen)
    {
        yield return Wait.Seconds(0.2f);
        for (var rod = 1; rod <= Rods; rod++)
            TriggerAnimation(cage, FigureOfRod(rod), isOpen ? "Open" : "Close");
    }

    private static string FigureOfRod(int rod) => $"Mask/Rod_{rod}/{rod}";

    /// <summary>0 for a worm without a cage.</summary>
    internal int HitsLeftOf(SceneObject worm) =>
        worm.Find(WholeCage) is { } cage ? hitsLeft.GetValueOrDefault(cage) : 0;

    /// <summary>A worm is hit. If it sits in a cage, the cage takes the hit.</summary>
    /// <returns>False if there is no cage.</returns>
    internal bool TakeHit(SceneObject worm)
    {
        if (worm.Find(WholeCage) is not { } cage)
            return false;
        var left = hitsLeft.GetValueOrDefault(cage) - 1;
        hitsLeft[cage] = left;
        if (left > 0)
            OpenRod(cage, rod: left);
        else
            Break(worm, cage);
        return true;
    }

    /// <param name="rod">Its number. The last rod opens first, so this is also how many hits the cage still
    /// takes.</param>
    private void OpenRod(SceneObject cage, int rod)
    {
        PlaySound("Cage_Open");
        if (cage.Find(Bars) is { } bars)
            Shake(bars, 0.4f, 30);
        TriggerAnimation(cage, Bars, "Effect");
        TriggerAnimation(cage, FigureOfRod(rod), "Open");
    }

    private void Break(SceneObject worm, SceneObject cage)
    {
        PlaySound("Cage_Break");
        worm.ShowPart("cage_worm_break", true);
        hitsLeft.Remove(cage);
        Destroy(cage);
    }
}

/// <summary>The cage of a worm as the level begins. Its rods are all shut, or all open.</summary>
internal enum WormCage
{
    None,
    Closed,
    Open,
}
