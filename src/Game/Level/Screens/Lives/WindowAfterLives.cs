namespace Pelloria.Game;

/// <summary>
/// Opens what follows on the map when the window for new lives has closed: the level for which the player needed a
/// life, or our other games.
/// </summary>
internal sealed class WindowAfterLives
{
    /// <summary>The player has already chosen a level, and only needs a life for it.</summary>
    internal bool LeadsToLevel { get; set; }

    /// <summary>The player has closed the window by its button. Otherwise it closes when a life has come.</summary>
    internal bool IsClosedByPlayer { get; set; }

    private static bool HasLife => LifeController.Instance != null && LifeController.Instance.LivesCount > 0;

    /// <summary>
    /// The window of the level follows at once. After a clip it doesn't: first a heart flies over the map.
    /// </summary>
    internal bool IsLevelNext => LeadsToLevel && HasLife && !MapQueue.IsHeld;

    internal void Open()
    {
        if (LeadsToLevel && HasLife)
            MapQueue.Enqueue(LevelWindow, PopupPriority.Urgent);
        LeadsToLevel = false;
        if (IsClosedByPlayer && !HasLife)
            OfferOtherGames();
    }

    private static string LevelWindow
    {
        get
        {
            var isOfTournament = UserProfile.PlayedEventName.Length > 0 && !LevelScreen.IsSeasonLevel;
            if (!isOfTournament)
                return ScreenNames.BoostScreen;
            var isOneOfFive = TimedEvents.Instance.HasFiveLevels;
            return isOneOfFive ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost";
        }
    }

    /// <summary>Our other games, for a player who has to wait for a life.</summary>
    private static void OfferOtherGames()
    {
        var games = GameUIController.Instance.OtherGames;
        var isOnRoad =
            MapController.Instance != null && !LevelScreen.IsSeasonLevel && UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad || !games.MayShowGames || !Internet.IsReachable)
            return;
        games.NoteGamesShown();
        LocalGameList.QueueWindow();
    }
}
