/*
 * Keeps the episode screen in step with offers, sales, purchases, Facebook and the language.
 * EnableCoroutine calls Listen(true) once the game is loaded, and OnDisable calls Listen(false),
 * so the handlers for offers and tournaments last while the screen is enabled; those for Facebook
 * and the screen stack stay until OnDestroy. The offer handlers read the phase from
 * OfferController whenever they run and keep no copy of it. The window of an offer is handed to
 * EpisodeScreenManager, through its popup list or DisplayOfferPopup.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the screen does when something happens elsewhere while it is shown.</summary>
public partial class EpisodeScreen
{
    private const float ConnectDelay = 0.2f;
    /// <summary>
    /// The limit itself still counts as little: at a count of 5 the sale is offered, at 6 it is
    /// hidden.
    /// </summary>
    private const int MostSales = 5;

    /// <summary>The offer's button; its text names the offer.</summary>
    public SceneObject? OfferContainer;

    public SceneObject? btnFacebookConnect, BtnSettings, BtnCoin;

    /// <summary>
    /// Keeps Listen from attaching twice. OnEnable and AfterInit both lead to Listen(true), and a
    /// handler added twice to an event would run twice.
    /// </summary>
    private bool isListening;

    private void Listen(bool listens)
    {
        // CallOnEnable adds this handler apart from Listen, even before the game is loaded. It
        // must go before the early return, as isListening may still be false when the screen is
        // disabled.
        if (!listens) GDPRController.onGDPRCompleted -= onGDPRCompletedEvent;
        if (isListening == listens) return;
        isListening = listens;
        if (listens)
        {
            // An offer may have ended while the screen was disabled and heard nothing, so stale
            // entries leave the queue before the events are followed again.
            ForgetOldOffers();
            OfferController.OnOfferCountDownCompleted += OfferController_OnOfferCountDownCompleted;
            OfferController.OnOfferCompleted += OfferController_OnOfferCountDownCompleted;
            OfferController.OnOfferCountDownStarted += OfferController_OnOfferCountDownStarted;
            OfferController.OnOfferStarted += OfferController_OnOfferStarted;
            InAppoffersManager.InAppOfferStatus += inappOfferStatus;
            LocaleManager.OnLocaleChangedEvent += onLocalchange;
            TournamentController.OnTournamentDataFetched += TournamentController_OnTournamentDataFetched;
            StarTournamentController.OnTournamentDataFetched += StarTournamentController_OnTournamentDataFetched;
            CandyTournamentController.OnTournamentDataFetched += CandyTournamentController_OnTournamentDataFetched;
            return;
        }

        // Must mirror the list above: these events are static, so a handler left behind would keep
        // the screen in memory and run while it is hidden.
        OfferController.OnOfferCountDownCompleted -= OfferController_OnOfferCountDownCompleted;
        OfferController.OnOfferCompleted -= OfferController_OnOfferCountDownCompleted;
        OfferController.OnOfferCountDownStarted -= OfferController_OnOfferCountDownStarted;
        OfferController.OnOfferStarted -= OfferController_OnOfferStarted;
        InAppoffersManager.InAppOfferStatus -= inappOfferStatus;
        LocaleManager.OnLocaleChangedEvent -= onLocalchange;
        TournamentController.OnTournamentDataFetched -= TournamentController_OnTournamentDataFetched;
        StarTournamentController.OnTournamentDataFetched -= StarTournamentController_OnTournamentDataFetched;
        CandyTournamentController.OnTournamentDataFetched -= CandyTournamentController_OnTournamentDataFetched;
    }

    protected override void OnDestroy()
    {
        // Set only in EnableCoroutine after loading; without it there is nothing to detach.
        if (!isEventReg) return;
        StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatusUpdated;
        FacebookManager.OnInitCompleted -= OnInitCompleted;
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        FacebookManager.OnLogoutCompleted -= OnLoginCompleted;
    }

    public void OnScreenStatusUpdated(bool isSpawned, string screenName)
    {
        // The arguments do not matter: whichever window came or went, the newest level is read
        // again if this screen is now on top.
        if (!IsEvent && IsOnTop) SetTitleText();
    }

    // ---- Purchases ----

    public void OnPurchaseCompletedEvent(string ProductId, bool didSucceded)
    {
        // Comes before the check of the result, so that the player can tap again after a failure
        // as well as after a success.
        InputController.instance.EnableInput();
        if (!didSucceded && IsOnTop) Stack.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
    }

    // ---- Offers ----

    public void OfferController_OnOfferCountDownStarted()
    {
        if (OfferContainer == null) return;
        SetAndEnableOfferButton();
        TellOffer();
    }

    public void OfferController_OnOfferStarted()
    {
        // Needs no check for the button: SetAndEnableOfferButton returns without one, and the
        // window is still told of.
        SetAndEnableOfferButton();
        TellOffer();
    }

    /// <summary>Its window opens by itself; also when a phase began while a level was played.</summary>
    public void TellOffer()
    {
        if (OfferController.Instance.isOfferCountDownStarted) OnOfferClick();
        else if (Map != null) Map.DisplayOfferPopup(ScreenNames.EpisodeScreen, false, false);
    }

    public void OfferController_OnOfferCountDownCompleted()
    {
        // Runs at the end of the countdown and of the offer itself. If the offer starts after its
        // countdown, OnOfferStarted shows the button again.
        Show(OfferContainer, false);
        ForgetOldOffers();
    }

    /// <summary>What still waits to be shown, and is over by now.</summary>
    private static void ForgetOldOffers()
    {
        var offers = OfferController.Instance;
        // Each window is tied to its own phase: once the countdown is over, a waiting
        // PreviousOfferScreen is dropped, while a waiting OfferScreen stays as long as the offer
        // is available. Entries with other names are kept.
        EpisodeScreenManager.ForgetEntries(one =>
            (one.name == nameof(PreviousOfferScreen) && !offers.isOfferCountDownStarted) || (one.name == nameof(OfferScreen) && !offers.isOfferAvailable));
    }

    public void inappOfferStatus(bool arg1, int arg2) => Object.ShowPart(SafeArea + "/sale-container", false);

    /// <summary>
    /// The button's title depends on the language. Without an offer the call returns before it
    /// touches the button.
    /// </summary>
    public void onLocalchange(Locale locale) => SetAndEnableOfferButton();

    public void SetAndEnableOfferButton()
    {
        var offers = OfferController.Instance;
        // This method only ever shows the button; hiding it is left to the handler for the end of
        // an offer and to Start.
        if (OfferContainer == null || !(offers.isOfferCountDownStarted || offers.isOfferAvailable)) return;
        OfferContainer.SetActive(true);
        OfferContainer.Require("btn-offer/txt-sale").Require<TextView>().Text = offers.LocalTitle;
    }

    public void OnOfferClick()
    {
        var offers = OfferController.Instance;
        // The countdown wins over the offer. Its window joins the queue even if another screen is
        // on top, while the offer's own window needs this screen on top.
        if (offers.isOfferCountDownStarted)
            EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(nameof(PreviousOfferScreen), true, PopupPriority.Sale, typeof(PreviousOfferScreen),
                [new(nameof(PreviousOfferScreen.isPopupClicked), isOfferClicked)]));
        else if (IsOnTop && offers.isOfferAvailable) Map!.DisplayOfferPopup(ScreenNames.EpisodeScreen, true, isOfferClicked);

        // The value has already been passed on, so clearing it here keeps a later opening by
        // itself from counting as a tap.
        isOfferClicked = false;
    }

    /// <summary>A sale for everybody, between two dates, for those who have bought little so far.</summary>
    public void CheckingForCommonSale()
    {
        if (IsEvent) return;
        if (Settings.GetInt(CommonSale.CountKey) > MostSales)
        {
            Object.ShowPart(SafeArea + "/CommonSale-container", false);
            return;
        }

        var config = FirebaseController.Instance.remoteConfig;
        // While they are read the first time they are not known to others yet; the map asks again when it returns.
        if (config == null || config.CommonSaleStartDate.Length == 0 || config.CommonSaleEndDate.Length == 0) return;
        var (now, start, end) = (Clock.TrustedUtc, DateText.Read(config.CommonSaleStartDate), DateText.Read(config.CommonSaleEndDate));
        if (now < start || now > end) return;
        // Rounded down to whole seconds: with 90.7 seconds left the timer gets 90, and so does not
        // outlast the end date.
        CommonSale_Timer.Instance.saleTime = Math.Floor((end - now).TotalSeconds);
        CommonSale_Timer.Instance.StartCommonSaleTimer();
        Object.ShowPart(SafeArea + "/CommonSale-container", true);
    }

    // ---- The connect button ----

    public void OnInitCompleted(bool status) => CallLater(nameof(HandleConnectBtn), ConnectDelay);

    public void OnLoginCompleted(bool status) => CallLater(nameof(HandleConnectBtn), ConnectDelay);

    public void HandleConnectBtn()
    {
        // Where Facebook is not available, the button goes at once; otherwise a profile and a
        // connection are needed first. CallFromPause asks again when the game resumes.
        if (!Constants.isFacebookAvaiable || (UserProfile.instance != null && Internet.IsReachable)) FacebookBtnUIUpdate();
    }

    /// <summary>Settings and coins move into its place.</summary>
    public void FacebookBtnUIUpdate()
    {
        if (IsEvent || btnFacebookConnect == null) return;
        btnFacebookConnect.SetActive(false);
        // Fixed places rather than shifts, so repeated calls do not move the buttons further.
        if (BtnSettings != null) BtnSettings.AnchoredPosition = new Vector2(-10, 0);
        if (BtnCoin != null) BtnCoin.AnchoredPosition = new Vector2(-150, 0);
    }
}
