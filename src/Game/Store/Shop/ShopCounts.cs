using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts how often the player buys something with money, and how often they look into the shop or a sale.
/// </summary>
public static class ShopCounts
{
    /// <summary>Settings keys of counts that never start over.</summary>
    internal const string PurchasesKey = "TotalInAppCount",
        VisitsKey = "ShopOpenCount";

    /// <summary>Settings keys of counts that start over with each new level.</summary>
    internal const string LevelPurchasesKey = "LevelPurchaseCount",
        LevelVisitsKey = "LevelShopCount";

    private const string VisitsSincePurchaseKey = "ShopCountBeforePurchase",
        HasBoughtKey = "PurchaseStatus";

    /// <summary>
    /// How often the player has bought something, or got coins from the makers by hand (<see cref="GrantedCoins"/>). If
    /// the cloud has a higher count, that holds.
    /// </summary>
    public static int Purchases => Settings.GetInt(PurchasesKey);

    public static int Visits => Settings.GetInt(VisitsKey);

    /// <summary>
    /// Visits to the shop and to sales since the player last chose a product there. What they buy in
    /// <see cref="CommonSale"/> does not start this count over.
    /// </summary>
    public static int VisitsSincePurchase => Settings.GetInt(VisitsSincePurchaseKey);

    /// <summary>The player has bought something on this device.</summary>
    internal static bool HasBought => Settings.GetInt(HasBoughtKey) != 0;

    internal static void MarkAsBuyer() => Settings.SetInt(HasBoughtKey, 1);

    public static void CountPurchase()
    {
        Settings.Increment(PurchasesKey);
        Settings.Increment(LevelPurchasesKey);
    }

    public static void CountVisit()
    {
        Settings.Increment(VisitsKey);
        Settings.Increment(VisitsSincePurchaseKey);
        // Reports have this count for buyers only.
        if (Purchases > 0)
            Settings.Increment(LevelVisitsKey);
    }

    public static void ResetVisitsSincePurchase() => Settings.SetInt(VisitsSincePurchaseKey, 0);
}
