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
    /// Ends the tournament at once if the player is elsewhere. On its map a window tells them, and ends it then; so
    /// does the treasure, if it is still owed.
    /// </summary>
    internal static void EndOrAnnounce()
    {
        MapQueue.RemoveAll(static one => IsAnnouncement(one.Name));
        LevelTournamentManager.AnnounceEnd(Events.GetLevelTournamentKind());

        if (Tournament.IsRewardOwed)
            return;
        if (Events.IsInTournament)
            Tournament.StartRoutine(AnnounceOnMap());
        else
            EndElsewhere();
    }

    private static void EndElsewhere()
    {
        var windows = ScreenStack.Instance;
        if (windows != null && IsAnnouncement(windows.PeekScreenName()))
            windows.RequestCloseTop();
        Tournament.End();
    }

    /// <summary>Whether a window invites the player to the tournament, which is over now.</summary>
    private static bool IsAnnouncement(string window) =>
        window is "LevelTournament_5_Start" or "LevelTournament_10_Start";

    /// <summary>
    /// Tells the player that the time is over, as soon as no other window lies over the tournament's map. If a level
    /// has been started meanwhile, the map tells them after that level.
    /// </summary>
    private static IEnumerator<Wait> AnnounceOnMap()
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
