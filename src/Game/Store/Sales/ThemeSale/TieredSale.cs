using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of those sales of a season whose products depend on the highest price that the player has paid. The cloud
/// counts how each such group of players sees the sale and buys in it.
/// </summary>
public abstract class TieredSale : ThemeSale
{
    /// <summary>The cloud's name for the group of players who have never paid.</summary>
    private const string NeverPaid = "Non_Paying";

    /// <summary>
    /// The group of players to which this one belongs, as the cloud names it: <see cref="NeverPaid"/>, or "Paying_9_99"
    /// for those who are offered something for 9.99 dollars.
    /// </summary>
    private string playerGroup = "";

    /// <summary>What the player has bought in this window.</summary>
    private PurchaseType bought;

    protected static PayingPlayers Payers => PayingPlayers.Instance;

    /// <summary>The window opens by itself, not by the sale's button.</summary>
    protected abstract bool IsPopup { get; }

    /// <summary>What this player may buy: coins and a bundle.</summary>
    protected List<CatalogueProduct> Products { get; private set; } = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        Products = Payers.ChooseSaleProducts();
        playerGroup = Payers.IsPayingUser ? GroupOf(Products.FirstOrDefault()?.BasePrice ?? 0) : NeverPaid;
        SaleCounts.CountPlayerOnce(playerGroup);
    }

    private static string GroupOf(float price) =>
        "Paying_" + price.ToString(CultureInfo.InvariantCulture).Replace('.', '_');

    protected override void OnBought(string sku)
    {
        base.OnBought(sku);
        bought = CatalogueProduct.TypeOf(sku);
        // The counts by store leave out the window that the button opens, and players who had never paid. CountVisit
        // counts all purchases.
        if (IsPopup && playerGroup != NeverPaid)
            SaleCounts.CountPurchaseInStore(playerGroup);
    }

    protected override void OnClosed()
    {
        base.OnClosed();
        SaleCounts.CountVisit(playerGroup, bought, IsPopup);
    }
}
