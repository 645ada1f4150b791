namespace Pelloria.Game;

/// <summary>What the player has bought on this device, and the offer that follows from all their purchases.</summary>
public sealed partial class UserProfile
{
    /// <summary>The products of all purchases on this device, the oldest first.</summary>
    public IEnumerable<string> BoughtSkus =>
        PurchaseDocument?.Descendants(PurchaseElement).Select(one => one.Attribute("sku")?.Value).OfType<string>()
        ?? [];

    /// <summary>
    /// Gives the player an offer that suits what they have paid so far. Products that are not sold any more don't
    /// count.
    /// </summary>
    public void MakeOffer()
    {
        var bought = CloudGateway
            .Instance.PurchasedKinds.Select(PurchaseManager.Instance.FindByDescription)
            .OfType<CatalogueProduct>();
        if (OfferChoice.From([.. bought.Select(one => one.BasePrice)]) is not { } choice)
            return;
        CloudGateway.Instance.GiveOffer(choice.OfferId);
        CloudGateway.Instance.ReportOfferChoice(choice);
    }
}
