namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud what the player does with the personal offer at one place. Made when the player sees the offer,
/// and still counts for that one if it has ended since: the last purchase ends an offer.
/// </summary>
/// <param name="place">Where the offer is shown.</param>
internal sealed class OfferVisitCounter(OfferPlace place)
{
    /// <summary>The key of the row that counts this offer over all players.</summary>
    private readonly string offerKey = CloudOffer.CountKey;

    /// <param name="bought">None if the player has only seen the offer.</param>
    /// <param name="isOpenedByPlayer">The player has opened the offer's window; otherwise it opened by itself.</param>
    internal void Count(PurchaseType bought, bool isOpenedByPlayer = false) =>
        OfferCounts.CountVisit(offerKey, new OfferVisit(place, bought, isOpenedByPlayer));
}
