namespace Pelloria.Game;

/// <summary>
/// Opens what follows on the map when the window for new lives has closed: the level for which the player needed a
/// life, or our other games.
/// </summary>
internal static class WindowAfterLives
{
    private static bool HasLife => LifeController.Instance != null && LifeController.Instance.LivesCount > 0;

    private static bool IsInTournament => UserProfile.PlayedEventName.Length > 0 && !LevelScreen.IsSeasonLevel;

    /// <summary>
    /// Whether the window of the level follows at once. After a clip it has to wait: first a heart flies over the map.
    /// </summary>
    /// <param name="leadsToLevel">The player has already chosen a level, and only needs a life for it.</param>
    internal static bool IsLevelNext(bool leadsToLevel) => leadsToLevel && HasLife && !MapQueue.IsHeld;

    /// <summary>Called when the window for new lives has closed.</summary>
    /// <param name="leadsToLevel">The player has already chosen a level, and only needs a life for it.</param>
    /// <param name="isClosedByPlayer">Otherwise the window has closed because a life has come.</param>
    internal static void Open(bool leadsToLevel, bool isClosedByPlayer)
    {
        if (leadsToLevel && HasLife)
            MapQueue.Enqueue(LevelWindow(), PopupPriority.Urgent);
        if (isClosedByPlayer && !HasLife)
            OfferOtherGames();
    }

    private static string LevelWindow()
    {
        if (!IsInTournament)
            return ScreenNames.BoostScreen;
        return TimedEvents.Instance.HasFiveLevels ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost";
    }

    /// <summary>Our other games, for a player who has to wait for a life.</summary>
    private static void OfferOtherGames()
    {
        var games = OtherGamesController.Instance.Pause;
        var isOnRoad =
            MapController.Instance != null && !LevelScreen.IsSeasonLevel && UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad || !games.MayShowGames || !Internet.IsReachable)
            return;
        games.NoteGamesShown();
        LocalGameList.QueueWindow();
    }
}
