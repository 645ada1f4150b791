namespace Pelloria.Game;

/// <summary>
/// Finds out whether a level has certain things that lessons teach, see <see cref="LessonTopic.All"/>.
/// </summary>
internal static class LessonTopicChecks
{
    // Elements of a level's document: rows and open cages of big worms, how belts run, and when the boss throws.
    private const string BigWormRows = "ringggWormX",
        OpenCages = "ringggIsOpen",
        BeltMode = "SwipeMode",
        SnowballIntervals = "BossAttackInterval2";

    // ---- What cells are ----

    internal static bool HasJelly(int code) => CellLook.Of(code).JellyCount > 0;

    internal static bool IsStoneOfOneLayer(int code) => code is CellCode.LastStone or CellCode.LastVacantStone;

    internal static bool IsStoneOfSeveralLayers(int code) =>
        code is >= CellCode.FirstStone and <= CellCode.LastStone && CellLook.Of(code).Hits > 1;

    internal static bool IsStackOfOneLayer(int code) => code == CellCode.FirstLayerStack;

    internal static bool IsStackOfSeveralLayers(int code) => CellCode.IsLayerStack(code) && !IsStackOfOneLayer(code);

    // ---- What a level has ----

    internal static bool HasStick(LevelDocument level, bool isBreakable) =>
        level.Descendants("Stick").Exists(stick => stick.GetBool("IsBreakable") == isBreakable);

    internal static bool HasBigWorm(LevelDocument level, bool isCaged)
    {
        // Levels with caged worms say of each cage whether it is open. Where worms are free, this list is missing.
        var hasCages = level.Has(OpenCages);
        return level.HasValue(BigWormRows) && hasCages == isCaged;
    }

    /// <summary>
    /// Belts that run with the moves blink before they do. Those that run by seconds wait for nobody.
    /// </summary>
    internal static bool HasBeltsThatWait(LevelDocument level)
    {
        var hasBelts = level.Has("SwipeRow") || level.Has("SwipeCol");
        return hasBelts && level.GetInt(BeltMode, -1) == Conveyors.ByMoves;
    }

    internal static bool HasBoss(LevelDocument level) =>
        level.GetBools("Objectives").ElementAtOrDefault(Objective.BossHealth);

    internal static bool DoesBossThrowSnow(LevelDocument level) => level.GetInts(SnowballIntervals, []).Sum() > 0;

    internal static bool HasFrog(LevelDocument level) =>
        level.FindElement("FromTop")?.GetInts("No", []).Contains(FromTopId.Frog) == true;
}
