using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons around the map. Each answers a tap at once (OnSettingsButtonPressed), and does its work a moment later
/// (OpenSettings).
/// </summary>
public partial class MapScreen
{
    /// <summary>Seconds for which the input is shut after a tap, and after the way out of an event.</summary>
    private const float PressPause = 0.5f,
        EventLeavePause = 1.5f;

    /// <summary>Seconds from a tap to its effect for some buttons; the others take <see cref="ClickDelay"/>.</summary>
    private const float LongDelay = 0.4f;

    /// <summary>Seconds after which a window opens without an answer of the cloud.</summary>
    private const float CloudTimeout = 3;

    private static float ClickDelay => GameUIController.TapDelay;

    /// <summary>Answers a tap and shuts the input for a moment.</summary>
    /// <returns>Whether the tap counts.</returns>
    private static bool Press(Button? button)
    {
        if (!InputController.IsInputEnabled)
            return false;
        if (button == null)
            GameUIController.Instance.PlayTapSound();
        else
            GameUIController.Instance.OnButtonTap(button);
        InputController.Instance.DisableInputFor(PressPause);
        return true;
    }

    /// <param name="step">Name of the method that does the button's work.</param>
    /// <param name="delay">Seconds until then; null for the usual ones.</param>
    private bool Press(Button? button, string step, float? delay = null)
    {
        if (!Press(button))
            return false;
        CallLater(step, delay ?? ClickDelay);
        return true;
    }

    /// <summary>Opens a window, unless another one has opened by itself since the tap.</summary>
    private static void Open(string window, float loadTime = 0)
    {
        if (MapController.IsMapOnTop)
            Stack.OpenScreen(window, requiresLoading: false, loadTime);
    }

    // ---- The header ----

    public void OnSettingsButtonPressed() => Press(null, nameof(OpenSettings));

    public void OpenSettings() => Open("SettingsScreen");

    public void OnLifeButtonPressed(Button button) => Press(button, nameof(OpenLives));

    public void OpenLives() => OpenLifeScreen(openBoostScreen: false);

    public void OnCoinsButtonPressed(Button button) => Press(button, nameof(OpenCoinsShop));

    public void OpenCoinsShop()
    {
        if (IsOnTop)
            ShopScreen.Open(ScreenNames.Map);
    }

    // ---- Windows that wait for the cloud ----

    public void OnMegaBonusButtonPressed(Button button)
    {
        if (Press(button, nameof(OpenMegaBonus)) && IsOnTop)
            WaitForCloud();
    }

    /// <summary>
    /// Opens the calendar of bonuses. After its last one only the card of the day is left: if it waits, it is shown at
    /// once.
    /// </summary>
    public void OpenMegaBonus()
    {
        var bonus = MegaBonusManager.Instance;
        bonus.AnnounceDueCard();
        var isOnlyCardLeft =
            bonus is { IsDailyCardWaiting: true, IsMegaBonusWaiting: false } && bonus.SecondsToNextBonus() <= 0;
        OpenAfterCloud(isOnlyCardLeft ? "DailyRewards" : "MegaBonus");
    }

    public void OnMapListButtonPressed(Button button)
    {
        if (Press(button, nameof(ShowMapList)))
            WaitForCloud();
    }

    public void ShowMapList() => OpenAfterCloud("MapProgress");

    private static void WaitForCloud() => CloudGateway.Instance.BeginWait("EpisodeScreen", true, CloudTimeout);

    /// <summary>
    /// Opens a window and ends <see cref="WaitForCloud"/>, which would shut the input for good otherwise.
    /// </summary>
    private void OpenAfterCloud(string window)
    {
        Open(window);
        CloudGateway.Instance.EndWait("EpisodeScreen", true);
        InputController.Instance.DisableInputFor(PressPause);
    }

    // ---- The shop ----

    public void OnOfferButtonPressed(Button button) => Press(button, nameof(OnOfferClick));

    public void OnRemoveAdsButtonPressed(Button button)
    {
        if (!Press(button))
            return;
        InputController.Instance.DisableInput();
        StartRoutine(nameof(OpenAdRemoval));
    }

    public IEnumerator<Wait> OpenAdRemoval()
    {
        try
        {
            yield return Wait.Seconds(LongDelay);
        }
        finally
        {
            // Whether the window will open or not.
            if (InputController.HasInstance)
                InputController.Instance.EnableInput();
        }

        Open("RemoveAdsInfoPopup");
    }

    // ---- Friends ----

    public void OnConnectButtonPressed() => Press(null, nameof(OpenLogin), LongDelay);

    public void OpenLogin()
    {
        if (!Internet.IsReachable)
            OpenConnection(0.5f);
        else if (!FacebookManager.Instance.IsLoggedIn())
            OpenConnection(1);
    }

    public void OnInboxButtonPressed(Button button) => Press(button, nameof(OpenFacebookInbox));

    public void OpenFacebookInbox()
    {
        if (!Internet.IsReachable)
            OpenConnection(0.5f);
        else
            Open(FacebookManager.Instance.IsLoggedIn() ? "Facebook-Inbox" : "FacebookLogin_Message");
    }

    private static void OpenConnection(float loadTime) => Open("Facebook-Connection", loadTime);

    public void OnSaveProgressButtonClicked() => Press(null, nameof(OpenSaveProgress), LongDelay);

    public void OpenSaveProgress() => Open("SaveYourProgress");

    // ---- The maker's games ----

    public void OnRateUsButtonPressed() => Press(null, nameof(OpenRatingPage));

    public void OpenRatingPage()
    {
        if (!RequireInternet())
            return;
        PlayerFeedback.AskForRating();
        RatingManager.NoteRated();
        Show(RateButton, false);
    }

    /// <summary>Asks those who have come back at least once and have not answered yet.</summary>
    public void ShowRateButton() =>
        Show(RateButton, !IsEvent && Settings.GetInt(SessionManager.CountKey) >= 1 && !RatingManager.IsRated);

    public void OnOtherGamesPressed() => Press(null, nameof(OpenOtherGames));

    public void OpenOtherGames() => Open(OtherGamesController.Instance.CatalogueName);

    /// <summary>Tells the player if the internet cannot be reached.</summary>
    /// <returns>Whether it can.</returns>
    private static bool RequireInternet()
    {
        if (!Internet.IsReachable)
            Stack.ShowMessage("txt_error", "msg_internet", true);
        return Internet.IsReachable;
    }

    // ---- Events ----

    /// <summary>Themes with levels of their own don't come any more.</summary>
    public void OnEventButtonPressed(Button button) => Press(button);

    public void OnEventExitButtonPressed(Button button)
    {
        if (Press(button, nameof(ReturnToRoad)))
            button.Object.ShowPart("arrow-img", false);
    }

    public void ReturnToRoad()
    {
        InputController.Instance.DisableInputFor(EventLeavePause);
        Map!.State.ShowNewestEpisode();
        Stack.GoBack();
    }

    /// <summary>Hides the red mark of news on a button, once the player has tapped it.</summary>
    /// <param name="keys">Settings keys that say so, each set to 1.</param>
    private static void ForgetBadge(Button button, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            Settings.SetInt(key, 1);
        if (button.Object.Get<NewsBadge>() is { } badge)
            badge.HideBadge();
    }
}
