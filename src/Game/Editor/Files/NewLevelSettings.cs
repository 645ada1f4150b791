namespace Pelloria.Game;

/// <summary>Gives a level the settings with which designers begin a new one.</summary>
internal static class NewLevelSettings
{
    /// <summary>These are taken over from the level that was open.</summary>
    private static readonly string[] Kept =
    [
        nameof(EditorLevel.Author),
        nameof(EditorLevel.HasHoneycombs),
        nameof(EditorLevel.HasBigWorms),
        nameof(EditorLevel.HasCagedBigWorms),
        nameof(EditorLevel.HasBigBombs),
        nameof(EditorLevel.BigBombs),
        nameof(EditorLevel.HasJamPlates),
        nameof(EditorLevel.HasPopsicles),
        nameof(EditorLevel.HasGoodBugSurprises),
        nameof(EditorLevel.SurpriseCounts),
        nameof(EditorLevel.StoneDirections),
        nameof(EditorLevel.DollCount),
        nameof(EditorLevel.FirstBossHealth),
        nameof(EditorLevel.SecondBossHealth),
        nameof(EditorLevel.MonstersFromTop),
        nameof(EditorLevel.MonstersFromBottom),
        nameof(EditorLevel.MonstersGoingUp),
        nameof(EditorLevel.SpiderWebs),
        nameof(EditorLevel.TopSpiderCount),
        nameof(EditorLevel.TopSpiderInterval),
        nameof(EditorLevel.TopSpiderDelay),
    ];

    internal static void Give(EditorLevel level)
    {
        SettingReset.ResetAll(level, Kept);
        level.TargetScore = EditorLevel.UsualTarget;
        level.FirstBossAttackIntervals = level.SecondBossAttackIntervals = "";
    }
}
