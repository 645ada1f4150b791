namespace Pelloria.Game;

/// <summary>What the store has to tell on the map: offers, sales, and the maker's other games.</summary>
public partial class EpisodeScreenManager
{
    private const float OfferOfOthersDelay = 1;

    /// <summary>The map was reached from the window of a won level.</summary>
    public bool isFromLevelComplete_spotad;

    private static StartupOfferController Startup => StartupOfferController.Instance;

    private static News StarterPack => new(_ => Startup.doShowPopup && Startup.isStartupOfferAvailable && Startup.doShowOnEpisodeScreen, _ =>
    {
        Startup.doShowOnEpisodeScreen = false;
        AddDetailsInPopupList(new PopupQueue("StartupScreen", true, PopupPriority.RuntimeCondition, typeof(StartupScreen),
            [new(nameof(StartupScreen.lastScreen), ScreenNames.EpisodeScreen)]));
    })
    { OnEveryMap = true };

    private static News FeastSale => new(_ => ThemeSale_Single.IsDue && UserProfile.LastUnlokedLevel > 1, _ => AddDetailsInPopupList(new PopupQueue("ThemeSale_nonPaying_1", true,
        PopupPriority.Sale, typeof(ThemeSale_Single), [new(nameof(ThemeSale_Single.lastScreen), Startup.doShowPopup ? "LevelCompleteClose" : "EpisodeLaunch")])));

    private static News Offer => new(_ => OfferController.Instance.isNews, _ => EpisodeScreen.instance!.TellOffer());

    /// <summary>They may show themselves once a session.</summary>
    private static News OtherGames => new(map => map.isFromLevelComplete_spotad && GameUIController.instance.SessionReset_spotad, map =>
    {
        map.isFromLevelComplete_spotad = false;
        map.CallLater(nameof(CallSpotad), OfferOfOthersDelay);
    });

    /// <summary>A pause is the time to offer something: not after a won level of a tournament, and other games only if the player does not go on.</summary>
    private void NoteForOffers(MapReturn back)
    {
        isFromLevelComplete_spotad = back is { Win: not null, OpensLevelWindow: false };
        if (!IsEvent || back.StartsOverFrom > 0) Startup.doShowPopup = true;
    }

    private void ListenToOtherGames(bool listens)
    {
        if (listens)
        {
            CrossPromotionBannerManager.OnSpotAdBannerDownloaded += onSpotAdBannerDownloaded;
            SpotAdController.SpotAdStart += ShowGamesButton;
            return;
        }

        CrossPromotionBannerManager.OnSpotAdBannerDownloaded -= onSpotAdBannerDownloaded;
        SpotAdController.SpotAdStart -= ShowGamesButton;
    }

    public void CallSpotad()
    {
        if (SpotAdsManager.Instance.IsBannerDownloaded && CrossPromotionBannerManager.Instance.CheckForBannerCount()) GameUIController.instance.SessionReset_spotad = false;
    }

    public void onSpotAdBannerDownloaded()
    {
    }

    /// <summary>An offer opens by itself only so often; the player may always look at it.</summary>
    public void DisplayOfferPopup(string lastScreen, bool ignoreCount, bool isPopupClicked)
    {
        var offers = OfferController.Instance;
        if (!ignoreCount && !(offers.isOfferAvailable && offers.CurrentOfferShowCount < offers.MaxOfferPopupShowCount
            && offers.CurrentPurchaseCount < offers.MaxOfferPurchaseCount)) return;
        DisplayEpisodePopup = false;
        AddDetailsInPopupList(new PopupQueue("OfferScreen", true, PopupPriority.Sale, typeof(OfferScreen),
            [new(nameof(OfferScreen.lastScreen), lastScreen), new(nameof(OfferScreen.isPopupClicked), isPopupClicked)]));
    }
}
