namespace Pelloria.Game;

/// <summary>
/// Opens what follows on the map when the window for new lives has closed: the level for which the player needed a
/// life, or our other games.
/// </summary>
internal sealed class WindowAfterLives
{
    /// <summary>
    /// The player has closed the window by its button. The back key, another window and a new life close it, too.
    /// </summary>
    private bool isClosedByPlayer;

    /// <summary>The player has already chosen a level, and only needs a life for it.</summary>
    internal bool LeadsToLevel { get; private set; }

    /// <summary>
    /// The window of the level opens without a pause. After a clip it has to wait: first a heart flies over the map.
    /// </summary>
    internal bool IsLevelWindow => LeadsToLevel && HasLife && !MapQueue.IsHeld;

    private static bool HasLife => LifeController.Instance != null && LifeController.Instance.LivesCount > 0;

    internal void LeadToLevel() => LeadsToLevel = true;

    internal void MarkClosedByPlayer() => isClosedByPlayer = true;

    /// <summary>The window for new lives has closed.</summary>
    internal void Open()
    {
        if (LeadsToLevel && HasLife)
            MapQueue.Enqueue(LevelWindow(), PopupPriority.Urgent);
        if (isClosedByPlayer && !HasLife)
            OfferOtherGames();
    }

    private static string LevelWindow()
    {
        if (LevelScreen.IsOrdinaryLevel)
            return ScreenNames.BoostScreen;
        return TimedEvents.Instance.HasFiveLevels ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost";
    }

    /// <summary>Our other games, for a player who has to wait for a life.</summary>
    private static void OfferOtherGames()
    {
        var games = OtherGamesController.Instance.Limit;
        var isOnRoad =
            MapController.Instance != null && !LevelScreen.IsSeasonLevel && UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad || !games.MayShowGames || !Internet.IsReachable)
            return;
        games.OnGamesShown();
        OtherGamesOnMap.QueueWindow();
    }
}
