using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the cloud how the season's sale is seen and bought. Players are grouped by what they have paid before, and
/// each group has a row.
/// </summary>
public sealed partial class CloudGateway
{
    private const string SaleTable = "PL_ThemeSaleConditionsData";

    /// <summary>Each group has a second row with this ending, which counts visits and purchases.</summary>
    private const string VisitsEnding = "_2017";

    /// <summary>Counters of a row, besides those for each store.</summary>
    private static readonly string[] SaleCounters =
    [
        "PurchasedUsersFromButton",
        "CoinsPurchasedFromButton",
        "BundlesPurchasedFromButton",
        "PurchasedUsersFromPopup",
        "CoinsPurchasedFromPopup",
        "BundlesPurchasedFromPopup",
        "SaleButtonClicked",
        "PopupViewed",
    ];

    /// <summary>
    /// Groups of players by the price at which the sale offers them something: "Paying_4_99" is 4.99 dollars.
    /// </summary>
    public enum ThemeSaleCondition
    {
        Non_Paying = 1,
        Paying_4_99 = 2,
        Paying_9_99 = 3,
        Paying_19_99 = 4,
        Paying_49_99 = 5,
        Paying_79_99 = 6,
    }

    /// <summary>
    /// Counts a player who sees the sale for the first time, and makes the group's row for the first of them. The
    /// setting named like the group becomes 1.
    /// </summary>
    /// <param name="condition">The player's group: a name of <see cref="ThemeSaleCondition"/>.</param>
    public void CountPlayerInSale(string condition)
    {
        if (!IsCloudAvailable || WaitsForUser(() => CountPlayerInSale(condition)))
            return;
        var firstRow = Zeros(
            new Row { ["ConditionTitle"] = condition, ["TotalAffectedUsers"] = 1 },
            [.. SaleCounters, .. Stores]
        );
        CountOrMake(SaleTable, firstRow, Raise("TotalAffectedUsers"), _ => Settings.SetInt(condition, 1));
    }

    /// <summary>Something was bought in the sale: raises the counter of the store to which this game belongs.</summary>
    public void CountSaleStore(string condition) => RaiseInSale(condition, UserProfile.Instance.Platform);

    /// <summary>The window of the sale has closed.</summary>
    /// <param name="condition">The player's group: a name of <see cref="ThemeSaleCondition"/>.</param>
    /// <param name="type">What the player has bought.</param>
    /// <param name="isFromPopup">The window had opened by itself, not by the sale's button.</param>
    public void CountSaleVisit(string condition, PurchaseType type, bool isFromPopup)
    {
        var row = condition + VisitsEnding;
        var seen = isFromPopup ? "PopupViewed" : "SaleButtonClicked";
        if (type == PurchaseType.None)
        {
            RaiseInSale(row, seen);
            return;
        }

        var way = isFromPopup ? "FromPopup" : "FromButton";
        var goods = type == PurchaseType.Coins ? "Coins" : "Bundles";
        RaiseInSale(row, seen, $"PurchasedUsers{way}", $"{goods}Purchased{way}");
    }

    private void RaiseInSale(string title, params string[] counters)
    {
        if (!IsCloudAvailable || WaitsForUser(() => RaiseInSale(title, counters)))
            return;
        UpdateRow("sale", SaleTable, new Row { ["ConditionTitle"] = title }, Raise(counters));
    }
}
