using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the levels of a won tournament return in a harder form, up to three times, each after a wait that a clip can
/// end.
/// </summary>
internal static class LevelTournamentRepeat
{
    /// <summary>Settings key: 1 if a clip has ended the wait, until the levels return.</summary>
    private const string VideoKey = "LevelTournament_repeat_watchVideo";

    /// <summary>How many seconds before the end of the full wait the levels return.</summary>
    private const int SoonerSeconds = 60;

    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    private static TimeSpan LongestWait => TimeSpan.FromSeconds(TournamentRepeatTimes.Wait);

    /// <summary>The stored tournament can be read, and enough time is left to play its levels again.</summary>
    private static bool HasTimeToRepeat(LevelTournament tournament, TimeSpan left) =>
        tournament.Exists && left.TotalSeconds > TournamentRepeatTimes.LeastTimeToPlay;

    // ---- The wait ----

    /// <summary>
    /// The levels have been won. If there is time for the wait and for playing them again, stores all that they need to
    /// return.
    /// </summary>
    /// <returns>False if they will not return.</returns>
    internal static bool TryPrepare()
    {
        var neededTime = TournamentRepeatTimes.Wait + TournamentRepeatTimes.Reserve;
        var isTimeLeft = LevelTournamentClock.Instance.RemainingTime > neededTime;
        var willReturn = TournamentRepeatTimes.AreRepeatsOn && isTimeLeft && TournamentRepeatCounter.TryCountNext();
        if (!willReturn)
            return false;
        StoredTournamentRepeat.Store(LongestWait - TimeSpan.FromSeconds(SoonerSeconds));
        return true;
    }

    /// <summary>
    /// Begins the wait for the harder levels, or goes on with it after a new start of the game. If it is over, they
    /// return at once; if there is no time left to play them, the tournament ends.
    /// </summary>
    internal static void BeginOrResumeWait()
    {
        var canRepeat = TournamentRepeatTimes.AreRepeatsOn && LevelTournamentManager.IsUnlocked;
        if (!canRepeat || !StoredTournamentRepeat.IsStored)
            return;

        var returning = StoredTournamentRepeat.Read();
        var left = StoredLevelTournament.FindTimeLeftForRepeat();
        var wait = StoredTournamentRepeat.FindWaitLeft(LongestWait);
        if (!HasTimeToRepeat(returning, left))
        {
            Tournament.End();
            return;
        }

        Tournament.MakeCurrent(returning, left);
        if (wait <= TimeSpan.Zero)
        {
            OpenHarderLevels();
            return;
        }

        RepeatTournamentClock.Instance.StartTimer(wait);
        LevelTournamentReports.OnWaitResumed(returning);
    }

    /// <summary>A clip has been watched: the levels return in a second, also if the game is closed now.</summary>
    internal static void EndWaitByClip()
    {
        if (!StoredTournamentRepeat.IsStored)
            return;
        var wait = TimeSpan.FromSeconds(1);
        Settings.SetInt(VideoKey, 1);
        StoredTournamentRepeat.StoreWait(wait);
        RepeatTournamentClock.Instance.MoveEnd(wait);
        LevelTournamentReports.ReportEndOfWait(TimedEvents.Instance.GetLevelTournamentKind(), reason: "video");
    }

    // ---- The harder levels ----

    /// <summary>The wait is over: the levels can be played again.</summary>
    internal static void OpenHarderLevels()
    {
        // The clock and a tap on the tournament's button may both call this, in the last second of the wait.
        if (!StoredTournamentRepeat.IsStored)
            return;
        var left = TimeSpan.FromSeconds(LevelTournamentClock.Instance.RemainingTime);
        if (!LevelTournamentManager.IsUnlocked || !HasTimeToRepeat(StoredTournamentRepeat.Read(), left))
        {
            Tournament.End();
            return;
        }

        var tournament = StoredTournamentRepeat.Take();
        RoundsButton.MarkAsNew();
        Tournament.OpenLevels(tournament, left);
        LevelTournamentManager.AnnounceStart(tournament.Kind);

        var hasClipEndedWait = Settings.GetInt(VideoKey) != 0;
        if (!hasClipEndedWait)
            LevelTournamentReports.ReportEndOfWait(tournament.Kind, reason: "time");
        Settings.SetInt(VideoKey, 0);
        LevelTournamentReports.OnRepeatOpened(tournament);
    }
}
