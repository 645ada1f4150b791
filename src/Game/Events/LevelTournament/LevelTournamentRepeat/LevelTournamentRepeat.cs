namespace Pelloria.Game;

/// <summary>
/// Lets the levels of a won tournament return in a harder form, a few times. Each time the player waits for some
/// hours first, or ends the wait with a clip.
/// </summary>
internal static class LevelTournamentRepeat
{
    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    /// <summary>What is left of the event.</summary>
    private static TimeSpan TimeLeft => TimeSpan.FromSeconds(LevelTournamentClock.Instance.RemainingTime);

    /// <summary>
    /// The levels have been won. If there is time for the wait and for playing them again, stores all that they need to
    /// return.
    /// </summary>
    /// <returns>False if they will not return.</returns>
    internal static bool TryPrepare()
    {
        var isTimeLeft = TimeLeft > TournamentRepeatTimes.Wait + TournamentRepeatTimes.NeededAfterWait;
        if (!isTimeLeft || !TournamentRepeatCounter.TryCountNext())
            return false;
        StoredTournamentRepeat.Store(TournamentRepeatTimes.WaitUntilReturn);
        return true;
    }

    // ---- The wait ----

    /// <summary>The wait begins, or goes on after a new start of the game.</summary>
    internal static void StartOrResumeWait()
    {
        if (!StoredTournamentRepeat.IsStored)
            return;
        var tournament = StoredTournamentRepeat.Read();
        var left = LevelTournamentEnd.ReadAndCorrectTimeLeftForRepeat();
        if (CanBePlayed(tournament, left))
            WaitFor(tournament, left);
        else
            Tournament.End();
    }

    private static void WaitFor(LevelTournament tournament, TimeSpan left)
    {
        Tournament.MakeCurrent(tournament, left);
        var wait = StoredTournamentRepeat.ReadAndCorrectWaitLeft(TournamentRepeatTimes.Wait);
        if (wait <= TimeSpan.Zero)
        {
            OpenHarderLevels();
            return;
        }

        RepeatTournamentClock.Instance.StartTimer(wait);
        LevelTournamentReports.ReportWait(tournament);
    }

    /// <summary>A clip has been watched: the wait ends in a second, also if the game is closed now.</summary>
    internal static void EndWaitByClip()
    {
        if (!StoredTournamentRepeat.IsStored)
            return;
        var wait = TimeSpan.FromSeconds(1);
        StoredTournamentRepeat.ShortenByClip(wait);
        RepeatTournamentClock.Instance.MoveEnd(wait);
    }

    // ---- The levels return ----

    /// <summary>The wait is over: the levels can be played again.</summary>
    internal static void OpenHarderLevels()
    {
        // A tap on the tournament's button may have opened them a moment before the clock does.
        if (!StoredTournamentRepeat.IsStored)
            return;
        var left = TimeLeft;
        if (CanBePlayed(StoredTournamentRepeat.Read(), left))
            Open(left);
        else
            Tournament.End();
    }

    private static void Open(TimeSpan left)
    {
        var hasClipEndedWait = StoredTournamentRepeat.IsEndedByClip;
        var tournament = StoredTournamentRepeat.ReadAndDelete();
        LevelTournamentButton.MarkAsNew();
        Tournament.OpenLevels(tournament, left);
        LevelTournamentManager.AnnounceStart(tournament.Kind);
        LevelTournamentReports.ReportReturn(tournament, hasClipEndedWait);
    }

    /// <summary>What is stored can be read, and there is time to play the levels.</summary>
    private static bool CanBePlayed(LevelTournament tournament, TimeSpan left) =>
        tournament.Exists && left > TournamentRepeatTimes.MinTimeToPlay;
}
