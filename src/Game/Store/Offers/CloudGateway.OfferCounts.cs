using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how often the offers for single players are seen and bought. Each offer has two rows: the
/// player's own one, and one that counts all players.
/// </summary>
public sealed partial class CloudGateway
{
    private const string OfferTable = "PL_DynamicOffersAllData",
        OwnOfferTable = "PL_DynamicOffersIndividualsData";

    /// <summary>Where the player has seen an offer.</summary>
    public enum OfferPlace
    {
        OfferPopup = 1,
        LevelCompleteBanner = 2,
        LevelFailBanner = 3,
        ShopScreen = 4,
    }

    /// <summary>
    /// The places that have counters for purchases, and their names in these counters, such as
    /// "CoinsPurchasedFromShop". On the banner of a won level nothing is counted.
    /// </summary>
    private static readonly Dictionary<OfferPlace, string> PlaceNames = new()
    {
        [OfferPlace.ShopScreen] = "Shop",
        [OfferPlace.LevelFailBanner] = "LFBanner",
        [OfferPlace.OfferPopup] = "Popup",
    };

    /// <summary>
    /// Counts a player to whom an offer has been announced. The first such player makes the row that counts all
    /// players.
    /// </summary>
    /// <param name="condition">Key of that row: see <see cref="OfferCondition"/>.</param>
    public void CountPlayerWithOffer(string condition)
    {
        if (!IsCloudAvailable)
            return;
        var purchaseCounters = PlaceNames.Values.SelectMany(place =>
            (string[])[$"TotalPurchaseFrom{place}", $"CoinsPurchasedFrom{place}", $"BundlesPurchasedFrom{place}"]
        );
        var firstRow = Zeros(
            new Row { ["OfferTitle"] = condition, ["TotalAffectedUsers"] = 1 },
            [.. purchaseCounters, "PopupViewed", "PopupClicked", .. Stores]
        );
        CountOrMake(OfferTable, firstRow, Raise("TotalAffectedUsers"), _ => Settings.SetInt(condition, 1));
    }

    /// <summary>Counts in the player's own row that they have seen the offer, or have bought something of it.</summary>
    /// <param name="type">What was bought; None if the offer was only seen.</param>
    /// <param name="place">Where.</param>
    /// <param name="isPopupClicked">The player has opened the offer's window; otherwise it opened by itself.</param>
    public void CountOwnOfferVisit(PurchaseType type, OfferPlace place, bool isPopupClicked)
    {
        var counters = VisitCounters(type, place, isPopupClicked);
        if (IsPurchaseCounted(type, place))
            counters.Add("TotalSalePurchases");
        List<Change> changes = [.. Raise(counters)];
        if (place == OfferPlace.ShopScreen)
            changes.Add(Change.Add("ShopVisit"));
        CountOwnOffer(changes);
    }

    /// <summary>The player has looked at the countdown to the offer.</summary>
    public void CountCountdownTap() => CountOwnOffer([Change.Add("CountDownButtonClick")]);

    /// <summary>Counts the same as <see cref="CountOwnOfferVisit"/> in the row of all players.</summary>
    public void CountOfferVisit(string condition, PurchaseType type, OfferPlace place, bool isPopupClicked)
    {
        var counters = VisitCounters(type, place, isPopupClicked);
        if (IsPurchaseCounted(type, place))
            counters.AddRange([UserProfile.Instance.Platform, $"TotalPurchaseFrom{PlaceNames[place]}"]);
        if (Internet.IsReachable && counters.Count > 0)
            UpdateRow("offer", OfferTable, new Row { ["OfferTitle"] = condition }, Raise(counters));
    }

    private void CountOwnOffer(List<Change> changes)
    {
        if (!Internet.IsReachable || changes.Count == 0)
            return;
        var hasRow = UserProfile.PlayerId.Length > 0 && OwnOffer.Date.Length > 0;
        if (hasRow)
            UpdateRow("own offer", OwnOfferTable, OwnOfferKey, [.. changes]);
    }

    /// <returns>The counters that both rows have for a visit.</returns>
    private static List<string> VisitCounters(PurchaseType type, OfferPlace place, bool isPopupClicked)
    {
        List<string> counters = [];
        if (place == OfferPlace.OfferPopup)
        {
            counters.Add("PopupViewed");
            if (isPopupClicked)
                counters.Add("PopupClicked");
        }

        if (IsPurchaseCounted(type, place))
        {
            var goods = type == PurchaseType.Coins ? "Coins" : "Bundles";
            counters.Add($"{goods}PurchasedFrom{PlaceNames[place]}");
        }

        return counters;
    }

    private static bool IsPurchaseCounted(PurchaseType type, OfferPlace place) =>
        type != PurchaseType.None && PlaceNames.ContainsKey(place);
}
