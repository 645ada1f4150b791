using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How a sale is seen and bought by those who pay nothing, little or much.</summary>
public sealed partial class CloudGateway
{
    private const string SaleTable = "PL_ThemeSaleConditionsData", FunnelEnding = "_2017";

    /// <summary>What players paid before.</summary>
    public enum ThemeSaleCondition
    {
        Non_Paying = 1,
        Paying_4_99 = 2,
        Paying_9_99 = 3,
        Paying_19_99 = 4,
        Paying_49_99 = 5,
        Paying_79_99 = 6,
    }

    /// <summary>This player has met the sale. The setting of the condition's name tells that they have been counted.</summary>
    public void CountPlayerInSale(string condition)
    {
        if (!IsCloudAvailable || WaitsForUser(() => CountPlayerInSale(condition))) return;
        string[] ways = ["FromButton", "FromPopup"];
        var fresh = Zeros(new Row { ["ConditionTitle"] = condition, ["TotalAffectedUsers"] = 1 },
            [.. ways.SelectMany(way => (string[])[$"PurchasedUsers{way}", $"CoinsPurchased{way}", $"BundlesPurchased{way}"]), "SaleButtonClicked", "PopupViewed", .. Stores]);
        CountOrMake(SaleTable, fresh, Raise("TotalAffectedUsers"), _ => Settings.SetInt(condition, 1));
    }

    /// <summary>Something was bought in the sale, in this store.</summary>
    public void CountSaleStore(string condition) => CountSale(condition, UserProfile.Instance.Platform);

    /// <param name="condition">What the player paid before.</param>
    /// <param name="type">What was bought.</param>
    /// <param name="isFromPopup">The sale opened by itself; if not, by its button.</param>
    public void CountSaleVisit(string condition, PurchaseType type, bool isFromPopup)
    {
        var way = isFromPopup ? "FromPopup" : "FromButton";
        string[] bought = type == PurchaseType.None ? [] : [$"PurchasedUsers{way}", $"{(type == PurchaseType.Coins ? "Coins" : "Bundles")}Purchased{way}"];
        CountSale(condition + FunnelEnding, [isFromPopup ? "PopupViewed" : "SaleButtonClicked", .. bought]);
    }

    private void CountSale(string title, params string[] counters)
    {
        if (IsCloudAvailable && !WaitsForUser(() => CountSale(title, counters))) UpdateRow("sale", SaleTable, new Row { ["ConditionTitle"] = title }, Raise(counters));
    }
}
