namespace Pelloria.Game;

/// <summary>
/// Sells boosts for coins in the window before a level, and takes them back for the same price while it is open. Coins
/// and stock change in one call, so they are saved together.
/// </summary>
/// <param name="ownPrices">
/// The window's own prices, in the order of <see cref="Power.Boosts"/>. Boosts beyond the end of the list cost what
/// <see cref="Power"/> says.
/// </param>
internal sealed class BoostPurchases(List<int> ownPrices)
{
    /// <summary>The price of each boost that was bought, and not given back, since the last report.</summary>
    private readonly Dictionary<int, int> unreported = [];

    /// <param name="id">That of a boost. Other powers have no price here.</param>
    internal int PriceOf(int id)
    {
        var (place, power) = Power.Boosts.Index().First(one => one.Item.Id == id);
        return place < ownPrices.Count ? ownPrices[place] : power.Boost!.Price;
    }

    /// <returns>False if the player has too few coins.</returns>
    internal bool TryBuy(BoostChoice boost)
    {
        var price = PriceOf(boost.PowerId);
        if (!Wallet.Spend(price))
            return false;
        boost.MarkBought();
        OwnedPowers.Add(boost.PowerId, 1);
        unreported[boost.PowerId] = price;
        return true;
    }

    internal void Refund(BoostChoice boost)
    {
        var price = PriceOf(boost.PowerId);
        boost.ClearSelection();
        Wallet.Refund(price);
        OwnedPowers.Add(boost.PowerId, -1);
        unreported.Remove(boost.PowerId);
    }

    /// <summary>Called when the window closes: from then on nothing can be given back.</summary>
    internal void Report()
    {
        foreach (var (boost, price) in unreported)
            Analytics.Instance.LogPowerPurchase(boost, price);
        unreported.Clear();
    }
}
