namespace Pelloria.Game;

/// <summary>
/// Offers and sales that open by themselves on the map. Each <see cref="News"/> says when it is due and what it opens;
/// MapController.AllNews.cs says in which order.
/// </summary>
public partial class MapController
{
    private static StarterPackController StarterPackOffers => StarterPackController.Instance;

    private static News StarterPack =>
        new(_ => StarterPackOffers.IsDueOnMap, _ => StarterPackOffers.ShowOnMap()) { OnEveryMap = true };

    private static News ThemeSaleNews =>
        new(_ => ThemeSalePopup.IsDue && UserProfile.LastUnlockedLevel > 1, _ => OpenThemeSale());

    private static News Offer =>
        new(_ => OfferController.Instance.IsPhaseNews, _ => MapScreen.Instance!.OpenOfferByItself());

    /// <summary>The player comes back to the map from a level, after which the starter pack may open.</summary>
    private void NoteForOffers(MapReturn back)
    {
        // The starter pack is not offered in the middle of a tournament, only when the player has to start over.
        if (!IsPlayerInTournament || back.StartsOverFrom > 0)
            StarterPackOffers.NoteLevelEnd();
    }

    private static void OpenThemeSale()
    {
        var openedFrom = StarterPackOffers.HasLevelEnded ? "LevelCompleteClose" : "EpisodeLaunch";
        Enqueue(
            new MapQueueEntry(
                "ThemeSale_nonPaying_1",
                isWindow: true,
                PopupPriority.Sale,
                typeof(ThemeSalePopup),
                [new(nameof(ThemeSalePopup.LastScreen), openedFrom)]
            )
        );
    }

    /// <summary>Opens the window of the personal offer. By itself it opens only a few times in a session.</summary>
    /// <param name="isOpenedByPlayer">The player has tapped the offer's button on the map.</param>
    public void DisplayOfferPopup(bool isOpenedByPlayer)
    {
        if (!isOpenedByPlayer && !OfferController.Instance.CanOpenByItself)
            return;
        Enqueue(
            new MapQueueEntry(
                nameof(OfferScreen),
                isWindow: true,
                PopupPriority.Sale,
                typeof(OfferScreen),
                [
                    new(nameof(OfferScreen.LastScreen), ScreenNames.Map),
                    new(nameof(OfferScreen.IsOpenedByPlayer), isOpenedByPlayer),
                ]
            )
        );
    }
}
