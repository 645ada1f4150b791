using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the tournament over five or ten levels ends. If its levels will return in a harder form, they are only closed
/// (<see cref="CloseLevels"/>), and the tournament itself runs on. Otherwise it ends for good (<see cref="End"/>).
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>
    /// Pays the treasure behind the last level, once, and decides whether the levels return. Nothing here may wait: if
    /// the game were closed between the two, the treasure could be had twice, or the levels would be lost.
    /// </summary>
    /// <returns>What it held; empty if no treasure was owed.</returns>
    public List<RewardItem> OpenTreasure()
    {
        if (!IsRewardOwed)
        {
            var isTimeLeft = LevelTournamentClock.Instance.RemainingTime > 0;
            CloseOrEnd(runsOn: isTimeLeft);
            return [];
        }

        var (kind, rewards) = (CurrentTournament.TournamentType, CurrentTournament.Rewards);
        LevelTournamentReports.ReportWin(kind);
        TournamentLevelChoice.NoteWon(kind);
        var willReturn = LevelTournamentReturn.TryPrepare();
        if (!willReturn)
            NoteFinished();

        RewardGiver.Give(rewards);
        LevelTournamentCounts.ReportWin(StoredId, shouldLookForNext: false);
        CloseOrEnd(runsOn: willReturn);
        return rewards;
    }

    private void CloseOrEnd(bool runsOn)
    {
        if (runsOn)
            CloseLevels();
        else
            End();
    }

    /// <summary>Ends the tournament for good, whatever time is left. Its levels will not return.</summary>
    public void End()
    {
        LevelTournamentClock.Instance.StopTimer();
        RepeatTournamentClock.Instance.StopTimer();
        CloseLevels();

        // Levels return only once they have been won. How often they have is forgotten with the tournament.
        var hasWonLevels = TournamentRepeatCounter.AreLevelsHarder;
        if (hasWonLevels)
            NoteFinished();
        EndEvent();
        EventsDue.LookForNext();
    }

    /// <summary>The levels can't be played any more, and the progress in them is deleted.</summary>
    private void CloseLevels()
    {
        // Comes first: it goes by the current tournament, and points that are still in a bank go with the progress.
        PointBank.HandOverAll();
        LeaveCurrent();
        LevelTournamentProgress.DeleteAll();
    }

    /// <summary>There is no current tournament any more, and the player is not on its map.</summary>
    private void LeaveCurrent()
    {
        CurrentTournament = new LevelTournament();
        AreLevelsOpen = false;
        Events.Leave();
    }

    /// <summary>The event does not run any more, and no levels will return.</summary>
    private static void EndEvent()
    {
        StoredLevelTournament.DeleteEnd();
        ReturningTournament.Delete();
        TournamentRepeatCounter.Delete();
        Events.DeactivateLevelTournament();
    }

    /// <summary>
    /// Whoever has won the levels is done with this tournament: it does not begin again while its row runs on, not even
    /// if the clock is set back.
    /// </summary>
    private static void NoteFinished() =>
        Settings.SetInt(LevelTournamentSearch.FinishedKey, StoredId.ToIntOrDefault(0));

    /// <summary>
    /// The cloud is about to be asked for the next tournament: nothing may be left of the last one. Unlike <see
    /// cref="End"/>, this hands over no points: those that are still in a bank are lost.
    /// </summary>
    internal void ClearLast()
    {
        LevelTournamentProgress.DeleteAll();
        EndEvent();
        CurrentTournament = new LevelTournament();
    }
}
