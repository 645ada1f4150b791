namespace Pelloria.Game;

/// <summary>One thing that a purchase brings: "coin", "power-1" ... with its count, "power-20" with hours, or "AdRemove".</summary>
public sealed class PurchaseRewards
{
    public const string Coins = "coin", HoursOfLives = "power-20", NoAds = "AdRemove";

    public string rewardtype = "";
    public int rewardvalue;
}

/// <summary>A product of the catalogue. Windows share it: the store writes its own price into it, an offer its own goods.</summary>
public sealed class SkuData
{
    public string sku = "";

    /// <summary>Three letters, and the price as players read it: the store's own once it has answered.</summary>
    public string currencycode = "", price = "";

    /// <summary>In dollars, and the same as a number.</summary>
    public string baseprice = "";

    public float priceamountmicros;

    /// <summary>1: can be bought again and again.</summary>
    public int isconsumable;

    /// <summary>12 and 13 are on sale for everybody, 14 to 23 for buyers.</summary>
    public int id;

    /// <summary>Its coins.</summary>
    public string rewardtext = "";

    /// <summary>What kind of purchase it is in the cloud.</summary>
    public string inappdescription = "";

    public List<PurchaseRewards> purchaserewardsdata = [];

    /// <summary>Percent.</summary>
    public int discount;

    /// <summary>What the same goods cost by themselves.</summary>
    public string actualprice = "";

    public bool IsBundle => IsBundleSku(sku);

    public float BasePrice => baseprice.TryParseFloat(0);

    public int Coins => rewardtext.TryParseInt(0);

    public static bool IsBundleSku(string sku) => sku.Contains("bundle", StringComparison.Ordinal);

    public int CountOf(string reward) => purchaserewardsdata.Find(one => one.rewardtype == reward)?.rewardvalue ?? 0;
}

/// <summary>On a button or row that sells something.</summary>
public sealed class StoreSKU : Engine.Component
{
    public string sku = "";
    public bool isConsumable;

    public void Take(SkuData product) => (sku, isConsumable) = (product.sku, product.isconsumable == 1);
}
