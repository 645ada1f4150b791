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
    /// Counts a player to whom an offer has been announced. The first such player makes the row that counts all
    /// players.
    /// </summary>
    /// <param name="condition">Key of that row: see <see cref="OfferCondition"/>.</param>
    public void CountPlayerWithOffer(string condition)
    {
        if (!IsCloudAvailable)
            return;
        var purchaseCounters = OfferVisit.PlaceNames.Values.SelectMany(place =>
            (string[])[$"TotalPurchaseFrom{place}", $"CoinsPurchasedFrom{place}", $"BundlesPurchasedFrom{place}"]
        );
        var firstRow = Zeros(
            new Row { ["OfferTitle"] = condition, ["TotalAffectedUsers"] = 1 },
            [.. purchaseCounters, "PopupViewed", "PopupClicked", .. Stores]
        );
        CountOrMake(OfferTable, firstRow, Raise("TotalAffectedUsers"), _ => Settings.SetInt(condition, 1));
    }

    /// <summary>Counts in both rows that the player has seen an offer, or has bought something of it.</summary>
    /// <param name="condition">Key of the row that counts all players.</param>
    internal void CountOfferVisit(string condition, OfferVisit visit)
    {
        List<Change> changesOfPlayer = [.. Raise(visit.CountersOfPlayer())];
        if (visit.Place == OfferPlace.ShopScreen)
            changesOfPlayer.Add(Change.Add("ShopVisit"));
        CountOwnOffer(changesOfPlayer);

        var countersOfAll = visit.CountersOfAll();
        if (Internet.IsReachable && countersOfAll.Count > 0)
            UpdateRow("offer", OfferTable, new Row { ["OfferTitle"] = condition }, Raise(countersOfAll));
    }

    /// <summary>The player has looked at the countdown to the offer.</summary>
    public void CountCountdownTap() => CountOwnOffer([Change.Add("CountDownButtonClick")]);

    private void CountOwnOffer(List<Change> changes)
    {
        if (!Internet.IsReachable || changes.Count == 0)
            return;
        var hasRow = UserProfile.PlayerId.Length > 0 && OwnOffer.Date.Length > 0;
        if (hasRow)
            UpdateRow("own offer", OwnOfferTable, OwnOfferKey, [.. changes]);
    }
}
