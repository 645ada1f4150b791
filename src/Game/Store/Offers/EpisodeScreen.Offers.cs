/*
 * Keeps the map's offer button and the queue of waiting windows in step with the phases of
 * OfferController. ListenToOffers subscribes or unsubscribes the handlers. When a phase starts,
 * its handler shows the button and then queues the matching window through TellOffer; when one
 * ends, the button is hidden and outdated queue entries are dropped. Taps and openings without a
 * tap share OnOfferClick during the countdown, told apart by isOfferClicked.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Offers that begin, are told and end while the map is shown.</summary>
public partial class EpisodeScreen
{
    /// <summary>The offer's button; its text names the offer.</summary>
    public SceneObject? OfferContainer;

    private void ListenToOffers(bool listens)
    {
        if (listens)
        {
            // Phases may have ended while nothing listened here, so the queue is cleaned before
            // the handlers are added.
            ForgetOldOffers();
            OfferController.OnOfferCountDownCompleted += OfferController_OnOfferCountDownCompleted;
            // Both endings share one handler, because ForgetOldOffers checks the flag of each
            // phase itself.
            OfferController.OnOfferCompleted += OfferController_OnOfferCountDownCompleted;
            OfferController.OnOfferCountDownStarted += OfferController_OnOfferCountDownStarted;
            OfferController.OnOfferStarted += OfferController_OnOfferStarted;
            LocaleManager.OnLocaleChangedEvent += onLocalchange;
            return;
        }

        OfferController.OnOfferCountDownCompleted -= OfferController_OnOfferCountDownCompleted;
        OfferController.OnOfferCompleted -= OfferController_OnOfferCountDownCompleted;
        OfferController.OnOfferCountDownStarted -= OfferController_OnOfferCountDownStarted;
        OfferController.OnOfferStarted -= OfferController_OnOfferStarted;
        LocaleManager.OnLocaleChangedEvent -= onLocalchange;
    }

    public void OfferController_OnOfferCountDownStarted()
    {
        if (OfferContainer == null) return;
        SetAndEnableOfferButton();
        TellOffer();
    }

    public void OfferController_OnOfferStarted()
    {
        SetAndEnableOfferButton();
        TellOffer();
    }

    /// <summary>Its window opens by itself; also when a phase began while a level was played.</summary>
    public void TellOffer()
    {
        // The countdown window has no limit here, while the sale window passes ignoreCount: false
        // and so obeys the show and purchase limits.
        if (OfferController.Instance.isOfferCountDownStarted) OnOfferClick();
        else if (Map != null) Map.DisplayOfferPopup(ScreenNames.EpisodeScreen, ignoreCount: false, isPopupClicked: false);
    }

    public void OfferController_OnOfferCountDownCompleted()
    {
        Show(OfferContainer, false);
        ForgetOldOffers();
    }

    /// <summary>What still waits to be shown, and is over by now.</summary>
    private static void ForgetOldOffers()
    {
        var offers = OfferController.Instance;
        // An entry stays only while its own phase runs: with the countdown over and the sale on,
        // PreviousOfferScreen goes and OfferScreen stays.
        EpisodeScreenManager.ForgetEntries(one =>
            (one.name == nameof(PreviousOfferScreen) && !offers.isOfferCountDownStarted) || (one.name == nameof(OfferScreen) && !offers.isOfferAvailable));
    }

    public void SetAndEnableOfferButton()
    {
        var offers = OfferController.Instance;
        if (OfferContainer == null || !(offers.isOfferCountDownStarted || offers.isOfferAvailable)) return;
        // Levels of events have no room for it; the road shows it again.
        OfferContainer.SetActive(!IsEvent);
        OfferContainer.Require("btn-offer/txt-sale").Require<TextView>().Text = offers.LocalTitle;
    }

    public void OnOfferClick()
    {
        var offers = OfferController.Instance;
        if (offers.isOfferCountDownStarted)
            EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(nameof(PreviousOfferScreen), true, PopupPriority.Sale, typeof(PreviousOfferScreen),
                [new(nameof(PreviousOfferScreen.isPopupClicked), isOfferClicked)]));
        else if (IsOnTop && offers.isOfferAvailable) Map!.DisplayOfferPopup(ScreenNames.EpisodeScreen, true, isOfferClicked);

        // Cleared even if nothing was queued, so that a later call from TellOffer does not pass on
        // an old tap.
        isOfferClicked = false;
    }

    /// <summary>
    /// The button holds a copy of LocalTitle, which must be read again for the new language.
    /// </summary>
    public void onLocalchange(Locale locale) => SetAndEnableOfferButton();
}
