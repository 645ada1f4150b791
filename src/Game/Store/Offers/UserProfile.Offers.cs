namespace Pelloria.Game;

public sealed partial class UserProfile
{
    /// <summary>All products that were bought on this device, oldest first.</summary>
    public IEnumerable<string> BoughtSkus => xdoc_purchaseDetails?.Descendants(PurchaseElement).Select(one => one.Attribute("sku")?.Value).OfType<string>() ?? [];

    /// <summary>Makes the player an offer by what they have bought so far. Products that are not sold any more don't count.</summary>
    public void CheckForOffer()
    {
        var bought = DataBaseManager.instance.lstUserInAppTypes.Select(InAppDataManager.Instance.GetSkuDataForDescriptions).OfType<SkuData>();
        if (OfferChoice.From([.. bought.Select(one => one.BasePrice)]) is not { } choice) return;
        DataBaseManager.instance.SetUserOfferId(choice.OfferId);
        DataBaseManager.instance.UpdateConditionalOfferData(choice);
    }
}
