using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The buttons around the map: which are shown on the road, and which on the map of a tournament.</summary>
public partial class EpisodeScreenManager
{
    public SceneObject? NextButtonPress, PreviousButtonPress;
    public SceneObject? btn_5LevelTournament, btn_10LevelTournament;

    /// <summary>Only for the maps of tournaments.</summary>
    public SceneObject? EventButtons;

    public SceneObject? btn_TrophyTournament, btn_CommonSale, btnSingleDaySale;

    // The screen has them: it wakes first.
    public SceneObject? btnStarTournament => EpisodeScreen.instance == null ? null : EpisodeScreen.instance.btn_startournament;

    public SceneObject? btnBlastTournament => EpisodeScreen.instance == null ? null : EpisodeScreen.instance.btn_tournament;

    public SceneObject? btnCandyTournament => EpisodeScreen.instance == null ? null : EpisodeScreen.instance.btn_CandyTournament;

    public TextView? txtLevelNo;

    /// <summary>The crown that flies to the button of its tournament.</summary>
    public TrophyLevelBtnAnim? TrophyBtnAnim;

    public void SetTitleText()
    {
        if (txtLevelNo != null)
            txtLevelNo.setFormattedTextWithID("txt_level", new TextFormation("###", Math.Max(UserProfile.LastUnlokedLevel, 1).ToString(CultureInfo.InvariantCulture)));
    }

    // ---- Which are shown ----

    private void PrepareEventButtons()
    {
        LevelTournamentManager.NoteTold();
        Show(EventButtons, true);
        foreach (var button in ButtonsToManage) Show(button, false);
        Show(EpisodeScreen.instance!.SpotAdContainer, false);
        Show(EpisodeScreen.instance!.rateusbtnwsa, false);
        Show(btnSingleDaySale, false);
        BannerAdController.UnloadBannerAd();
    }

    private void PrepareRoadButtons()
    {
        Show(EventButtons, false);
        BannerAdController.LoadBannerAd();
        EpisodeScreen.instance!.CheckForSpotAds();
        CallLater(nameof(SetStatusForSaleButton), 1);
        foreach (var button in ButtonsToManage)
            if (button != null) SetRoadButton(button);
    }

    /// <summary>The pictures of our other games may come while the player looks at the road.</summary>
    private void ShowGamesButton()
    {
        if (EpisodeScreen.instance == null || EpisodeScreen.instance.SpotAdContainer is not { } holder || holder == null) return;
        if (holder.ActiveSelf && holder.Find("MoregamesContainerMain") is { } button) SetRoadButton(button);
    }

    private void SetRoadButton(SceneObject button)
    {
        var offers = OfferController.Instance;
        switch (button.Name)
        {
            case "btn-saveProgress" or "sale-container":
                button.SetActive(false);
                break;
            case "ThemeSale-container":
                button.SetActive(false);
                InAppoffersManager.Instance.IsOfferActive();
                break;
            case "btn-eventExit":
                button.SetActive(EpisodeData._isSpecialEpisode);
                break;
            case "offer-container":
                button.SetActive(offers.isOfferCountDownStarted || offers.isOfferAvailable);
                break;
            case "CommonSale-container":
                EpisodeScreen.instance!.CheckingForCommonSale();
                break;
            case "btn-inbox":
                button.SetActive(Constants.isFacebookAvaiable);
                break;
            case "btn-removeAds":
                button.SetActive(!AdRemoval.IsOwned);
                break;
            case "MoregamesContainerMain":
                button.SetActive(SpotAdController.Instance.IsSpotAdAvailable);
                break;
            default:
                button.SetActive(true);
                break;
        }
    }

    public void CheckRunningTournamentButtons()
    {
        if (Object.ActiveInTree) StartRoutine(CheckRunningTournamentButtonsCoroutine());
    }

    private IEnumerator<Wait> CheckRunningTournamentButtonsCoroutine()
    {
        while (!EpisodeScreen.IsLoaded) yield return Wait.Frame;
        isEventLevel = IsEvent;
        Show(EventButtons, isEventLevel);
        ShowEventButtons();
        // The crown of a row that has grown has come to the button by now. A lost one stays until the map has told so.
        EpisodeScreen.instance!.SetTrophyOnPlayButton(Trophies.GetTrophyStatus() > 0);
    }

    /// <summary>
    /// Each event's button, as long as the event is on. Events call it when they begin and end; those of the leagues change with each stage,
    /// and show themselves.
    /// </summary>
    internal void ShowEventButtons()
    {
        Show(btnCandyTournament, Candy.isTournamentStarted);
        Show(btn_TrophyTournament, TrophyTournamentManager.IsOn);
        checkLevelTournamentStatus();
    }

    public void SetStatusForSaleButton()
    {
        if (Object.ActiveInTree) StartRoutine(SetStatusForSaleButtonCoroutine());
    }

    private IEnumerator<Wait> SetStatusForSaleButtonCoroutine()
    {
        while (!EpisodeScreen.IsLoaded) yield return Wait.Frame;
        InAppoffersManager.Instance.IsOfferActive();
        Object.ShowPart("SafeArea/sale-container", false);
    }

    public void EnableNavigationbutton()
    {
        InputController.instance.DisableInputForDelay(1);
        Show(NextButtonPress, EpisodeData._currentEpisodeNumber != UserProfile.instance.InGameEpisodes + 1);
        Show(PreviousButtonPress, EpisodeData._currentEpisodeNumber != 1);
    }

    // ---- What they do ----

    public void OnSingleDaySaleButtonPress() => SingleDaySaleController.Instance.ShowSingleDaySale("", false);

    public void AfterUnlockAnimation()
    {
        EpisodeData._unlockLevel = true;
        EpisodeData._unlockEpisode = false;
        RestartReturn();
    }

    // ---- Seasons, which are switched off ----

    public void callThemeEpisode()
    {
        var theme = UserProfile.CurrentTheme;
        if (UserProfile.ThemeAvailble && !theme.Contains("Easter")) ShowTheme(theme);
    }

    /// <summary>Shows the levels of a season in place of the road.</summary>
    public void ShowTheme(string theme)
    {
        EpisodeData._isSpecialEpisode = true;
        EpisodeData._currentEpisodeNumber = 1;
        UserProfile.instance.GetThemeLevelDetails(theme);
        UserProfile.SetTotalThemeLevels(theme.Contains("Valentine") ? 30 : 25);
        UserProfile.instance.GetThemeLevelDetails(theme);
        UserProfile.SetThemeLastUnlokedLevel(UserProfile.instance.GetThemeLastLevel(theme));
        RestartReturn();
    }
}
