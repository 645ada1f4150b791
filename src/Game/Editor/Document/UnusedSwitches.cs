namespace Pelloria.Game;

/// <summary>
/// Switches off what a designer has switched on without adding anything, such as "Worms" without a worm. The windows of
/// the editor then show what the saved level has.
/// </summary>
internal static class UnusedSwitches
{
    /// <summary>To be called after the document was written, which still says what was switched on.</summary>
    internal static void TurnOff(EditorLevel level, SavedBoard board)
    {
        foreach (var kind in LargeObjectKinds.All)
            if (kind.IsOn(level) && kind.SavedIn(level, board).Count == 0)
                TurnOff(kind, level);

        if (!level.MonstersFromTop.Exists(monsters => monsters.IsOn))
            level.HasMonstersFromTop = false;
        if (!level.MonstersFromBottom.Exists(monsters => monsters.IsOn))
            level.HasMonstersFromBottom = false;
        if (level.IdsFromTop.Count == 0)
            level.HasThingsFromTop = false;
        if (!level.AreSpidersComing)
            level.HasSpidersFromTop = false;
    }

    private static void TurnOff(LargeObjectKind kind, EditorLevel level)
    {
        kind.TurnOff(level);
        // Their window has a second switch, for cages, and shows it only while the first one is on.
        if (kind == LargeObjectKinds.BigWorms)
            level.HasCagedBigWorms = false;
    }
}
