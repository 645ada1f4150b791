using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Purchases and their products.</summary>
public sealed class InAppDataManager : Singleton<InAppDataManager>
{
    /// <summary>Purchases of an earlier installation are being given back.</summary>
    public bool CalledFromAwake;

    /// <summary>The store's currency, and the order of the last purchase.</summary>
    public string CurrancyCode = "", OrderReceiptId = "";

    /// <summary>The catalogue.</summary>
    public List<SkuData> InAppData = [];

    /// <summary>The catalogue's entry of a product.</summary>
    public SkuData? GetSkuDataForKey(string product) => InAppData.Find(one => one.sku == product);

    /// <summary>The same by the name that purchases have in the cloud.</summary>
    public SkuData? GetSkuDataForDescriptions(string description) => InAppData.Find(one => one.inappdescription == description);

    /// <summary>A purchase has ended: the product, and whether it went through.</summary>
    public static event Action<string, bool>? OnPurchaseCompleted;

    public void TellPurchase(string product, bool isDone) => Listeners.Call(OnPurchaseCompleted, product, isDone);
}
