using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how the season's sale is seen and bought. Players are grouped by the price at which the sale
/// offers them something: see <see cref="TieredSale"/>. Each group has two rows.
/// </summary>
public sealed partial class CloudGateway
{
    private const string SaleTable = "PL_ThemeSaleConditionsData";

    /// <summary>
    /// The column with the name of the row: that of the group, or that with <see cref="VisitsEnding"/>.
    /// </summary>
    private const string SaleRowColumn = "ConditionTitle";

    /// <summary>The name of a group's second row ends with this. It counts visits and purchases.</summary>
    private const string VisitsEnding = "_2017";

    private const string SalePlayersColumn = "TotalAffectedUsers",
        SaleButtonColumn = "SaleButtonClicked",
        SalePopupColumn = "PopupViewed";

    /// <summary>Counters of a row, besides those for each store.</summary>
    private static readonly string[] SaleCounters =
    [
        "PurchasedUsersFromButton",
        "CoinsPurchasedFromButton",
        "BundlesPurchasedFromButton",
        "PurchasedUsersFromPopup",
        "CoinsPurchasedFromPopup",
        "BundlesPurchasedFromPopup",
        SaleButtonColumn,
        SalePopupColumn,
    ];

    /// <summary>
    /// Counts a player who sees the sale for the first time, and makes the group's row for the first of them. The
    /// setting named like the group becomes 1.
    /// </summary>
    public void CountPlayerInSale(string group)
    {
        if (!IsCloudAvailable || WaitsForUser(() => CountPlayerInSale(group)))
            return;
        var firstRow = Zeros(
            new Row { [SaleRowColumn] = group, [SalePlayersColumn] = 1 },
            [.. SaleCounters, .. Stores]
        );
        CountOrMake(SaleTable, firstRow, Raise(SalePlayersColumn), _ => Settings.SetInt(group, 1));
    }

    /// <summary>Something was bought in the sale: raises the counter of the store to which this game belongs.</summary>
    public void CountSaleStore(string group) => RaiseInSale(group, BuildInfo.Platform);

    /// <summary>The window of the sale has closed.</summary>
    /// <param name="group">The player's group.</param>
    /// <param name="bought">What the player has bought.</param>
    /// <param name="isFromPopup">The window had opened by itself, not by the sale's button.</param>
    public void CountSaleVisit(string group, PurchaseType bought, bool isFromPopup)
    {
        var row = group + VisitsEnding;
        var seen = isFromPopup ? SalePopupColumn : SaleButtonColumn;
        if (bought == PurchaseType.None)
        {
            RaiseInSale(row, seen);
            return;
        }

        // Two of the columns in SaleCounters, such as "PurchasedUsersFromPopup" and "CoinsPurchasedFromPopup".
        var way = isFromPopup ? "FromPopup" : "FromButton";
        var goods = bought == PurchaseType.Coins ? "Coins" : "Bundles";
        RaiseInSale(row, seen, $"PurchasedUsers{way}", $"{goods}Purchased{way}");
    }

    private void RaiseInSale(string row, params string[] counters)
    {
        if (!IsCloudAvailable || WaitsForUser(() => RaiseInSale(row, counters)))
            return;
        UpdateRow("sale", SaleTable, new Row { [SaleRowColumn] = row }, Raise(counters));
    }
}
