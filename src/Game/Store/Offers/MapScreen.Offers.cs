using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the button of the personal offer on the map, and opens the offer's windows.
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
            // An offer may have ended while the map was closed.
            RemoveEndedOffersFromQueue();
            OfferController.OnOfferCountdownCompleted += OnOfferPhaseEnded;
            OfferController.OnOfferCompleted += OnOfferPhaseEnded;
            OfferController.OnOfferCountdownStarted += OnOfferCountdownStarted;
            OfferController.OnOfferStarted += OnOfferStarted;
            LocaleManager.OnLocaleChanged += OnLocaleChanged;
            return;
        }

        OfferController.OnOfferCountdownCompleted -= OnOfferPhaseEnded;
        OfferController.OnOfferCompleted -= OnOfferPhaseEnded;
        OfferController.OnOfferCountdownStarted -= OnOfferCountdownStarted;
        OfferController.OnOfferStarted -= OnOfferStarted;
        LocaleManager.OnLocaleChanged -= OnLocaleChanged;
    }

    public void OnOfferCountdownStarted()
    {
        if (OfferContainer != null)
            ShowOffer();
    }

    public void OnOfferStarted() => ShowOffer();

    private void ShowOffer()
    {
        ShowOfferButton();
        OpenOfferByItself();
    }

    /// <summary>
    /// Opens the window that announces the offer, or the one that sells it, without a tap of the player. Called when
    /// such a phase begins, and on the return from a level during which it has begun.
    /// </summary>
    public void OpenOfferByItself()
    {
        if (OfferController.Instance.IsOfferAnnounced)
            ShowAnnouncement(isOpenedByPlayer: false);
        else if (Map != null)
            OfferNews.QueuePersonalOffer(isOpenedByPlayer: false);
    }

    public void OnOfferPhaseEnded()
    {
        Show(OfferContainer, false);
        RemoveEndedOffersFromQueue();
    }

    private static void RemoveEndedOffersFromQueue()
    {
        var offers = OfferController.Instance;
        if (!offers.IsOfferAnnounced)
            MapQueue.RemoveAll(entry => entry.Name == AnnouncementWindow);
        if (!offers.IsOfferAvailable)
            MapQueue.RemoveAll(entry => entry.Name == nameof(OfferScreen));
    }

    public void ShowOfferButton()
    {
        var offers = OfferController.Instance;
        if (OfferContainer == null || !offers.HasOffer)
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
            OfferNews.QueuePersonalOffer(isOpenedByPlayer: true);
    }

    private static void ShowAnnouncement(bool isOpenedByPlayer) =>
        MapQueue.Enqueue(
            new QueuedWindow(AnnouncementWindow, PopupPriority.Sale, SetUp: window =>
                window.Require<OfferAnnouncementScreen>().IsOpenedByPlayer = isOpenedByPlayer
            )
        );

    public void OnLocaleChanged(Locale locale) => ShowOfferButton();
}
