namespace Pelloria.Game;

public sealed partial class UserProfile
{
    /// <summary>All products that were bought on this device, oldest first.</summary>
    public IEnumerable<string> BoughtSkus => PurchaseDocument?.Descendants(PurchaseElement).Select(one => one.Attribute("sku")?.Value).OfType<string>() ?? [];

    /// <summary>Makes the player an offer by what they have bought so far. Products that are not sold any more don't count.</summary>
    public void MakeOffer()
    {
        var bought = CloudGateway.Instance.PurchasedKinds.Select(PurchaseManager.Instance.FindByDescription).OfType<CatalogueProduct>();
        if (OfferChoice.From([.. bought.Select(one => one.BasePrice)]) is not { } choice) return;
        CloudGateway.Instance.GiveOffer(choice.OfferId);
        CloudGateway.Instance.ReportOfferChoice(choice);
    }
}
