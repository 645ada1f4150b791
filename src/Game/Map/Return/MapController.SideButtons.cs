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

    public TextView? LevelNumberText;

    /// <summary>The crown that flies to the button of its tournament.</summary>
    public PlayButtonCrown? FlyingCrown;

    public void ShowLevelNumber()
    {
        if (LevelNumberText != null)
            LevelNumberText.SetFormattedTextById(
                "txt_level",
                new TextPlaceholder(
                    "###",
                    Math.Max(UserProfile.LastUnlockedLevel, 1).ToString(CultureInfo.InvariantCulture)
                )
            );
    }

    // ---- Which are shown ----

    private void PrepareEventButtons()
    {
        LevelTournamentManager.NoteTold();
        Show(EventButtons, true);
        foreach (var button in RoadButtons)
            Show(button, false);
        Show(MapScreen.Instance!.OtherGamesContainer, false);
        Show(MapScreen.Instance!.RateButton, false);
        Show(SingleDaySaleButton, false);
        BannerAdController.HideBanner();
    }

    private void PrepareRoadButtons()
    {
        Show(EventButtons, false);
        BannerAdController.ShowBanner();
        MapScreen.Instance!.ShowOtherGames();
        CallLater(nameof(UpdateSaleButton), 1);
        foreach (var button in RoadButtons)
            if (button != null)
                SetRoadButton(button);
    }

    /// <summary>Shows the button of our other games as soon as their pictures have come.</summary>
    private void ShowGamesButton()
    {
        if (MapScreen.Instance == null || MapScreen.Instance.OtherGamesContainer is not { } holder || holder == null)
            return;
        if (holder.ActiveSelf && holder.Find("MoregamesContainerMain") is { } button)
            SetRoadButton(button);
    }

    /// <summary>Shows or hides a button by its name in content/templates/UIScreeens/EpisodeScreen.tpl.</summary>
    private void SetRoadButton(SceneObject button)
    {
        var offers = OfferController.Instance;
        switch (button.Name)
        {
            case "btn-saveProgress" or "sale-container" or "ThemeSale-container":
                button.SetActive(false);
                break;
            case "btn-eventExit":
                button.SetActive(State.IsTheme);
                break;
            case "offer-container":
                button.SetActive(offers.IsOfferAnnounced || offers.IsOfferAvailable);
                break;
            case "CommonSale-container":
                MapScreen.Instance!.UpdateCommonSale();
                break;
            case "btn-inbox":
                button.SetActive(Constants.IsFacebookAvailable);
                break;
            case "btn-removeAds":
                button.SetActive(!AdRemoval.IsOwned);
                break;
            case "MoregamesContainerMain":
                button.SetActive(OtherGamesController.Instance.HasAllPictures);
                break;
            default:
                button.SetActive(true);
                break;
        }
    }

    public void ShowTournamentButtons()
    {
        if (Object.ActiveInTree)
            StartRoutine(ShowTournamentButtonsWhenLoaded());
    }

    private IEnumerator<Wait> ShowTournamentButtonsWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        ShowsTournament = IsTournament;
        Show(EventButtons, ShowsTournament);
        ShowEventButtons();
        // A crown that has grown has come to the button by now. One that is lost stays until the map has told the
        // player.
        MapScreen.Instance!.ShowCrownOnPlayButton(Trophies.GetWins() > 0);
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

    /// <summary>Keeps the button of the one-time offer hidden.</summary>
    public void UpdateSaleButton()
    {
        if (Object.ActiveInTree)
            StartRoutine(UpdateSaleButtonWhenLoaded());
    }

    private IEnumerator<Wait> UpdateSaleButtonWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        // Nobody else wakes this manager: asking for it makes it, and it begins to count sessions for its offer.
        _ = OneTimeOfferManager.Instance;
        Object.ShowPart("SafeArea/sale-container", false);
    }

    /// <summary>Shows which way the player can turn the map from here.</summary>
    /// <param name="isBehindLastEpisode">The window that stands there is open: the only way is back.</param>
    public void ShowPagingButtons(bool isBehindLastEpisode)
    {
        InputController.Instance.DisableInputFor(1);
        Show(NextButton, !isBehindLastEpisode);
        Show(PreviousButton, isBehindLastEpisode || State.EpisodeNumber != 1);
    }

    // ---- What they do ----

    public void OnSingleDaySaleButtonPress() => SingleDaySaleController.Instance.ShowSale();

    /// <summary>The window that celebrates a new episode has closed: the pin walks to its first level.</summary>
    public void AfterUnlockAnimation()
    {
        State.UnlockLevel();
        RestartReturn();
    }

    // ---- Seasons, which are switched off ----

    public void ShowCurrentTheme()
    {
        var theme = UserProfile.CurrentSeason;
        if (UserProfile.AreSeasonsOn && !theme.Contains("Easter"))
            ShowTheme(theme);
    }

    /// <summary>Shows the levels of a season in place of the road.</summary>
    public void ShowTheme(string theme)
    {
        State.ShowTheme();
        UserProfile.Instance.BeginSeason(theme);
        RestartReturn();
    }
}
