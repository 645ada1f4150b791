using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The button of the personal offer on the map. It leads to the window that announces the offer or, later, to the one
/// that sells it. Both also open without a tap: the first once a session, the second a few times.
/// </summary>
public sealed class PersonalOfferButton : MapListener
{
    /// <summary>The template of <see cref="OfferAnnouncementScreen"/>.</summary>
    private const string AnnouncementWindow = "PreviousOfferScreen";

    /// <summary>Holds the button, whose text is the offer's title.</summary>
    public SceneObject? Container;

    private static OfferController Offers => OfferController.Instance;

    // ---- What it follows ----

    protected override void Listen()
    {
        // An offer may have begun or ended while the map was closed.
        RemoveEndedFromQueue();
        ShowButton();
        OfferController.OnPhaseChanged += OnPhaseChanged;
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
    }

    protected override void StopListening()
    {
        OfferController.OnPhaseChanged -= OnPhaseChanged;
        LocaleManager.OnLocaleChanged -= OnLocaleChanged;
    }

    private void OnPhaseChanged()
    {
        RemoveEndedFromQueue();
        ShowButton();
        OpenByItself();
    }

    private void OnLocaleChanged(Locale locale) => ShowButton();

    private static void RemoveEndedFromQueue()
    {
        if (!Offers.IsOfferAnnounced)
            MapQueue.RemoveAll(entry => entry.Name == AnnouncementWindow);
        if (!Offers.IsOfferOnSale)
            MapQueue.RemoveAll(entry => entry.Name == nameof(OfferScreen));
    }

    // ---- The button ----

    /// <summary>Shows the button with its title if there is an offer, and hides it otherwise.</summary>
    private void ShowButton()
    {
        if (Container == null)
            return;
        // The map of an event has no room for the button.
        Container.SetActive(Offers.HasOffer && UserProfile.PlayedEventName.Length == 0);
        if (Offers.HasOffer)
            Container.Require("btn-offer/txt-sale").Require<TextView>().Text = Offers.Goods.LocalTitle;
    }

    public void OnOfferButtonPressed(Button button) => this.Tap(button, nameof(OpenAfterTap));

    // ---- Its windows ----

    public void OpenAfterTap()
    {
        if (Offers.IsOfferAnnounced)
            QueueAnnouncement(isOpenedByPlayer: true);
        else if (MapController.IsMapOnTop && Offers.IsOfferOnSale)
            QueueOffer(isOpenedByPlayer: true);
    }

    /// <summary>
    /// Called when the offer is announced or begins, and on a return to the map if no window has told the player yet.
    /// The offer itself opens without a tap only a few times in a session.
    /// </summary>
    internal static void OpenByItself()
    {
        if (Offers.IsOfferAnnounced)
            QueueAnnouncement(isOpenedByPlayer: false);
        else if (Offers.CanOpenByItself)
            QueueOffer(isOpenedByPlayer: false);
    }

    private static void QueueAnnouncement(bool isOpenedByPlayer) =>
        MapQueue.Enqueue(
            new QueuedWindow(AnnouncementWindow, PopupPriority.Sale, window =>
                window.Require<OfferAnnouncementScreen>().IsOpenedByPlayer = isOpenedByPlayer
            )
        );

    private static void QueueOffer(bool isOpenedByPlayer)
    {
        MapQueue.Enqueue(new QueuedWindow(nameof(OfferScreen), PopupPriority.Sale, SetUp));

        void SetUp(SceneObject window)
        {
            var offer = window.Require<OfferScreen>();
            offer.OpenedFrom = ScreenNames.Map;
            offer.IsOpenedByPlayer = isOpenedByPlayer;
        }
    }
}
