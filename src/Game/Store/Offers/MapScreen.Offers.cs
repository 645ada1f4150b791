using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the button of the personal offer on the map, and opens the offer's windows. The offer may begin or end
/// meanwhile.
/// </summary>
public partial class MapScreen
{
    /// <summary>The template of <see cref="OfferAnnouncementScreen"/>.</summary>
    private const string AnnouncementWindow = "PreviousOfferScreen";

    /// <summary>Holds the offer's button, whose text is the offer's title.</summary>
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
        if (OfferContainer == null)
            return;
        ShowOfferButton();
        TellOffer();
    }

    public void OnOfferStarted()
    {
        ShowOfferButton();
        TellOffer();
    }

    /// <summary>
    /// Opens the announcement or the offer by itself. Also called on the way back from a level, as it may have begun
    /// meanwhile.
    /// </summary>
    public void TellOffer()
    {
        if (OfferController.Instance.IsOfferAnnounced)
            ShowAnnouncement(isOpenedByPlayer: false);
        else if (Map != null)
            Map.DisplayOfferPopup(isOpenedByPlayer: false);
    }

    public void OnOfferCountdownCompleted()
    {
        Show(OfferContainer, false);
        ForgetOldOffers();
    }

    /// <summary>Takes windows of offers out of the map's queue that are over by now.</summary>
    private static void ForgetOldOffers()
    {
        var offers = OfferController.Instance;
        if (!offers.IsOfferAnnounced)
            MapController.ForgetEntries(one => one.Name == AnnouncementWindow);
        if (!offers.IsOfferAvailable)
            MapController.ForgetEntries(one => one.Name == nameof(OfferScreen));
    }

    public void ShowOfferButton()
    {
        var offers = OfferController.Instance;
        if (OfferContainer == null || !(offers.IsOfferAnnounced || offers.IsOfferAvailable))
            return;
        // The map of an event has no room for the button.
        OfferContainer.SetActive(!IsEvent);
        OfferContainer.Require("btn-offer/txt-sale").Require<TextView>().Text = offers.LocalTitle;
    }

    public void OnOfferClick()
    {
        var offers = OfferController.Instance;
        if (offers.IsOfferAnnounced)
            ShowAnnouncement(isOpenedByPlayer: true);
        else if (IsOnTop && offers.IsOfferAvailable)
            Map!.DisplayOfferPopup(isOpenedByPlayer: true);
    }

    private static void ShowAnnouncement(bool isOpenedByPlayer) =>
        MapController.Enqueue(
            new MapQueueEntry(
                AnnouncementWindow,
                true,
                PopupPriority.Sale,
                typeof(OfferAnnouncementScreen),
                [new(nameof(OfferAnnouncementScreen.IsOpenedByPlayer), isOpenedByPlayer)]
            )
        );

    public void OnLocaleChanged(Locale locale) => ShowOfferButton();
}
