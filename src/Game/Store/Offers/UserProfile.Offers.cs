namespace Pelloria.Game;

/// <summary>Chooses an offer for the player by what they have bought.</summary>
public sealed partial class UserProfile
{
    /// <summary>The products of all purchases on this device, the oldest first.</summary>
    public IEnumerable<string> BoughtSkus
    {
        get
        {
            var purchases = PurchaseDocument?.Descendants(PurchaseElement) ?? [];
            return purchases.Select(purchase => purchase.Attribute("sku")?.Value).OfType<string>();
        }
    }

    /// <summary>
    /// Gives the player an offer that suits what they have paid so far. Products that are not sold any more don't
    /// count.
    /// </summary>
    public void MakeOffer()
    {
        var cloud = CloudGateway.Instance;
        var bought = cloud.PurchasedKinds.Select(PurchaseManager.Instance.FindByDescription).OfType<CatalogueProduct>();
        var choice = OfferChoice.From([.. bought.Select(product => product.BasePrice)]);
        if (choice is null)
            return;
        cloud.GiveOffer(choice.OfferId);
        cloud.ReportOfferChoice(choice);
    }
}
