using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the tournament over five or ten levels ends. Its levels may return in a harder form: until then they are only
/// closed (<see cref="CloseLevels"/>), and the event goes on. Otherwise it ends for good (<see cref="End"/>).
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
            return [];
        var (kind, rewards) = (CurrentTournament.Kind, CurrentTournament.Rewards);
        RewardGiver.Give(rewards);
        LevelTournamentReports.ReportWin(kind);
        LevelTournamentCounts.ReportWin(StoredId, shouldLookForNext: false);
        TournamentLevelChoice.NoteWon(kind);

        if (LevelTournamentRepeat.TryPrepare())
            CloseLevels();
        else
            End(hasWonLevels: true);
        return rewards;
    }

    /// <summary>The levels can't be played any more. What they have brought to other tournaments counts now.</summary>
    private void CloseLevels()
    {
        // Comes first: the rest forgets the tournament and its points.
        PointBanks.HandOver();
        CurrentTournament = new LevelTournament();
        Events.Leave();
        LevelTournamentProgress.DeleteAll();
    }

    /// <summary>Ends the tournament for good, whatever time is left, and looks for the next one.</summary>
    public void End() => End(hasWonLevels: TournamentRepeatCounter.AreLevelsHarder);

    /// <param name="hasWonLevels">The player has won all levels, now or before they became harder.</param>
    private void End(bool hasWonLevels)
    {
        LevelTournamentClock.Instance.StopTimer();
        RepeatTournamentClock.Instance.StopTimer();
        if (hasWonLevels)
            NoteFinished();
        Forget();
        EventsDue.NoteEventEnded();
    }

    /// <summary>Nothing is left of the tournament, and its levels will not return.</summary>
    internal void Forget()
    {
        CloseLevels();
        LevelTournamentEnd.Delete();
        StoredLevelTournament.ForgetTold();
        StoredTournamentRepeat.Delete();
        TournamentRepeatCounter.Delete();
        Events.DeactivateLevelTournament();
    }

    /// <summary>
    /// The player has won the levels, and is done with this tournament: it does not begin again while its row runs on,
    /// not even if the clock is set back.
    /// </summary>
    private static void NoteFinished() => Settings.SetInt(LevelTournamentSearch.FinishedKey, StoredId);
}
