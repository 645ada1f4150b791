using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Goes on with the events that were running when the player left the game, except ranked tournaments: for those
/// <see cref="EventSearch"/> asks the cloud.
/// </summary>
internal static class StoredEvents
{
    /// <summary>Once on each device: forgets tournaments of the leagues that an older version may have left.</summary>
    internal static void ResetOldTournaments()
    {
        const string resetKey = "ResetAllTournamentData";
        if (Settings.GetInt(resetKey) != 0)
            return;
        Settings.SetInt(resetKey, 1);
        BlastTournamentController.Instance.ResetTournament();
        StarTournamentController.Instance.ResetTournament();
    }

    internal static void Resume()
    {
        LevelTournamentManager.Instance.ResumeTournament();
        LevelGiftEventController.Instance.ResumeEvent();
        StreakIntroduction.MakeWindowDueAgain();
        TrophyTournamentManager.Instance.ResumeTournament();
    }
}
