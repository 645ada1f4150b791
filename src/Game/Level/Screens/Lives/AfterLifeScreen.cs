namespace Pelloria.Game;

/// <summary>
/// Opens what follows on the map when the window for new lives has closed: the level for which the player needed a
/// life, or our other games.
/// </summary>
internal static class AfterLifeScreen
{
    /// <summary>The window of the current level, as soon as the map is free for it.</summary>
    internal static void QueueLevelWindow() => MapQueue.Enqueue(LevelWindow, PopupPriority.RuntimeCondition);

    private static string LevelWindow
    {
        get
        {
            var isOfTournament = UserProfile.PlayedEventName.Length > 0 && !LevelScreen.IsSeasonLevel;
            if (!isOfTournament)
                return ScreenNames.BoostScreen;
            var isOneOfFive = TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5);
            return isOneOfFive ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost";
        }
    }

    /// <summary>Our other games, for a player who has to wait for a life.</summary>
    internal static void OfferOtherGames()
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
