namespace Pelloria.Game;

/// <summary>
/// Offers and sales that open by themselves on the map: when each of them is due, and what it opens.
/// <see cref="MapNews"/> says in which order.
/// </summary>
internal static class OfferNews
{
    private static StarterPackController StarterPackOffers => StarterPackController.Instance;

    internal static News StarterPack =>
        new(() => StarterPackOffers.IsDueOnMap, () => StarterPackOffers.ShowOnMap()) { OnEveryMap = true };

    internal static News ThemeSale =>
        new(() => ThemeSalePopup.IsDue && UserProfile.LastUnlockedLevel > 1, QueueThemeSale);

    internal static News PersonalOffer =>
        new(() => OfferController.Instance.IsPhaseNews, () => MapScreen.Instance!.OpenOfferByItself());

    private static void QueueThemeSale()
    {
        var openedFrom = StarterPackOffers.HasLevelEnded ? "LevelCompleteClose" : "EpisodeLaunch";
        MapQueue.Enqueue(
            new QueuedWindow("ThemeSale_nonPaying_1", PopupPriority.Sale, SetUp: window =>
                window.Require<ThemeSalePopup>().LastScreen = openedFrom
            )
        );
    }

    /// <summary>Opens the window of the personal offer. By itself it opens only a few times in a session.</summary>
    /// <param name="isOpenedByPlayer">The player has tapped the offer's button on the map.</param>
    internal static void QueuePersonalOffer(bool isOpenedByPlayer)
    {
        if (isOpenedByPlayer || OfferController.Instance.CanOpenByItself)
            MapQueue.Enqueue(new QueuedWindow(nameof(OfferScreen), PopupPriority.Sale, SetUp: window =>
                {
                    var offer = window.Require<OfferScreen>();
                    offer.LastScreen = ScreenNames.Map;
                    offer.IsOpenedByPlayer = isOpenedByPlayer;
                }));
    }
}
