using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts how offers that are made to single players are seen and bought. Each offer has two rows in the cloud: the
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

    /// <summary>Names of the places that have counters of their own; see <see cref="NameOf"/>.</summary>
    private static readonly string[] PlacesWithCounters = ["Shop", "LFBanner", "Popup"];

    /// <summary>An offer has been announced to the player: counts them, and makes the row for the first one.</summary>
    /// <param name="condition">Key of the row that counts all players: see <see cref="OfferCondition"/>.</param>
    public void CountPlayerWithOffer(string condition)
    {
        if (!IsCloudAvailable)
            return;
        var purchaseCounters = PlacesWithCounters.SelectMany(place =>
            (string[])[$"TotalPurchaseFrom{place}", $"CoinsPurchasedFrom{place}", $"BundlesPurchasedFrom{place}"]
        );
        var firstRow = Zeros(
            new Row { ["OfferTitle"] = condition, ["TotalAffectedUsers"] = 1 },
            [.. purchaseCounters, "PopupViewed", "PopupClicked", .. Stores]
        );
        CountOrMake(OfferTable, firstRow, Raise("TotalAffectedUsers"), _ => Settings.SetInt(condition, 1));
    }

    /// <summary>Counts in the player's own row that they have seen the offer, or have bought something of it.</summary>
    public void CountOwnOfferVisit(PurchaseType type, OfferPlace screen, bool isPopupClicked)
    {
        var changes = OfferChanges(type, screen, isPopupClicked, "TotalSalePurchases");
        if (screen == OfferPlace.ShopScreen)
            changes.Add(Change.Add("ShopVisit"));
        CountOwnOffer(changes);
    }

    /// <summary>The player has looked at the countdown to the offer.</summary>
    public void CountCountdownTap() => CountOwnOffer([Change.Add("CountDownButtonClick")]);

    /// <summary>Counts the same as <see cref="CountOwnOfferVisit"/> in the row of all players.</summary>
    public void CountOfferVisit(string offerTitle, PurchaseType type, OfferPlace screen, bool isPopupClicked)
    {
        var changes = OfferChanges(
            type,
            screen,
            isPopupClicked,
            UserProfile.Instance.Platform,
            $"TotalPurchaseFrom{NameOf(screen)}"
        );
        if (Internet.IsReachable && changes.Count > 0)
            UpdateRow("offer", OfferTable, new Row { ["OfferTitle"] = offerTitle }, [.. changes]);
    }

    private void CountOwnOffer(List<Change> changes)
    {
        if (
            !Internet.IsReachable
            || changes.Count == 0
            || UserProfile.PlayerId.Length == 0
            || OwnOffer.Date.Length == 0
        )
            return;
        UpdateRow("own offer", OwnOfferTable, OwnOfferKey, [.. changes]);
    }

    /// <param name="type">None if the offer was only seen.</param>
    /// <param name="screen">Where. On the banner of a won level nothing is counted.</param>
    /// <param name="isClicked">The player has opened the offer's window; otherwise it opened by itself.</param>
    /// <param name="withPurchase">Further counters that rise if something was bought.</param>
    private static List<Change> OfferChanges(
        PurchaseType type,
        OfferPlace screen,
        bool isClicked,
        params string[] withPurchase
    )
    {
        var isPopup = screen == OfferPlace.OfferPopup;
        List<string> raised = isPopup ? ["PopupViewed"] : [];
        if (isPopup && isClicked)
            raised.Add("PopupClicked");
        var place = NameOf(screen);
        if (type != PurchaseType.None && place.Length > 0)
        {
            var goods = type == PurchaseType.Coins ? "Coins" : "Bundles";
            raised.AddRange([$"{goods}PurchasedFrom{place}", .. withPurchase]);
        }

        return [.. Raise(raised)];
    }

    /// <returns>The place as names of counters have it; empty if it has no counters.</returns>
    private static string NameOf(OfferPlace screen) =>
        screen switch
        {
            OfferPlace.ShopScreen => "Shop",
            OfferPlace.LevelFailBanner => "LFBanner",
            OfferPlace.OfferPopup => "Popup",
            _ => "",
        };
}
