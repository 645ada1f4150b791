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

    /// <summary>Settings key: 1 from the win until the cloud has counted it.</summary>
    private const string UnreportedKey = "LevelTournamentCompleted";

    /// <summary>The cloud has not heard yet that the tournament has been won.</summary>
    internal static bool IsWinUnreported
    {
        get => Settings.GetInt(UnreportedKey) == 1;
        private set => Settings.SetInt(UnreportedKey, value ? 1 : 0);
    }

    /// <summary>The cloud has counted the win.</summary>
    internal static void NoteWinReported() => IsWinUnreported = false;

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
        TournamentManager.ForgetLastPlayed(kind);
        var willReturn = TryPrepareRepeat();
        if (!willReturn)
            NoteFinished();

        RewardGiver.Give(rewards);
        IsWinUnreported = true;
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
        if (!Events.TryCountRepeat())
            return false;
        StoredLevelTournament.KeepForReturn(LongestWait - TimeSpan.FromSeconds(SoonerSeconds));
        return true;
    }
}
