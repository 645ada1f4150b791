using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how often the offers for single players are seen and bought. Each offer has two rows: the
/// player's own one, and one that counts all players.
/// </summary>
internal static class OfferCounts
{
    internal const string OfferTable = "PL_DynamicOffersAllData",
        PlayerOfferTable = "PL_DynamicOffersIndividualsData";

    /// <summary>Counts the players to whom an offer has been announced.</summary>
    private const string AnnouncementsColumn = "TotalAffectedUsers";

    /// <summary>What the row of all players counts besides them.</summary>
    private static string[] OtherColumns =>
        [
            .. OfferCounters.PlacesWithPurchases.SelectMany(PurchaseCountersOf),
            OfferCounters.PopupsSeen,
            OfferCounters.PopupsOpenedByPlayer,
            .. SharedCounters.StoreColumns,
        ];

    private static string[] PurchaseCountersOf(OfferPlace place) =>
        [OfferCounters.PurchasesFrom(place), OfferCounters.CoinsFrom(place), OfferCounters.BundlesFrom(place)];

    /// <summary>
    /// Counts a player to whom an offer has been announced. The first such player makes the row that counts all
    /// players.
    /// </summary>
    /// <param name="offerKey">Key of that row: see <see cref="CloudOffer.CountKey"/>.</param>
    internal static void CountAnnouncement(string offerKey)
    {
        if (!CloudAccess.IsAvailable)
            return;
        var firstRow = new Row { ["OfferTitle"] = offerKey, [AnnouncementsColumn] = 1 };
        SharedCounters.AddZeros(firstRow, OtherColumns);
        var oneMore = SharedCounters.Increment(AnnouncementsColumn);
        SharedCounters.IncrementOrCreate(OfferTable, firstRow, oneMore, _ => MarkCounted(offerKey));
    }

    /// <summary>
    /// Stores in the settings that the player was counted, under the key of the row. Nothing reads it.
    /// </summary>
    private static void MarkCounted(string offerKey) => Settings.SetInt(offerKey, 1);

    /// <summary>Counts in both rows that the player has seen an offer, or has bought something of it.</summary>
    /// <param name="offerKey">Key of the row that counts all players.</param>
    internal static void CountVisit(string offerKey, OfferVisit visit)
    {
        List<Change> changesOfPlayer = [.. SharedCounters.Increment(visit.CountersOfPlayer())];
        if (visit.Place == OfferPlace.ShopScreen)
            changesOfPlayer.Add(Change.AddOrCreate(OfferCounters.ShopVisits));
        ChangePlayersRow(changesOfPlayer);

        var countersOfAll = visit.CountersOfAll();
        if (Internet.IsReachable && countersOfAll.Count > 0)
            CloudRow.Update(OfferTable, new Row { ["OfferTitle"] = offerKey }, SharedCounters.Increment(countersOfAll));
    }

    /// <summary>The player has looked at the countdown to the offer.</summary>
    internal static void CountCountdownTap() => ChangePlayersRow([Change.AddOrCreate(OfferCounters.CountdownTaps)]);

    private static void ChangePlayersRow(List<Change> changes)
    {
        if (!Internet.IsReachable || changes.Count == 0)
            return;
        var hasRow = UserProfile.PlayerId.Length > 0 && CloudOffer.Current.Date.Length > 0;
        if (hasRow)
            CloudRow.Update(PlayerOfferTable, CloudOffer.PlayerRowKey, [.. changes]);
    }
}
