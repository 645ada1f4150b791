namespace Pelloria.Game;

/// <summary>
/// The settings with which a new level begins when a designer presses "Reset" in the main window of the level editor.
/// </summary>
internal static class NewLevelSettings
{
    /// <summary>
    /// A new level takes these over from the one that was open. Designers are used to it: there is no other reason why
    /// it is just these, and a new setting need not be added.
    /// </summary>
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

    internal static void ApplyTo(EditorLevel level)
    {
        SettingReset.ResetAll(level, Kept);
        level.TargetScore = EditorLevel.DefaultTargetScore;
        level.FirstBossAttackIntervals = level.SecondBossAttackIntervals = "";
    }
}
