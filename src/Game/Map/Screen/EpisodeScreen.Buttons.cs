using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The buttons around the map. Each answers a tap at once and does its work a moment later.</summary>
public partial class EpisodeScreen
{
    private const float PressPause = 0.5f, LongDelay = 0.4f, EventLeavePause = 1.5f, CloudTimeout = 3;

    /// <summary>The offer was opened by the player.</summary>
    public bool isOfferClicked;

    /// <summary>Read and cleared by the window of the tournament for wins in a row.</summary>
    public bool isTrophyBtnPressed;

    private static float ClickDelay => GameUIController.instance.OnButtonClickMethodInvokeDelay;

    /// <summary>Answers a tap and shuts the input for a moment.</summary>
    /// <returns>Whether the tap counts.</returns>
    private static bool Press(Button? button, GameUIController.ButtonTypes kind)
    {
        if (!InputController.canInput) return false;
        if (button == null) GameUIController.instance.PlayButtonTapSound(kind);
        else GameUIController.instance.OnButtonTap(button, kind, true);
        InputController.instance.DisableInputForDelay(PressPause);
        return true;
    }

    private bool Press(Button? button, GameUIController.ButtonTypes kind, string step, float? delay = null)
    {
        if (!Press(button, kind)) return false;
        CallLater(step, delay ?? ClickDelay);
        return true;
    }

    /// <summary>Unless another window has opened by itself since the tap: that one stays alone.</summary>
    private static void Open(string window, float loadTime = 0)
    {
        if (EpisodeScreenManager.IsMapOnTop) Stack.SpawnUIScreen(window, doRequireLoading: false, loadTime);
    }

    // ---- The header ----

    public void OnSettingsButtonPressed() => Press(null, GameUIController.ButtonTypes.blue_button_type_1, nameof(OnSettingsButton));

    public void OnSettingsButton() => Open("SettingsScreen");

    public void OnLifeButtonPressed(Button button)
    {
        var isOffered = button.Object.Parent is { } panel && panel.Find("Image-add") is { ActiveInTree: true };
        Press(button, isOffered ? GameUIController.ButtonTypes.Circlebutton_green : GameUIController.ButtonTypes.Red_button_type_1, nameof(OnLifeButton));
    }

    public void OnLifeButton() => OpenLifeScreen(false);

    public void OnCoinsButtonPressed(Button button) => Press(button, GameUIController.ButtonTypes.Circlebutton_green, nameof(OpenCoinsShop));

    public void OpenCoinsShop()
    {
        if (IsOnTop) Stack.OpenShopScreen(ScreenNames.EpisodeScreen);
    }

    // ---- Windows that wait for the cloud ----

    public void OnMegabonusButtonPressed(Button button)
    {
        if (Press(button, GameUIController.ButtonTypes.Circlebutton_orange, nameof(OpenMegabonusClicked)) && IsOnTop) WaitForCloud();
    }

    /// <summary>After the last bonus there are only cards: one that waits is shown at once.</summary>
    public void OpenMegabonusClicked()
    {
        var bonus = MegaBonusManager.Instance;
        bonus.CheckForMegaBonus();
        OpenAfterCloud(bonus is { ShowDailyBonus: true, ShowMegaBonus: false } && bonus.TimeDiffernce() <= 0 ? "DailyRewards" : "MegaBonus");
    }

    public void OnMapListButtonPressed(Button button)
    {
        if (Press(button, GameUIController.ButtonTypes.purple_button, nameof(ShowMapList))) WaitForCloud();
    }

    public void ShowMapList() => OpenAfterCloud("MapProgress");

    private static void WaitForCloud() => DataBaseManager.instance.EnableCommonSync(nameof(EpisodeScreen), true, CloudTimeout);

    /// <summary>Nobody else hides the view that waits for the cloud: it would shut the input for good.</summary>
    private void OpenAfterCloud(string window)
    {
        Open(window);
        DataBaseManager.instance.DisableCommonSync(nameof(EpisodeScreen), true);
        InputController.instance.DisableInputForDelay(PressPause);
    }

    // ---- Sales and offers ----

    public void OnSaleButtonPressed(Button button) => Press(button, GameUIController.ButtonTypes.Circlebutton_orange, nameof(OnSale));

    /// <summary>It may have ended since the tap.</summary>
    public void OnSale()
    {
        if (InAppoffersManager.Instance.IsOfferActive() > 0) Open("SuperSaleShopScreen");
    }

    public void OnCommonSaleButtonPressed(Button button) => Press(button, GameUIController.ButtonTypes.Circlebutton_orange, nameof(OnCommonSale));

    public void OnCommonSale()
    {
        if (CommonSale_Timer.Instance.saleTime > 0) Open("CommonSaleShopScreen");
    }

    public void OnOfferButtonPressed(Button button)
    {
        if (Press(button, GameUIController.ButtonTypes.Circlebutton_orange, nameof(OnOfferClick))) isOfferClicked = true;
    }

    public void OnThemeSaleButtonPressed(Button button)
    {
        if (!Press(button, GameUIController.ButtonTypes.None)) return;
        if (ThemeSale.HasMore) CallLater(nameof(OnThemeSale), ClickDelay);
        else button.Object.SetActive(false);
    }

    public void OnThemeSale() => Open("ThemeSale_paying_nonpaying");

    public void OnRemoveAdsButtonPressed(Button button)
    {
        if (!Press(button, GameUIController.ButtonTypes.green_button_type_2)) return;
        InputController.instance.DisableInput();
        StartRoutine(nameof(OnRemoveAdsButton));
    }

    public IEnumerator<Wait> OnRemoveAdsButton()
    {
        try
        {
            yield return Wait.Seconds(LongDelay);
        }
        finally
        {
            // Whether the window will open or not.
            if (InputController.HasInstance) InputController.instance.EnableInput();
        }

        Open("RemoveAdsInfoPopup");
    }

    // ---- Friends ----

    public void OnConnectButtonPressed() => Press(null, GameUIController.ButtonTypes.blue_button_type_1, nameof(connectButtonTap), LongDelay);

    public void connectButtonTap()
    {
        if (!Internet.IsReachable) OpenConnection(0.5f);
        else if (!FacebookManager.instance.isUserLoggedIn()) OpenConnection(1);
    }

    public void OnInboxButtonPressed(Button button) => Press(button, GameUIController.ButtonTypes.purple_button, nameof(OpenFacebookOInbox));

    public void OpenFacebookOInbox()
    {
        if (!Internet.IsReachable) OpenConnection(0.5f);
        else Open(FacebookManager.instance.isUserLoggedIn() ? "Facebook-Inbox" : "FacebookLogin_Message");
    }

    private static void OpenConnection(float loadTime) => Open("Facebook-Connection", loadTime);

    public void OnSaveProgressButtonClicked() => Press(null, GameUIController.ButtonTypes.blue_button_type_1, nameof(OnSaveProgressButton), LongDelay);

    public void OnSaveProgressButton() => Open("SaveYourProgress");

    // ---- The maker's games ----

    public void OnRateUsButtonPressed() => Press(null, GameUIController.ButtonTypes.blue_button_type_1, nameof(OnRateUsButton));

    public void OnRateUsButton()
    {
        if (!HasInternet()) return;
        UserProfile.instance.OpenApplicationReviewPage();
        RateUs_Manage.IsRated = true;
        Show(rateusbtnwsa, false);
    }

    /// <summary>Asks those who have come back at least once and have not answered yet.</summary>
    public void setRateUsBtn() => Show(rateusbtnwsa, !IsEvent && Settings.GetInt(SessionManager.CountKey) >= 1 && !RateUs_Manage.IsRated);

    public void OnSpotAdPressed() => Press(null, GameUIController.ButtonTypes.blue_button_type_1, nameof(SpotAdClick));

    public void SpotAdClick() => Open(SpotAdController.instance.CatalogueName);

    /// <summary>Tells the player if not.</summary>
    private static bool HasInternet()
    {
        if (!Internet.IsReachable) Stack.ShowMessage("txt_error", "msg_internet", true);
        return Internet.IsReachable;
    }

    // ---- Events ----

    /// <summary>Themes with levels of their own don't come any more.</summary>
    public void OnEventButtonPressed(Button button) => Press(button, GameUIController.ButtonTypes.None);

    public void OnEventExitButtonPressed(Button button)
    {
        if (Press(button, GameUIController.ButtonTypes.purple_button, nameof(OnEventExitButtonClicked))) button.Object.ShowPart("arrow-img", false);
    }

    public void OnEventExitButtonClicked()
    {
        InputController.instance.DisableInputForDelay(EventLeavePause);
        Map!.EpisodeData._currentEpisodeNumber = 0;
        Stack.OnBackButtonPressed(true);
    }

    /// <summary>Whoever has looked needs no reminder on the button.</summary>
    private static void ForgetBadge(Button button, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys) Settings.SetInt(key, 1);
        if (button.Object.Get<ManageBadges>() is { } badge) badge.DisableBadge();
    }
}
