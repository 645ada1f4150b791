using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What happens when the time of the tournament over five or ten levels is over. A player who has won the last level
/// still gets the treasure, and a level that is being played may be finished.
/// </summary>
internal static class LevelTournamentTimeUp
{
    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    private static TimedEvents Events => TimedEvents.Instance;

    /// <summary>
    /// Ends the tournament at once if the player is elsewhere. On its map a window tells them, and ends it then.
    /// </summary>
    internal static void EndOrTell()
    {
        MapQueue.RemoveAll(static one => IsAnnouncement(one.Name));
        if (Events.IsLevelTournamentRunning())
            LevelTournamentManager.AnnounceEnd(Events.GetLevelTournamentKind());
        // The treasure that is still owed ends the tournament when it opens.
        if (Tournament.IsRewardOwed)
            return;
        if (Events.IsInTournament)
        {
            Tournament.StartRoutine(TellOnMap());
            return;
        }

        var windows = ScreenStack.Instance;
        if (windows != null && IsAnnouncement(windows.PeekScreenName()))
            windows.GoBack();
        Tournament.End();
    }

    private static bool IsAnnouncement(string window) =>
        window is "LevelTournament_5_Start" or "LevelTournament_10_Start";

    /// <summary>
    /// Tells the player that the time is over, as soon as no other window lies over the tournament's map. If a level
    /// has been started meanwhile, the map tells them after that level.
    /// </summary>
    private static IEnumerator<Wait> TellOnMap()
    {
        while (Events.IsInTournament)
        {
            var isLevelRunning = LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;
            if (isLevelRunning)
                yield break;
            if (ScreenStack.Instance.PeekScreenName() == ScreenNames.Map)
            {
                ScreenStack.Instance.OpenScreen("LevelTournament_Closed");
                yield break;
            }

            yield return Wait.Frame;
        }
    }
}
