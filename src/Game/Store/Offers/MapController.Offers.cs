namespace Pelloria.Game;

/// <summary>What the store has to tell on the map: offers, sales, and the maker's other games.</summary>
public partial class MapController
{
    private const float OfferOfOthersDelay = 1;

    /// <summary>The map was reached from the window of a won level.</summary>
    private bool isAfterWonLevel;

    private static StarterPackController StarterPackOffers => StarterPackController.Instance;

    private static News StarterPack => new(_ => StarterPackOffers.IsDueOnMap, _ => StarterPackOffers.ShowOnMap()) { OnEveryMap = true };

    private static News ThemeSaleNews => new(_ => ThemeSalePopup.IsDue && UserProfile.LastUnlockedLevel > 1, _ => Enqueue(new MapQueueEntry("ThemeSale_nonPaying_1", true,
        PopupPriority.Sale, typeof(ThemeSalePopup), [new(nameof(ThemeSalePopup.LastScreen), StarterPackOffers.HasLevelEnded ? "LevelCompleteClose" : "EpisodeLaunch")])));

    private static News Offer => new(_ => OfferController.Instance.IsNews, _ => MapScreen.Instance!.TellOffer());

    /// <summary>They may show themselves once a session.</summary>
    private static News OtherGames => new(map => map.isAfterWonLevel && GameUIController.Instance.CanShowOtherGames, map =>
    {
        map.isAfterWonLevel = false;
        map.CallLater(nameof(NoteOtherGamesShown), OfferOfOthersDelay);
    });

    /// <summary>A pause is the time to offer something: not after a won level of a tournament, and other games only if the player does not go on.</summary>
    private void NoteForOffers(MapReturn back)
    {
        isAfterWonLevel = back is { Win: not null, OpensLevelWindow: false };
        if (!IsTournament || back.StartsOverFrom > 0) StarterPackOffers.NoteLevelEnd();
    }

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
        if (GamePictureManager.Instance.HasPictures && GamePictureManager.Instance.HasAllPictures()) GameUIController.Instance.NoteOtherGamesShown();
    }

    public void OnPicturesReady()
    {
    }

    /// <summary>An offer opens by itself only so often; the player may always look at it.</summary>
    /// <param name="isOpenedByPlayer">With the map's button.</param>
    public void DisplayOfferPopup(bool isOpenedByPlayer)
    {
        if (!isOpenedByPlayer && !OfferController.Instance.CanShowItself) return;
        Enqueue(new MapQueueEntry("OfferScreen", true, PopupPriority.Sale, typeof(OfferScreen),
            [new(nameof(OfferScreen.LastScreen), ScreenNames.Map), new(nameof(OfferScreen.IsOpenedByPlayer), isOpenedByPlayer)]));
    }
}
