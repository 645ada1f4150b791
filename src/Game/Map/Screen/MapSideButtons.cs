using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides which of the buttons around the map are shown: on the road those of sales, friends and events, and few on
/// the map of a tournament.
/// </summary>
public sealed class MapSideButtons : Component
{
    /// <summary>Seconds after which events are looked at again: some begin or end as the map is shown.</summary>
    private const float RefreshDelay = 1;

    /// <summary>Always shown on the road and on the map of a season.</summary>
    public List<SceneObject> RoadButtons = [];

    /// <summary>Each of them is shown on the road if it has something to offer.</summary>
    public SceneObject? InboxButton,
        AdRemovalButton,
        OfferButton,
        RoundGamesButton;

    /// <summary>Leads from the levels of a season to those of the road.</summary>
    public SceneObject? SeasonExitButton;

    /// <summary>Holds the buttons that only the maps of tournaments have.</summary>
    public SceneObject? EventButtons;

    public SceneObject? TrophyTournamentButton;

    private static MapController Map => MapController.Instance!;

    /// <summary>Shows the buttons of the road, or those of a tournament, each time the map is shown.</summary>
    internal void ShowForThisMap()
    {
        ShowButtons(hasRoadButtons: !Map.ShowsTournament);
        if (Map.ShowsTournament)
        {
            HideOffers();
            // Whoever is in the tournament needs no window that announces it.
            StoredLevelTournament.MarkAnnounced();
        }
        else
        {
            ShowOffers();
        }

        CallLater(nameof(RefreshEvents), RefreshDelay);
    }

    private void ShowButtons(bool hasRoadButtons)
    {
        foreach (var button in RoadButtons)
            Show(button, hasRoadButtons);
        Show(InboxButton, hasRoadButtons && FacebookManager.IsAvailable);
        Show(AdRemovalButton, hasRoadButtons && !AdRemoval.IsOwned);
        Show(OfferButton, hasRoadButtons && OfferController.Instance.HasOffer);
        Show(RoundGamesButton, hasRoadButtons && OtherGamesController.Instance.HasAllPictures);
        Show(SeasonExitButton, hasRoadButtons && Map.State.IsSeason);
        Show(EventButtons, !hasRoadButtons);
    }

    private void ShowOffers()
    {
        BannerAdController.ShowBanner();
        Object.Require<OtherGamesOnMap>().Refresh();
        Map.CommonSaleButton.Refresh();
    }

    private void HideOffers()
    {
        BannerAdController.HideBanner();
        Object.Require<OtherGamesOnMap>().Refresh();
        Object.Require<MapRatingButton>().Show(false);
        Map.CommonSaleButton.Show(false);
    }

    // ---- Events ----

    public void RefreshEvents()
    {
        if (!Object.ActiveInTree)
            return;
        // The player may have entered or left a tournament since the map was shown.
        Show(EventButtons, Map.ShowsTournament);
        ShowRunningEvents();
        ShowCrown();
    }

    /// <summary>
    /// A crown that has grown has come to the button by now. One that is lost stays until the map has told the player.
    /// </summary>
    private void ShowCrown()
    {
        var streak = TrophyTournamentManager.Instance.Streak;
        Object.Require<MapPlayButton>().ShowCrown(streak.Wins > 0 ? streak.Wins : streak.ShownWins);
    }

    /// <summary>
    /// Shows the buttons of ghosts, wins in a row and tournaments while these events run. The event for wins in a row
    /// calls this when it begins and ends. The buttons of ghosts, tournaments and leagues also follow their events by
    /// themselves.
    /// </summary>
    internal void ShowRunningEvents()
    {
        Object.Require<GhostButton>().Show(GhostTournamentController.Instance.IsRunning);
        Show(TrophyTournamentButton, TrophyTournamentManager.CanWinCrowns);
        Map.LevelTournamentButton.Refresh();
    }

    private static void Show(SceneObject? part, bool isShown)
    {
        if (part != null)
            part.SetActive(isShown);
    }
}
