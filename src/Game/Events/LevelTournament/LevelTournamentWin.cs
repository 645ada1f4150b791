namespace Pelloria.Game;

/// <summary>
/// The player has won the tournament over five or ten levels. Behind the last level waits a treasure; then the levels
/// return in a harder form, or the tournament is over.
/// </summary>
internal static class LevelTournamentWin
{
    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    /// <summary>
    /// Pays the treasure, once, and decides whether the levels return. All of this happens in one frame: if the game
    /// were closed halfway, the treasure could be had twice, or the levels would be lost.
    /// </summary>
    /// <returns>What it held; empty if no treasure was owed.</returns>
    internal static List<RewardItem> OpenTreasure()
    {
        if (!Tournament.IsRewardOwed)
            return [];
        var rewards = Tournament.CurrentTournament.Rewards;
        RewardGiver.Give(rewards);
        Report(Tournament.CurrentTournament.Kind);

        var willLevelsReturn = LevelTournamentRepeat.TryPrepare();
        if (willLevelsReturn)
            Tournament.CloseLevels();
        else
            EndForGood();
        return rewards;
    }

    private static void Report(TimedEventKind kind)
    {
        LevelTournamentReports.ReportWin(kind);
        LevelTournamentCounts.ReportWin(LevelTournamentManager.StoredId, shouldSearchForNextEvent: false);
        TournamentLevelChoice.MarkWon(kind);
    }

    private static void EndForGood()
    {
        LevelTournamentManager.MarkFinished();
        Tournament.End();
    }
}
