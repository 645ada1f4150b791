using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides which of the buttons around the map are shown: on the road those of sales, friends and events, and few on
/// the map of a tournament.
/// </summary>
public sealed class MapSideButtons : Component
{
    /// <summary>Seconds until the map has settled, after which sales and events are looked at again.</summary>
    private const float RefreshDelay = 1;

    /// <summary>Side buttons that the road has and tournaments do not.</summary>
    public List<SceneObject> RoadButtons = [];

    /// <summary>Holds the buttons that only the maps of tournaments have.</summary>
    public SceneObject? EventButtons;

    public SceneObject? TrophyTournamentButton;

    /// <summary>Names the newest level. The map of this edition has no such text.</summary>
    public TextView? LevelNumberText;

    private static MapController Map => MapController.Instance!;

    /// <summary>Shows the buttons of the road, or those of a tournament, each time the map is shown.</summary>
    internal void ShowForThisMap()
    {
        CallLater(nameof(RefreshEvents), RefreshDelay);
        if (Map.ShowsTournament)
            ShowOnlyTournamentButtons();
        else
            ShowRoadButtons();
    }

    /// <summary>
    /// Looks again whether the player is in a tournament, and updates the buttons of events and the crown for wins in a
    /// row.
    /// </summary>
    public void RefreshEvents()
    {
        if (Object.ActiveInTree)
            StartRoutine(RefreshWhenLoaded());
    }

    private IEnumerator<Wait> RefreshWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        Map.FindPlayer();
        Show(EventButtons, Map.ShowsTournament);
        ShowRunningEvents();
        // A crown that has grown has come to the button by now. One that is lost stays until the map has told the
        // player.
        var trophies = TrophyTournamentManager.Instance;
        var wins = trophies.GetWins() > 0 ? trophies.GetWins() : trophies.ShownWins;
        Object.Require<MapPlayButton>().ShowCrown(wins);
    }

    /// <summary>
    /// Shows the buttons of ghosts, wins in a row and tournaments while these events run. Events call this when they
    /// begin and end. The buttons of the leagues follow their stages by themselves.
    /// </summary>
    internal void ShowRunningEvents()
    {
        Object.Require<GhostButton>().Show(GhostTournamentController.Instance.IsRunning);
        Show(TrophyTournamentButton, TrophyTournamentManager.CanWinCrowns);
        Map.RoundsButton.Refresh();
    }

    private void ShowOnlyTournamentButtons()
    {
        // Whoever is in the tournament needs no window that announces it.
        StoredLevelTournament.NoteTold();
        Show(EventButtons, true);
        foreach (var button in RoadButtons)
            Show(button, false);
        Object.Require<OtherGamesOnMap>().SetShown(false);
        Object.Require<MapRatingButton>().Show(false);
        BannerAdController.HideBanner();
    }

    // ---- On the road ----

    private void ShowRoadButtons()
    {
        Show(EventButtons, false);
        BannerAdController.ShowBanner();
        Object.Require<OtherGamesOnMap>().Show();
        foreach (var button in RoadButtons)
            if (button != null)
                UpdateRoadButton(button);
    }

    private static void UpdateRoadButton(SceneObject button)
    {
        // The sale looks at its own dates.
        if (button.Name == "CommonSale-container")
            Map.CommonSaleButton.Refresh();
        else
            button.SetActive(IsRoadButtonShown(button.Name));
    }

    /// <param name="name">As in content/templates/UIScreeens/EpisodeScreen.tpl.</param>
    private static bool IsRoadButtonShown(string name) =>
        name switch
        {
            "btn-saveProgress" or "sale-container" or "ThemeSale-container" => false,
            "btn-eventExit" => Map.State.IsSeason,
            "offer-container" => OfferController.Instance.HasOffer,
            "btn-inbox" => FacebookManager.IsAvailable,
            "btn-removeAds" => !AdRemoval.IsOwned,
            "MoregamesContainerMain" => OtherGamesController.Instance.HasAllPictures,
            _ => true,
        };

    public void ShowLevelNumber()
    {
        if (LevelNumberText == null)
            return;
        var level = Math.Max(UserProfile.LastUnlockedLevel, 1).ToString(CultureInfo.InvariantCulture);
        LevelNumberText.SetFormattedTextById("txt_level", new TextPlaceholder("###", level));
    }

    private static void Show(SceneObject? part, bool isShown)
    {
        if (part != null)
            part.SetActive(isShown);
    }
}
