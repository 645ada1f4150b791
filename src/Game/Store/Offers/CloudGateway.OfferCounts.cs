using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How offers made to single players are seen and bought, in the player's row of the offer and in the one of all players.</summary>
public sealed partial class CloudGateway
{
    private const string OfferTable = "PL_DynamicOffersAllData", OwnOfferTable = "PL_DynamicOffersIndividualsData";

    /// <summary>Where an offer was seen.</summary>
    public enum OfferPlace
    {
        OfferPopup = 1,
        LevelCompleteBanner = 2,
        LevelFailBanner = 3,
        ShopScreen = 4,
    }

    private static readonly string[] OfferPlaces = ["Shop", "LFBanner", "Popup"];

    /// <summary>The player has got this offer.</summary>
    /// <param name="condition">Its title over all players: "Offer_", its id, and its name.</param>
    public void CountPlayerWithOffer(string condition)
    {
        if (!IsCloudAvailable) return;
        var fresh = Zeros(new Row { ["OfferTitle"] = condition, ["TotalAffectedUsers"] = 1 },
            [.. OfferPlaces.SelectMany(place => (string[])[$"TotalPurchaseFrom{place}", $"CoinsPurchasedFrom{place}", $"BundlesPurchasedFrom{place}"]), "PopupViewed", "PopupClicked", .. Stores]);
        CountOrMake(OfferTable, fresh, Raise("TotalAffectedUsers"), _ => Settings.SetInt(condition, 1));
    }

    public void CountOwnOfferVisit(PurchaseType type, OfferPlace screen, bool isPopupClicked)
    {
        var changes = OfferChanges(type, screen, isPopupClicked, "TotalSalePurchases");
        if (screen == OfferPlace.ShopScreen) changes.Add(Change.Add("ShopVisit"));
        CountOwnOffer(changes);
    }

    /// <summary>The player has looked at the countdown to the offer.</summary>
    public void CountCountdownTap() => CountOwnOffer([Change.Add("CountDownButtonClick")]);

    public void CountOfferVisit(string offerTitle, PurchaseType type, OfferPlace screen, bool isPopupClicked)
    {
        var changes = OfferChanges(type, screen, isPopupClicked, UserProfile.Instance.Platform, $"TotalPurchaseFrom{NameOf(screen)}");
        if (Internet.IsReachable && changes.Count > 0) UpdateRow("offer", OfferTable, new Row { ["OfferTitle"] = offerTitle }, [.. changes]);
    }

    private void CountOwnOffer(List<Change> changes)
    {
        if (!Internet.IsReachable || changes.Count == 0 || UserProfile.PlayerId.Length == 0 || OwnOffer.Date.Length == 0) return;
        UpdateRow("own offer", OwnOfferTable, OwnOfferKey, [.. changes]);
    }

    /// <param name="type">None if it was only seen.</param>
    /// <param name="screen">Where; on the banner of a won level nothing is counted.</param>
    /// <param name="isClicked">The player has opened the offer's window.</param>
    /// <param name="withPurchase">Counters that rise with every purchase.</param>
    private static List<Change> OfferChanges(PurchaseType type, OfferPlace screen, bool isClicked, params string[] withPurchase)
    {
        var isPopup = screen == OfferPlace.OfferPopup;
        List<string> raised = isPopup ? ["PopupViewed"] : [];
        if (isPopup && isClicked) raised.Add("PopupClicked");
        if (type is PurchaseType.Coins or PurchaseType.Bundle && NameOf(screen) is { Length: > 0 } place)
            raised.AddRange([$"{(type == PurchaseType.Coins ? "Coins" : "Bundles")}PurchasedFrom{place}", .. withPurchase]);
        return [.. Raise(raised)];
    }

    private static string NameOf(OfferPlace screen) => screen switch
    {
        OfferPlace.ShopScreen => "Shop",
        OfferPlace.LevelFailBanner => "LFBanner",
        OfferPlace.OfferPopup => "Popup",
        _ => "",
    };
}
