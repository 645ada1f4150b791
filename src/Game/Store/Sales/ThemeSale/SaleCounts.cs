using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how the season's sale is seen and bought. Players are grouped by the price at which the sale
/// offers them something: see <see cref="TieredSale"/>. Each group has two rows.
/// </summary>
internal static class SaleCounts
{
    private const string Table = "PL_ThemeSaleConditionsData";

    /// <summary>
    /// The column with the name of the row: that of the group, or that with <see cref="VisitsEnding"/>.
    /// </summary>
    private const string RowColumn = "ConditionTitle";

    /// <summary>
    /// The name of a group's second row ends with this. It counts visits and purchases, and the makers have written it
    /// themselves: the game makes only the first one.
    /// </summary>
    private const string VisitsEnding = "_2017";

    private const string PlayersColumn = "TotalAffectedUsers";

    /// <summary>The counters for one way to the window of the sale.</summary>
    private sealed record Way(string Visits, string Buyers, string Coins, string Bundles);

    private static readonly Way ByButton = new(
        Visits: "SaleButtonClicked",
        Buyers: "PurchasedUsersFromButton",
        Coins: "CoinsPurchasedFromButton",
        Bundles: "BundlesPurchasedFromButton"
    );

    /// <summary>The window has opened by itself.</summary>
    private static readonly Way ByItself = new(
        Visits: "PopupViewed",
        Buyers: "PurchasedUsersFromPopup",
        Coins: "CoinsPurchasedFromPopup",
        Bundles: "BundlesPurchasedFromPopup"
    );

    /// <summary>Counters of a row, besides those for each store.</summary>
    private static readonly string[] Counters =
    [
        ByButton.Buyers,
        ByButton.Coins,
        ByButton.Bundles,
        ByItself.Buyers,
        ByItself.Coins,
        ByItself.Bundles,
        ByButton.Visits,
        ByItself.Visits,
    ];

    /// <summary>
    /// Counts a player who sees the sale for the first time as one of this group, and makes the group's row for the
    /// first of them. The settings key that says so has the name of the group.
    /// </summary>
    internal static void CountPlayerOnce(string group)
    {
        var isCounted = Settings.GetInt(group) != 0;
        if (isCounted || !CloudAccess.IsAvailable)
            return;
        if (CloudAccess.DeferUntilSessionOpens(() => CountPlayerOnce(group)))
            return;

        var firstRow = new Row { [RowColumn] = group, [PlayersColumn] = 1 };
        SharedCounters.AddZeros(firstRow, [.. Counters, .. SharedCounters.StoreColumns]);
        var oneMore = SharedCounters.Increment(PlayersColumn);
        SharedCounters.IncrementOrCreate(Table, firstRow, oneMore, _ => Settings.SetInt(group, 1));
    }

    /// <summary>Something was bought in the sale: raises the counter of the store to which this game belongs.</summary>
    internal static void CountPurchaseInStore(string group) => Raise(group, BuildInfo.Platform);

    /// <summary>The window of the sale has closed.</summary>
    /// <param name="group">The player's group.</param>
    /// <param name="bought">What the player has bought.</param>
    /// <param name="isFromPopup">The window had opened by itself, not by the sale's button.</param>
    internal static void CountVisit(string group, PurchaseType bought, bool isFromPopup)
    {
        var row = group + VisitsEnding;
        var way = isFromPopup ? ByItself : ByButton;
        if (bought == PurchaseType.None)
            Raise(row, way.Visits);
        else
            Raise(row, way.Visits, way.Buyers, bought == PurchaseType.Coins ? way.Coins : way.Bundles);
    }

    private static void Raise(string row, params string[] counters)
    {
        if (!CloudAccess.IsAvailable || CloudAccess.DeferUntilSessionOpens(() => Raise(row, counters)))
            return;
        CloudRow.Update(Table, new Row { [RowColumn] = row }, SharedCounters.Increment(counters));
    }
}
