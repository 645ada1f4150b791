using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the levels of a won tournament return in a harder form, up to three times, each after a wait that a clip can
/// end.
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>Settings key: 1 if a clip has ended the wait, until the levels return.</summary>
    private const string VideoKey = "LevelTournament_repeat_watchVideo";

    private static TimeSpan LongestWait => TimeSpan.FromSeconds(TournamentRepeatTimes.Wait);

    /// <summary>The stored tournament can be read, and enough time is left to play its levels again.</summary>
    private static bool CanReturn(LevelTournament tournament, TimeSpan left) =>
        tournament.Exists && left.TotalSeconds > TournamentRepeatTimes.LeastTimeToPlay;

    // ---- The wait ----

    /// <summary>
    /// Goes on with the wait for the harder levels. If it is over, they return at once; if there is no time left to
    /// play them, the tournament ends.
    /// </summary>
    public void ResumeRepeat()
    {
        if (!TournamentRepeatTimes.AreRepeatsOn || !IsUnlocked || !ReturningTournament.IsStored)
            return;
        var returning = ReturningTournament.Read();
        var left = StoredLevelTournament.FindTimeLeftForReturning();
        var wait = ReturningTournament.FindWaitLeft(LongestWait);
        if (!CanReturn(returning, left))
        {
            End();
            return;
        }

        Run(returning, left);
        if (wait <= TimeSpan.Zero)
        {
            StartRepeat();
            return;
        }

        RepeatTournamentClock.Instance.StartTimer(wait);
        LevelTournamentReports.OnWaitResumed(returning);
    }

    /// <summary>A clip has been watched: the levels return in a second, also if the game is closed now.</summary>
    public void EndWait()
    {
        if (!ReturningTournament.IsStored)
            return;
        var wait = TimeSpan.FromSeconds(1);
        Settings.SetInt(VideoKey, 1);
        ReturningTournament.StoreWait(wait);
        RepeatTournamentClock.Instance.MoveEnd(wait);
        LevelTournamentReports.ReportEndOfWait(Events.GetCurrentLevelTournament(), reason: "video");
    }

    // ---- The return ----

    /// <summary>The wait is over: the levels can be played again.</summary>
    public void StartRepeat()
    {
        // Both the clock and a tap on the tournament's button call this. In the last second both may.
        if (!ReturningTournament.IsStored)
            return;
        var left = TimeSpan.FromSeconds(LevelTournamentClock.Instance.RemainingTime);
        if (!IsUnlocked || !CanReturn(ReturningTournament.Read(), left))
        {
            End();
            return;
        }

        var tournament = ReturningTournament.Take();
        RoundsButton.MarkAsNew();
        OpenLevels(tournament, left);
        AnnounceStart(tournament.TournamentType);

        var hasWaited = Settings.GetInt(VideoKey) == 0;
        if (hasWaited)
            LevelTournamentReports.ReportEndOfWait(tournament.TournamentType, reason: "time");
        Settings.SetInt(VideoKey, 0);
        LevelTournamentReports.OnReturned(tournament);
    }
}
