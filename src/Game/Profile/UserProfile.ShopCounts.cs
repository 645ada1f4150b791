using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts how often the player buys something with money, and how often they look into the shop.</summary>
public sealed partial class UserProfile
{
    /// <summary>
    /// Settings keys: how often the player has bought something and seen the shop, in total and since the last new
    /// level, and 1 for buyers.
    /// </summary>
    internal const string BuysKey = "TotalInAppCount",
        ShopKey = "ShopOpenCount",
        LevelBuysKey = "LevelPurchaseCount",
        LevelShopKey = "LevelShopCount",
        HasBoughtKey = "PurchaseStatus";

    /// <summary>Settings key: visits to the shop since the last purchase.</summary>
    private const string ShopBeforeBuyKey = "ShopCountBeforePurchase";

    /// <summary>How often the player has bought something.</summary>
    public static int GetPurchaseCount() => Settings.GetInt(BuysKey);

    public void CountPurchase()
    {
        Settings.CountUp(BuysKey);
        Settings.CountUp(LevelBuysKey);
    }

    public static int GetShopVisits() => Settings.GetInt(ShopKey);

    public int GetShopVisitsBeforePurchase() => Settings.GetInt(ShopBeforeBuyKey);

    public void CountShopVisit()
    {
        Settings.CountUp(ShopKey);
        CountShopVisitBeforePurchase();
        if (GetPurchaseCount() > 0)
            Settings.CountUp(LevelShopKey);
    }

    public void CountShopVisitBeforePurchase() => Settings.CountUp(ShopBeforeBuyKey);

    public void ResetShopVisitsBeforePurchase() => Settings.SetInt(ShopBeforeBuyKey, 0);
}
