using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Buys a boost for coins, and takes it back for the same price while the window is open. Coins, stock and the mark on
/// the boost change in one call, so they are saved together.
/// </summary>
public partial class BoostScreen
{
    /// <summary>
    /// This window's own prices, in the order of the buttons. Boosts beyond the end of the list cost what
    /// <see cref="Power"/> says.
    /// </summary>
    public List<int> Prices = [];

    /// <summary>
    /// The price of each boost that was bought and kept since the window opened. They are reported when it closes.
    /// </summary>
    private readonly Dictionary<int, int> purchasedPowers = [];

    private int PriceOf(int id)
    {
        var place = Array.FindIndex(Power.Boosts, boost => boost.Id == id);
        return place < Prices.Count ? Prices[place] : Power.Boosts[place].Boost!.Price;
    }

    private void Buy(PowerChoice boost)
    {
        var price = PriceOf(boost.PowerId);
        if (!Wallet.Spend(price))
        {
            ShopScreen.Open(ScreenNames.BoostScreen + boost.PowerId.ToString(CultureInfo.InvariantCulture));
            return;
        }

        boost.MarkBought();
        AddToStock(boost.PowerId, 1);
        purchasedPowers[boost.PowerId] = price;
        ShowBoostButton(boost.PowerId);
        HideBoostHelp();
    }

    private void GiveBack(PowerChoice boost)
    {
        boost.ClearMarks();
        // The coins come back without a kind: they are neither won nor bought, and have not been spent after all.
        CoinTotal.Spent.Set(CoinTotal.Spent.Count - PriceOf(boost.PowerId));
        Wallet.Add(PriceOf(boost.PowerId));
        AddToStock(boost.PowerId, -1);
        purchasedPowers.Remove(boost.PowerId);
        ShowBoostButton(boost.PowerId);
    }

    /// <summary>Gives back all that was bought since the window opened.</summary>
    protected void GiveBackAll()
    {
        foreach (var boost in OfferedBoosts.FindAll(boost => boost.IsBoughtAhead))
            GiveBack(boost);
    }

    private static void AddToStock(int id, int count) => OwnedPowers.Add(id, count);
}
