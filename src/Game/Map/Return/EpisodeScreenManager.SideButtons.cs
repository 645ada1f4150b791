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
    public SceneObject? btnStarTournament, btnBlastTournament, btnCandyTournament;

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

    private void ShowTrophyButton()
    {
        var isShown = IsTrophyTournamentActive && Trophy_Timer.Instance.TrophyTime > 0;
        Show(btn_TrophyTournament, isShown);
        EpisodeScreen.instance!.SetTrophyOnPlayButton(false);
    }

    public void CheckRunningTournamentButtons()
    {
        if (Object.ActiveInTree) StartRoutine(CheckRunningTournamentButtonsCoroutine());
    }

    private IEnumerator<Wait> CheckRunningTournamentButtonsCoroutine()
    {
        while (!EpisodeScreen.IsLoaded) yield return Wait.Frame;
        isEventLevel = IsEvent;
        ShowTrophyButton();
        Show(EventButtons, isEventLevel);
        Show(btnCandyTournament, Candy.isTournamentStarted);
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

    public void checkLevelTournamentStatus()
    {
        // On its own map it would lead nowhere.
        var isRunning = !isEventLevel && ActiveTournaments.Count > 0 && LevelTournamentTimer.Instance.RemainingTime > 0;
        var isFive = isRunning && ActiveTournaments.Contains(TournamentTypes.Level_5);
        ShowLevelTournamentButtons(isFive, isRunning && !isFive && ActiveTournaments.Contains(TournamentTypes.Level_10));
    }

    private void ShowLevelTournamentButtons(bool five, bool ten)
    {
        Show(btn_5LevelTournament, five);
        Show(btn_10LevelTournament, ten);
        if ((five ? btn_5LevelTournament : ten ? btn_10LevelTournament : null) is not { } shown) return;
        var waits = LevelTournamentTimer_Repeat.Instance.RemainingTime_Repeat > 0;
        shown.ShowPart("img-bg/img-enable", !waits);
        shown.ShowPart("img-bg/tournament_rays", !waits);
        shown.ShowPart("img-bg/img-disable", waits);
    }

    /// <summary>The running tournament that counts in the leagues has begun and has time left.</summary>
    public bool ShouldDisplayLeagueIcon() => Running switch
    {
        LeaderBoardTournaments.Blast => Blasts.isTournamentStarted && TournamentTimerController.Instance.TournamentRemainingTime > 0,
        LeaderBoardTournaments.Star => Stars.isTournamentStarted && StarTournamentTimerController.Instance.TournamentRemainingTime > 0,
        _ => false,
    };

    public void EnableNavigationbutton()
    {
        InputController.instance.DisableInputForDelay(1);
        Show(NextButtonPress, EpisodeData._currentEpisodeNumber != UserProfile.instance.InGameEpisodes + 1);
        Show(PreviousButtonPress, EpisodeData._currentEpisodeNumber != 1);
    }

    // ---- What they do ----

    /// <summary>The tournament's levels again, or the offer to play them once more while they rest.</summary>
    public void SpawnRematchUIScreen()
    {
        if (LevelTournamentTimer_Repeat.Instance.RemainingTime_Repeat > 1)
        {
            StackManager.instance.SpawnUIScreen(
                ActiveTournaments.Contains(TournamentTypes.Level_5) ? "LevelTournament_5_Rematch" : "LevelTournament_10_Rematch", false);
            return;
        }

        LevelTournamentManager.Instance.StartLevelTournament_Repeat();
        if (TournamentManager.Instance.isLevelTournamentRunning()) EpisodeScreen.EnterLevelTournament();
    }

    public void OnSingleDaySaleButtonPress() => SingleDaySaleController.Instance.ShowSingleDaySale("", false);

    public void AfterUnlockAnimation()
    {
        EpisodeData._unlockLevel = true;
        EpisodeData._unlockEpisode = false;
        StateAgain();
    }

    /// <summary>A star has arrived: its button gives a jump.</summary>
    public void StarButtonAnimation()
    {
        const float larger = 1.25f, time = 0.25f;
        if (btnStarTournament == null) return;
        var button = btnStarTournament;
        button.DoScale(button.LocalScale * larger, time).SetEase(Ease.InElastic).OnComplete(() => button.DoScale(1, time).SetEase(Ease.OutBounce));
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
        StateAgain();
    }
}
