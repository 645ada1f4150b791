namespace Pelloria.Game;

/// <summary>Gives the player an offer that suits what they have paid so far.</summary>
internal static class PersonalOffer
{
    internal static void GrantByPurchases()
    {
        // Products that are not sold any more don't count.
        var bought = CloudPurchases.ProductNames.Select(ProductCatalogue.FindByCloudName).OfType<CatalogueProduct>();
        var choice = OfferChoice.From([.. bought.Select(product => product.BasePrice)]);
        if (choice is null)
            return;
        CloudOffer.Grant(choice.OfferId);
        OfferChoiceReport.Send(choice);
    }
}
