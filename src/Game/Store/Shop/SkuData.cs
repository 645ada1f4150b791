namespace Pelloria.Game;

/// <summary>One thing that a purchase brings.</summary>
public sealed class PurchaseRewards
{
    public string rewardtype = "";
    public int rewardvalue;
}

/// <summary>A product of the catalogue.</summary>
public sealed class SkuData
{
    public string sku = "";
    public string currencycode = "";
    public string price = "";
    public string baseprice = "";
    public bool isconsumable;
    public string id = "";
    public string rewardtext = "";
    public string inappdescription = "";
    public List<PurchaseRewards> purchaserewardsdata = [];
    public string priceamountmicros = "";
    public string discount = "";
    public string actualprice = "";
}
