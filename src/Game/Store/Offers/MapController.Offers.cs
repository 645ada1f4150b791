namespace Pelloria.Game;

/// <summary>
/// Offers, sales and our other games that open by themselves on the map. Each <see cref="News"/> says when it is due
/// and what it opens; MapController.AllNews.cs says in which order.
/// </summary>
public partial class MapController
{
    private const float OtherGamesDelay = 1;

    /// <summary>
    /// The player has come from the window of a won level, and does not go on to the next one. Cleared when our other
    /// games have been shown, and when the map is left.
    /// </summary>
    private bool isAfterWonLevel;

    private static StarterPackController StarterPackOffers => StarterPackController.Instance;

    private static News StarterPack =>
        new(_ => StarterPackOffers.IsDueOnMap, _ => StarterPackOffers.ShowOnMap()) { OnEveryMap = true };

    private static News ThemeSaleNews =>
        new(_ => ThemeSalePopup.IsDue && UserProfile.LastUnlockedLevel > 1, _ => OpenThemeSale());

    private static News Offer => new(_ => OfferController.Instance.IsNews, _ => MapScreen.Instance!.TellOffer());

    /// <summary>Our other games show themselves once a session.</summary>
    private static News OtherGames => new(map => map.isAfterWonLevel && GameUIController.Instance.CanShowOtherGames, map =>
    {
        map.isAfterWonLevel = false;
        map.CallLater(nameof(NoteOtherGamesShown), OtherGamesDelay);
    });

    private static void OpenThemeSale()
    {
        var openedFrom = StarterPackOffers.HasLevelEnded ? "LevelCompleteClose" : "EpisodeLaunch";
        Enqueue(
            new MapQueueEntry(
                "ThemeSale_nonPaying_1",
                true,
                PopupPriority.Sale,
                typeof(ThemeSalePopup),
                [new(nameof(ThemeSalePopup.LastScreen), openedFrom)]
            )
        );
    }

    /// <summary>The player has come back to the map from a level: notes what may be offered now.</summary>
    private void NoteForOffers(MapReturn back)
    {
        isAfterWonLevel = back is { Win: not null, OpensLevelWindow: false };
        // Nothing is offered in the middle of a tournament: only when the player has lost, and has to start over.
        if (!IsTournament || back.StartsOverFrom > 0)
            StarterPackOffers.NoteLevelEnd();
    }

    /// <summary>The map is left: what the next return offers depends on the level before it.</summary>
    private void ForgetWonLevel() => isAfterWonLevel = false;

    private void ListenToOtherGames(bool listens)
    {
        if (listens)
        {
            GamePictureManager.OnPicturesReady += OnPicturesReady;
            OtherGamesController.OnGamesReady += ShowGamesButton;
            return;
        }

        GamePictureManager.OnPicturesReady -= OnPicturesReady;
        OtherGamesController.OnGamesReady -= ShowGamesButton;
    }

    public void NoteOtherGamesShown()
    {
        if (GamePictureManager.Instance.HasReadFolder && GamePictureManager.Instance.HasAllPictures())
            GameUIController.Instance.NoteOtherGamesShown();
    }

    public void OnPicturesReady() { }

    /// <summary>Opens the window of the personal offer. By itself it opens only a few times in a session.</summary>
    /// <param name="isOpenedByPlayer">The player has tapped the offer's button on the map.</param>
    public void DisplayOfferPopup(bool isOpenedByPlayer)
    {
        if (!isOpenedByPlayer && !OfferController.Instance.CanShowItself)
            return;
        Enqueue(
            new MapQueueEntry(
                "OfferScreen",
                true,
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
