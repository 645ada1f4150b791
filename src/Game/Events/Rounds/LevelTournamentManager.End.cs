using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the tournament over five or ten levels ends. If its levels will return in a harder form, <see
/// cref="CloseLevels"/> only closes them until then. Otherwise <see cref="End"/> ends it for good.
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>
    /// Pays the treasure behind the last level, once, and decides whether the levels return. All of this happens in one
    /// frame: if the game were closed halfway, the treasure could be had twice, or the levels would be lost.
    /// </summary>
    /// <returns>What it held; empty if no treasure was owed.</returns>
    public List<RewardItem> OpenTreasure()
    {
        if (!IsRewardOwed)
        {
            var isTimeLeft = LevelTournamentClock.Instance.RemainingTime > 0;
            CloseLevelsOrEnd(runsOn: isTimeLeft);
            return [];
        }

        var (kind, rewards) = (CurrentTournament.Kind, CurrentTournament.Rewards);
        LevelTournamentReports.ReportWin(kind);
        TournamentLevelChoice.NoteWon(kind);
        var willReturn = LevelTournamentRepeat.TryPrepare();
        if (!willReturn)
            NoteFinished();

        RewardGiver.Give(rewards);
        LevelTournamentCounts.ReportWin(StoredId, shouldLookForNext: false);
        CloseLevelsOrEnd(runsOn: willReturn);
        return rewards;
    }

    /// <param name="runsOn">The event goes on, though its levels are closed.</param>
    private void CloseLevelsOrEnd(bool runsOn)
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
        DeleteStoredEvent();
        EventsDue.LookAgainSoon();
    }

    /// <summary>The levels can't be played any more, and the progress in them is deleted.</summary>
    private void CloseLevels()
    {
        // Comes first: the next two lines forget the tournament, and the points that are still in a bank.
        PointBank.HandOverAll();
        ForgetCurrent();
        LevelTournamentProgress.DeleteAll();
    }

    /// <summary>There is no current tournament any more, and the player is not on its map.</summary>
    private void ForgetCurrent()
    {
        CurrentTournament = new LevelTournament();
        AreLevelsOpen = false;
        Events.Leave();
    }

    /// <summary>The event does not run any more, and no levels will return.</summary>
    private static void DeleteStoredEvent()
    {
        StoredLevelTournament.DeleteEnd();
        StoredTournamentRepeat.Delete();
        TournamentRepeatCounter.Delete();
        Events.DeactivateLevelTournament();
    }

    /// <summary>
    /// A player who has won the levels is done with this tournament: it does not begin again while its row runs on, not
    /// even if the clock is set back.
    /// </summary>
    private static void NoteFinished() =>
        Settings.SetInt(LevelTournamentSearch.FinishedKey, StoredId.ToIntOrDefault(0));

    /// <summary>
    /// The cloud is about to be asked for the next tournament: nothing may be left of the last one. Unlike <see
    /// cref="End"/>, this hands over no points: those that are still in a bank are lost.
    /// </summary>
    internal void ClearLeftovers()
    {
        LevelTournamentProgress.DeleteAll();
        DeleteStoredEvent();
        CurrentTournament = new LevelTournament();
    }
}
