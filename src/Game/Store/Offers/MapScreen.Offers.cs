using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Offers that begin, are told and end while the map is shown.</summary>
public partial class MapScreen
{
    /// <summary>The offer's button; its text names the offer.</summary>
    public SceneObject? OfferContainer;

    private void ListenToOffers(bool listens)
    {
        if (listens)
        {
            ForgetOldOffers();
            OfferController.OnOfferCountdownCompleted += OnOfferCountdownCompleted;
            OfferController.OnOfferCompleted += OnOfferCountdownCompleted;
            OfferController.OnOfferCountdownStarted += OnOfferCountdownStarted;
            OfferController.OnOfferStarted += OnOfferStarted;
            LocaleManager.OnLocaleChanged += OnLocaleChanged;
            return;
        }

        OfferController.OnOfferCountdownCompleted -= OnOfferCountdownCompleted;
        OfferController.OnOfferCompleted -= OnOfferCountdownCompleted;
        OfferController.OnOfferCountdownStarted -= OnOfferCountdownStarted;
        OfferController.OnOfferStarted -= OnOfferStarted;
        LocaleManager.OnLocaleChanged -= OnLocaleChanged;
    }

    public void OnOfferCountdownStarted()
    {
        if (OfferContainer == null) return;
        ShowOfferButton();
        TellOffer();
    }

    public void OnOfferStarted()
    {
        ShowOfferButton();
        TellOffer();
    }

    /// <summary>Its window opens by itself; also when a phase began while a level was played.</summary>
    public void TellOffer()
    {
        if (OfferController.Instance.IsOfferAnnounced) ShowAnnouncement(isOpenedByPlayer: false);
        else if (Map != null) Map.DisplayOfferPopup(isOpenedByPlayer: false);
    }

    public void OnOfferCountdownCompleted()
    {
        Show(OfferContainer, false);
        ForgetOldOffers();
    }

    /// <summary>What still waits to be shown, and is over by now.</summary>
    private static void ForgetOldOffers()
    {
        var offers = OfferController.Instance;
        MapController.ForgetEntries(one =>
            (one.Name == "PreviousOfferScreen" && !offers.IsOfferAnnounced) || (one.Name == nameof(OfferScreen) && !offers.IsOfferAvailable));
    }

    public void ShowOfferButton()
    {
        var offers = OfferController.Instance;
        if (OfferContainer == null || !(offers.IsOfferAnnounced || offers.IsOfferAvailable)) return;
        // Levels of events have no room for it; the road shows it again.
        OfferContainer.SetActive(!IsEvent);
        OfferContainer.Require("btn-offer/txt-sale").Require<TextView>().Text = offers.LocalTitle;
    }

    public void OnOfferClick()
    {
        var offers = OfferController.Instance;
        if (offers.IsOfferAnnounced) ShowAnnouncement(isOpenedByPlayer: true);
        else if (IsOnTop && offers.IsOfferAvailable) Map!.DisplayOfferPopup(isOpenedByPlayer: true);
    }

    private static void ShowAnnouncement(bool isOpenedByPlayer) =>
        MapController.Enqueue(new MapQueueEntry("PreviousOfferScreen", true, PopupPriority.Sale, typeof(OfferAnnouncementScreen),
            [new(nameof(OfferAnnouncementScreen.IsOpenedByPlayer), isOpenedByPlayer)]));

    public void OnLocaleChanged(Locale locale) => ShowOfferButton();
}
