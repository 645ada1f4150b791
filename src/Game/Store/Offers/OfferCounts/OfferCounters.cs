namespace Pelloria.Game;

/// <summary>
/// Names the columns with which the cloud counts how an offer is seen and bought. Most of them are in both rows of an
/// offer: the player's own one, and the one that counts all players.
/// </summary>
internal static class OfferCounters
{
    internal const string PopupsSeen = "PopupViewed",
        PopupsOpenedByPlayer = "PopupClicked",
        CountdownTaps = "CountDownButtonClick",
        ShopVisits = "ShopVisit";

    /// <summary>
    /// The places that have counters for purchases, with their names in these. The window of a won level shows no
    /// personal offer.
    /// </summary>
    private static readonly Dictionary<OfferPlace, string> NamesOfPlaces = new()
    {
        [OfferPlace.ShopScreen] = "Shop",
        [OfferPlace.LevelFailBanner] = "LFBanner",
        [OfferPlace.OfferPopup] = "Popup",
    };

    internal static IEnumerable<OfferPlace> PlacesWithPurchases => NamesOfPlaces.Keys;

    /// <summary>
    /// Such as "TotalPurchaseFromShop". Only for <see cref="PlacesWithPurchases"/>, like the next two.
    /// </summary>
    internal static string PurchasesFrom(OfferPlace place) => "TotalPurchaseFrom" + NamesOfPlaces[place];

    /// <summary>Such as "CoinsPurchasedFromShop".</summary>
    internal static string CoinsFrom(OfferPlace place) => "CoinsPurchasedFrom" + NamesOfPlaces[place];

    /// <summary>Such as "BundlesPurchasedFromShop".</summary>
    internal static string BundlesFrom(OfferPlace place) => "BundlesPurchasedFrom" + NamesOfPlaces[place];
}
