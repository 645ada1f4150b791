namespace Pelloria.Game;

/// <summary>
/// Offers and sales that open by themselves on the map: when each of them is due, and what it opens.
/// <see cref="MapNews"/> says in which order.
/// </summary>
internal static class OfferNews
{
    private static StarterPackController StarterPackOffers => StarterPackController.Instance;

    internal static News StarterPack =>
        new(() => StarterPackOffers.IsDueOnMap, () => StarterPackOffers.ShowOnMap()) { IsToldOnEveryMap = true };

    internal static News ThemeSale =>
        new(() => ThemeSalePopup.IsDue && UserProfile.LastUnlockedLevel > 1, QueueThemeSale);

    internal static News PersonalOffer =>
        new(() => OfferController.Instance.IsPhaseUnseen, PersonalOfferButton.OpenByItself);

    private static void QueueThemeSale()
    {
        var hasPlayedLevel = StarterPackController.HasLevelEnded;
        var openedFrom = hasPlayedLevel ? "LevelCompleteClose" : "EpisodeLaunch";
        MapQueue.Enqueue(
            new QueuedWindow(ThemeSalePopup.Template, PopupPriority.Sale, SetUp: window =>
                window.Require<ThemeSalePopup>().OpenedFrom = openedFrom
            )
        );
    }
}
