namespace Pelloria.Game;

/// <summary>
/// The player has seen an offer somewhere, and may have bought something of it there. Names the counters in the cloud
/// that such a visit raises.
/// </summary>
/// <param name="Place">Where the offer was shown.</param>
/// <param name="Bought">None if the offer was only seen.</param>
/// <param name="IsPopupClicked">The player has opened the offer's window; otherwise it opened by itself.</param>
internal readonly record struct OfferVisit(OfferPlace Place, PurchaseType Bought, bool IsPopupClicked = false)
{
    /// <summary>
    /// The places that have counters for purchases, and their names in these counters, such as
    /// "CoinsPurchasedFromShop". On the banner of a won level nothing is counted.
    /// </summary>
    internal static readonly Dictionary<OfferPlace, string> PlaceNames = new()
    {
        [OfferPlace.ShopScreen] = "Shop",
        [OfferPlace.LevelFailBanner] = "LFBanner",
        [OfferPlace.OfferPopup] = "Popup",
    };

    private bool IsPurchaseCounted => Bought != PurchaseType.None && PlaceNames.ContainsKey(Place);

    /// <summary>The counters in the player's own row of the offer.</summary>
    internal List<string> CountersOfPlayer()
    {
        var counters = CountersOfBothRows();
        if (IsPurchaseCounted)
            counters.Add(nameof(OwnOfferRow.TotalSalePurchases));
        return counters;
    }

    /// <summary>The counters in the row that counts all players.</summary>
    internal List<string> CountersOfAll()
    {
        var counters = CountersOfBothRows();
        if (IsPurchaseCounted)
            counters.AddRange([BuildInfo.Platform, $"TotalPurchaseFrom{PlaceNames[Place]}"]);
        return counters;
    }

    /// <summary>The counters that the player's own row and the row of all players have in common.</summary>
    private List<string> CountersOfBothRows()
    {
        List<string> counters = [];
        if (Place == OfferPlace.OfferPopup)
            counters.Add("PopupViewed");
        if (Place == OfferPlace.OfferPopup && IsPopupClicked)
            counters.Add("PopupClicked");
        if (IsPurchaseCounted)
        {
            var goods = Bought == PurchaseType.Coins ? "Coins" : "Bundles";
            counters.Add($"{goods}PurchasedFrom{PlaceNames[Place]}");
        }

        return counters;
    }
}
