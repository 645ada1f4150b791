namespace Pelloria.Game;

/// <summary>
/// The player has seen an offer somewhere, and may have bought something of it there. Names the counters in the cloud
/// that such a visit raises.
/// </summary>
/// <param name="Place">Where the offer was shown.</param>
/// <param name="Bought">None if the offer was only seen.</param>
/// <param name="IsOpenedByPlayer">The player has opened the offer's window; otherwise it opened by itself.</param>
internal readonly record struct OfferVisit(OfferPlace Place, PurchaseType Bought, bool IsOpenedByPlayer = false)
{
    private bool IsPurchaseCounted => Bought != PurchaseType.None && OfferCounters.PlacesWithPurchases.Contains(Place);

    /// <summary>The counters in the player's own row of the offer.</summary>
    internal List<string> CountersOfPlayer()
    {
        var counters = CountersOfBothRows();
        if (IsPurchaseCounted)
            counters.Add(nameof(PlayerOfferRow.TotalSalePurchases));
        return counters;
    }

    /// <summary>The counters in the row that counts all players.</summary>
    internal List<string> CountersOfAll()
    {
        var counters = CountersOfBothRows();
        if (IsPurchaseCounted)
        {
            // Each store for which the game is built has a counter with its name.
            counters.Add(BuildInfo.Platform);
            counters.Add(OfferCounters.PurchasesFrom(Place));
        }

        return counters;
    }

    /// <summary>The counters that the player's own row and the row of all players have in common.</summary>
    private List<string> CountersOfBothRows()
    {
        List<string> counters = [];
        if (Place == OfferPlace.OfferPopup)
            counters.Add(OfferCounters.PopupsSeen);
        if (Place == OfferPlace.OfferPopup && IsOpenedByPlayer)
            counters.Add(OfferCounters.PopupsOpenedByPlayer);
        if (IsPurchaseCounted)
        {
            var isCoins = Bought == PurchaseType.Coins;
            counters.Add(isCoins ? OfferCounters.CoinsFrom(Place) : OfferCounters.BundlesFrom(Place));
        }

        return counters;
    }
}
