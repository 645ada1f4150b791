using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Pays the treasure behind the last level of the tournament over five or ten levels, and decides whether its levels
/// return in a harder form.
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>The levels return so many seconds before the full wait is over.</summary>
    private const int SoonerSeconds = 60;

    /// <summary>
    /// Pays the treasure, once, and decides whether the levels return. Nothing here may wait: if the game were closed
    /// between the two, the treasure could be had twice, or the levels would be lost.
    /// </summary>
    /// <returns>What it held; empty if no treasure was owed.</returns>
    public List<RewardItem> OpenTreasure()
    {
        if (!IsRewardOwed)
        {
            var isTimeLeft = LevelTournamentClock.Instance.RemainingTime > 0;
            CloseOrEnd(isTimeLeft);
            return [];
        }

        var (kind, rewards) = (CurrentTournament.TournamentType, CurrentTournament.Rewards);
        LevelTournamentReports.ReportWin(kind);
        TournamentLevelChoice.NoteWon(kind);
        var willReturn = TryPrepareRepeat();
        if (!willReturn)
            NoteFinished();

        RewardGiver.Give(rewards);
        LevelTournamentCounts.ReportWin(StoredId, shouldLookForNext: false);
        CloseOrEnd(willReturn);
        return rewards;
    }

    private void CloseOrEnd(bool goesOn)
    {
        if (goesOn)
            CloseLevels();
        else
            End();
    }

    /// <summary>
    /// If there is time for the wait and for playing the levels again, stores all that they need to return in a harder
    /// form.
    /// </summary>
    /// <returns>False if they will not return.</returns>
    private static bool TryPrepareRepeat()
    {
        var neededTime = TournamentRepeatTimes.Wait + TournamentRepeatTimes.Reserve;
        if (!TournamentRepeatTimes.AreRepeatsOn || LevelTournamentClock.Instance.RemainingTime <= neededTime)
            return false;
        // Comes last, for it counts the return.
        if (!TournamentRepeatCounter.TryCountNext())
            return false;
        ReturningTournament.Store(LongestWait - TimeSpan.FromSeconds(SoonerSeconds));
        return true;
    }
}
