namespace Pelloria.Game;

/// <summary>
/// What follows the window for new lives: the window of a level that was chosen before, the shop, or our other games.
/// </summary>
public sealed partial class LifeScreen
{
    /// <summary>
    /// The player has already chosen a level, and only needs a life for it. Its window follows when this one closes.
    /// </summary>
    private bool leadsToLevel;

    private bool isClosedByPlayer;

    internal void LeadToLevel() => leadsToLevel = true;

    /// <summary>Called when the window has gone.</summary>
    private void OpenWhatFollows()
    {
        var hasLife = LifeController.Instance != null && Lives.LivesCount > 0;
        if (leadsToLevel && hasLife)
            QueueWindowOfLevel();
        leadsToLevel = false;
        if (isClosedByPlayer && !hasLife)
            OfferOtherGames();
    }

    /// <summary>
    /// Keeps the map dark if the window of the level follows at once. After a clip it doesn't: first a heart flies over
    /// the map.
    /// </summary>
    void IWindow.OnClosed()
    {
        var isLevelNext = leadsToLevel && Lives.LivesCount > 0 && !MapQueue.IsHeld;
        if (isLevelNext)
            Darkness.StayFor(Object.Require<WindowTransition>().CloseDelay);
    }

    /// <summary>Opens the shop. When it has closed, this window comes back.</summary>
    private void OfferCoins()
    {
        var wasForLevel = leadsToLevel;
        ScreenStack.Instance.StepAside(() =>
        {
            if (MapScreen.Instance != null)
                LifeWindows.Open(leadsToLevel: wasForLevel);
        });
        ShopScreen.Open(nameof(LifeScreen));
    }

    private static void QueueWindowOfLevel()
    {
        MapQueue.Enqueue(WindowOfLevel, PopupPriority.RuntimeCondition);
    }

    private static string WindowOfLevel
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
    private static void OfferOtherGames()
    {
        var isOnRoad =
            MapController.Instance != null && !LevelScreen.IsSeasonLevel && UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad || !GameUIController.Instance.OtherGames.MayShowGames || !Internet.IsReachable)
            return;
        GameUIController.Instance.OtherGames.NoteGamesShown();
        LocalGameList.QueueWindow();
    }
}
