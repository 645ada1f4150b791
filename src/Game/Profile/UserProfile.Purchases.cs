using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player has bought: the file of purchases, counts, and what kind of buyer they are.</summary>
public sealed partial class UserProfile
{
    /// <summary>Settings keys: how often the player has bought something and seen the shop, in total and since the last new level, and 1 for buyers.</summary>
    internal const string BuysKey = "TotalInAppCount", ShopKey = "ShopOpenCount", LevelBuysKey = "LevelPurchaseCount", LevelShopKey = "LevelShopCount", HasBoughtKey = "PurchaseStatus";

    private const string PurchaseElement = "PurchasedProduct", OrderAttribute = "order", ShopBeforeBuyKey = "ShopCountBeforePurchase", FirstBuyKey = "FirstInAppDetails";

    private const float BigPrice = 9.99f;
    private const int ManyBuys = 3;

    // ---- Counts ----

    /// <summary>How often the player has bought something.</summary>
    public static int GetTotalInAppCount() => Settings.GetInt(BuysKey);

    public void UpdateTotalInAppCount()
    {
        Settings.CountUp(BuysKey);
        Settings.CountUp(LevelBuysKey);
    }

    public static int GetShopOpenCount() => Settings.GetInt(ShopKey);

    public int GetShopCountBeforePurchase() => Settings.GetInt(ShopBeforeBuyKey);

    public void UpdateShopOpenCount()
    {
        Settings.CountUp(ShopKey);
        UpdatePurchaseShopOpen();
        if (GetTotalInAppCount() > 0) Settings.CountUp(LevelShopKey);
    }

    public void UpdatePurchaseShopOpen() => Settings.CountUp(ShopBeforeBuyKey);

    public void ResetShopCountOnPurchase() => Settings.SetInt(ShopBeforeBuyKey, 0);

    // ---- The file ----

    /// <summary>Whether a purchase has been granted, by the store's order.</summary>
    public bool HasOrder(string order) => order.Length > 0 && xdoc_purchaseDetails?.Descendants(PurchaseElement).Any(one => one.Attribute(OrderAttribute)?.Value == order) == true;

    /// <param name="sku">The product.</param>
    /// <param name="price">As the store shows it.</param>
    /// <param name="CoinsBalance">Before the product's own coins.</param>
    /// <param name="ReasonId">-1 if there is none.</param>
    /// <param name="order">The store's.</param>
    public void CreatePurchaseDetailsNode(string sku, string price, int CoinsBalance, int ReasonId, string order = "")
    {
        if (xdoc_purchaseDetails?.Root is not { } root) return;
        var date = Clock.Local.ToString(CultureInfo.InvariantCulture);
        root.Add(new XElement(PurchaseElement,
            new XAttribute("id", root.Elements(PurchaseElement).Count() + 1),
            new XAttribute("sku", sku),
            new XAttribute(OrderAttribute, order),
            new XAttribute("price", price),
            new XAttribute("date", date),
            new XAttribute("levelNumber", LastUnlokedLevel),
            new XAttribute("balance", CoinsBalance),
            new XAttribute("reason", ReasonId),
            new XAttribute("fbLogin", FacebookManager.instance.isUserLoggedIn() ? "true" : "false"),
            new XAttribute("currentEpisode", GetEpisodeNumberFromLevelNumber(LastUnlokedLevel, "")),
            new XAttribute("levelRetry", LastLevelRetry)));
        Settings.SetText("InAppPurchasedDay", date);
        SavePurchaseFile();
        Paying_NonPayingMangaer.instance.GetHighestPurchasedSkuPrice();
        ReadPurchaseDetails(true);
    }

    /// <summary>Finds out what kind of buyer the player is.</summary>
    public void ReadPurchaseDetails(bool shouldUpdateData)
    {
        if (xdoc_purchaseDetails is null) return;
        var purchases = xdoc_purchaseDetails.Descendants(PurchaseElement).ToList();
        var products = purchases.Select(one => one.Attribute("sku")?.Value).OfType<string>().ToList();
        var isBig = products.Sum(GetBasePriceFromSku) > BigPrice || products.Exists(highpriceskus.Contains);
        PayingUserType = (purchases.Count, isBig) switch
        {
            (0, false) => "Normal",
            ( >= ManyBuys, true) => "Both",
            (_, true) => "Whale",
            ( >= ManyBuys, false) => "Frequent",
            _ => "BabyFish",
        };
        if (shouldUpdateData && Constants.AWSSync && isInternetAvailable() && purchases.Count > 0 && GetTotalInAppCount() > 0) DataBaseManager.instance.UpdatePayingUserData();
    }

    /// <summary>0 for a product that the catalogue does not know.</summary>
    public float GetBasePriceFromSku(string sku) => InAppDataManager.Instance.GetSkuDataForKey(sku)?.BasePrice ?? 0;

    // ---- Reports ----

    /// <summary>Tells of a purchase, for players who have agreed to that.</summary>
    public void FlurryForInapp(string ProductId, string lastScreen, int FlurryInappreasonId)
    {
        if (ProductId.Length == 0 || InAppDataManager.Instance.GetSkuDataForKey(ProductId) is not { } product) return;
        Settings.SetInt(HasBoughtKey, 1);
        var count = GetTotalInAppCount();
        if (count == 1 && GetLevelData(LastUnlokedLevel, "") is { } level)
            Settings.SetText(FirstBuyKey, string.Create(CultureInfo.InvariantCulture, $"{product.baseprice}_{FlurryInappreasonId}_LN-{LastUnlokedLevel}_Retry-{level.LevelRetry}"));
        Online.Telemetry.Event("purchase", ("value", product.priceamountmicros), ("currency", InAppDataManager.Instance.CurrancyCode), ("ProductSku", ProductId),
            ("InAppCount", count), ("UserType", count < 2 ? "NonPaying" : "Paying"), ("UniqueId", uniqueId), ("CampaignSource", CampaignManager.Instance.CampaignSource));
        ReadPurchaseDetails(true);
    }
}
