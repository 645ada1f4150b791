namespace Pelloria.Game;

/// <summary>
/// Switches off what a designer has switched on without adding anything, such as "Worms" without a worm. The windows of
/// the editor then show what the saved level has.
/// </summary>
internal static class UnusedSwitches
{
    /// <summary>
    /// To be called after the document was written. That still has "wormsAdded" for a switch without a worm.
    /// </summary>
    internal static void TurnOff(EditorLevel level, SavedBoard board)
    {
        // Only if they were on: a designer who has just switched big worms off finds their cages again.
        if (level.HasBigWorms && LargeObjectKinds.BigWorms.Saved(level, board).Count == 0)
            level.HasCagedBigWorms = false;
        foreach (var kind in LargeObjectKinds.All)
            kind.SetOn(level, kind.Saved(level, board).Count > 0);
        level.HasMonstersFromTop &= level.MonstersFromTop.Exists(monsters => monsters.IsOn);
        level.HasMonstersFromBottom &= level.MonstersFromBottom.Exists(monsters => monsters.IsOn);
        level.HasThingsFromTop = level.TopIds.Count > 0;
        level.HasSpidersFromTop = level.AreSpidersComing;
    }
}
