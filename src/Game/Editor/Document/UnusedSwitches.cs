namespace Pelloria.Game;

/// <summary>Switches off what was on in a level and had nothing to save.</summary>
internal static class UnusedSwitches
{
    /// <summary>Called after the level was written: its document still says that all this was on.</summary>
    internal static void TurnOff(EditorLevel level, SavedBoard board)
    {
        // Big worms that are only switched off keep their cages.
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
