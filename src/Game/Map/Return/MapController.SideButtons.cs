using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides which of the buttons around the map are shown: on the road those of sales, friends and events, and few on
/// the map of a tournament.
/// </summary>
public partial class MapController
{
    public SceneObject? NextButton,
        PreviousButton;
    public SceneObject? FiveLevelButton,
        TenLevelButton;

    /// <summary>Side buttons that the road has and tournaments do not.</summary>
    public List<SceneObject> RoadButtons = [];

    /// <summary>Holds the buttons that only the maps of tournaments have.</summary>
    public SceneObject? EventButtons;

    public SceneObject? TrophyTournamentButton,
        CommonSaleButton,
        SingleDaySaleButton;

    // These three belong to the screen, which wakes before the map.
    public SceneObject? StarTournamentButton =>
        MapScreen.Instance == null ? null : MapScreen.Instance.StarTournamentButton;

    public SceneObject? BlastTournamentButton =>
        MapScreen.Instance == null ? null : MapScreen.Instance.BlastTournamentButton;

    public SceneObject? GhostTournamentButton =>
        MapScreen.Instance == null ? null : MapScreen.Instance.GhostTournamentButton;

    /// <summary>Names the newest level. The map of this edition has no such text.</summary>
    public TextView? LevelNumberText;

    /// <summary>The crown that flies to the button of its tournament.</summary>
    public PlayButtonCrown? FlyingCrown;

    public void ShowLevelNumber()
    {
        if (LevelNumberText == null)
            return;
        var level = Math.Max(UserProfile.LastUnlockedLevel, 1).ToString(CultureInfo.InvariantCulture);
        LevelNumberText.SetFormattedTextById("txt_level", new TextPlaceholder("###", level));
    }

    // ---- Which are shown ----

    private void ShowSideButtons()
    {
        CallLater(nameof(ShowTournamentButtons), 1);
        if (!ShowsTournament)
        {
            ShowRoadButtons();
            return;
        }

        // Whoever is in the tournament needs no window that announces it.
        LevelTournamentManager.NoteTold();
        ShowOnlyTournamentButtons();
    }

    private void ShowOnlyTournamentButtons()
    {
        Show(EventButtons, true);
        foreach (var button in RoadButtons)
            Show(button, false);
        Show(MapScreen.Instance!.OtherGamesContainer, false);
        Show(MapScreen.Instance!.RateButton, false);
        Show(SingleDaySaleButton, false);
        BannerAdController.HideBanner();
    }

    private void ShowRoadButtons()
    {
        Show(EventButtons, false);
        BannerAdController.ShowBanner();
        MapScreen.Instance!.ShowOtherGames();
        CallLater(nameof(UpdateOneTimeOffer), 1);
        foreach (var button in RoadButtons)
            if (button != null)
                UpdateRoadButton(button);
    }

    /// <summary>Shows the button of our other games as soon as their pictures have come.</summary>
    private void ShowGamesButton()
    {
        var container = MapScreen.Instance == null ? null : MapScreen.Instance.OtherGamesContainer;
        if (container == null || !container.ActiveSelf)
            return;
        if (container.Find("MoregamesContainerMain") is { } button)
            UpdateRoadButton(button);
    }

    private void UpdateRoadButton(SceneObject button)
    {
        // The sale looks at its own dates.
        if (button.Name == "CommonSale-container")
            MapScreen.Instance!.UpdateCommonSale();
        else
            button.SetActive(IsRoadButtonShown(button.Name));
    }

    /// <param name="name">As in content/templates/UIScreeens/EpisodeScreen.tpl.</param>
    private bool IsRoadButtonShown(string name) =>
        name switch
        {
            "btn-saveProgress" or "sale-container" or "ThemeSale-container" => false,
            "btn-eventExit" => State.IsSeason,
            "offer-container" => OfferController.Instance.HasOffer,
            "btn-inbox" => Constants.IsFacebookAvailable,
            "btn-removeAds" => !AdRemoval.IsOwned,
            "MoregamesContainerMain" => OtherGamesController.Instance.HasAllPictures,
            _ => true,
        };

    /// <summary>
    /// Looks again whether the player is in a tournament, and shows the buttons that belong there or on the road.
    /// </summary>
    public void ShowTournamentButtons()
    {
        if (Object.ActiveInTree)
            StartRoutine(ShowTournamentButtonsWhenLoaded());
    }

    private IEnumerator<Wait> ShowTournamentButtonsWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        ShowsTournament = IsPlayerInTournament;
        Show(EventButtons, ShowsTournament);
        ShowEventButtons();
        // A crown that has grown has come to the button by now. One that is lost stays until the map has told the
        // player.
        MapScreen.Instance!.ShowCrownOnPlayButton(countsNewWins: Trophies.GetWins() > 0);
    }

    /// <summary>
    /// Shows the buttons of all events that are on. Events call this when they begin and end. Buttons of the leagues
    /// follow their stages by themselves.
    /// </summary>
    internal void ShowEventButtons()
    {
        Show(GhostTournamentButton, Ghosts.IsRunning);
        Show(TrophyTournamentButton, TrophyTournamentManager.CanWinCrowns);
        UpdateLevelTournamentButtons();
    }

    /// <summary>
    /// Lets the one-time offer wait for its moment, and keeps its button hidden, which this edition does not use.
    /// </summary>
    public void UpdateOneTimeOffer()
    {
        if (Object.ActiveInTree)
            StartRoutine(UpdateOneTimeOfferWhenLoaded());
    }

    private IEnumerator<Wait> UpdateOneTimeOfferWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        StartOneTimeOfferManager();
        Object.ShowPart("SafeArea/sale-container", false);
    }

    /// <summary>
    /// The manager is made when somebody first asks for it. From then on it counts the player's sessions, until the
    /// offer is due.
    /// </summary>
    private static void StartOneTimeOfferManager() => _ = OneTimeOfferManager.Instance;

    /// <summary>Shows which way the player can turn the map from here.</summary>
    /// <param name="isBehindLastEpisode">The window that stands there is open: the only way is back.</param>
    public void ShowPagingButtons(bool isBehindLastEpisode)
    {
        InputController.Instance.DisableInputFor(1);
        Show(NextButton, !isBehindLastEpisode);
        Show(PreviousButton, isBehindLastEpisode || State.EpisodeNumber != 1);
    }
}
