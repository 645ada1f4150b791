using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps a list of all that the player has bought with money, and finds out from it what kind of buyer they are.
/// </summary>
public sealed partial class UserProfile
{
    private const string PurchaseElement = "PurchasedProduct",
        OrderAttribute = "order";

    /// <summary>What kind of buyer the player is, as reports and rows say it.</summary>
    public string PayingUserType { get; private set; } = BuyerType.NoBuyer;

    /// <summary>Whether a purchase has been granted already.</summary>
    /// <param name="order">The store's number of the purchase.</param>
    public bool HasOrder(string order)
    {
        if (order.Length == 0 || PurchaseDocument is null)
            return false;
        return PurchaseDocument.Descendants(PurchaseElement).Any(one => one.Attribute(OrderAttribute)?.Value == order);
    }

    /// <summary>Adds a purchase to the file, with how the player stood at that time.</summary>
    /// <param name="sku">The product.</param>
    /// <param name="price">As the store shows it.</param>
    /// <param name="coinBalance">Before the product's own coins.</param>
    /// <param name="reasonId">-1 if there is none.</param>
    /// <param name="order">The store's number of the purchase.</param>
    public void RecordPurchase(string sku, string price, int coinBalance, int reasonId, string order = "")
    {
        if (PurchaseDocument?.Root is not { } root)
            return;
        var date = Clock.Local.ToString(CultureInfo.InvariantCulture);
        root.Add(
            new XElement(
                PurchaseElement,
                new XAttribute("id", root.Elements(PurchaseElement).Count() + 1),
                new XAttribute("sku", sku),
                new XAttribute(OrderAttribute, order),
                new XAttribute("price", price),
                new XAttribute("date", date),
                new XAttribute("levelNumber", LastUnlockedLevel),
                new XAttribute("balance", coinBalance),
                new XAttribute("reason", reasonId),
                new XAttribute("fbLogin", FacebookManager.Instance.IsLoggedIn() ? "true" : "false"),
                new XAttribute("currentEpisode", GetEpisodeNumber(LastUnlockedLevel)),
                new XAttribute("levelRetry", LastLevelRetries)
            )
        );
        Settings.SetText("InAppPurchasedDay", date);
        SavePurchaseFile();
        PayingPlayers.Instance.UpdateHighestPaidPrice();
        UpdatePayingUserType(shouldUpdateData: true);
    }

    /// <summary>Finds out what kind of buyer the player is.</summary>
    /// <param name="shouldUpdateData">Tells the cloud, too.</param>
    public void UpdatePayingUserType(bool shouldUpdateData)
    {
        if (PurchaseDocument is null)
            return;
        var products = PurchaseDocument
            .Descendants(PurchaseElement)
            .Select(one => one.Attribute("sku")?.Value ?? "")
            .ToList();
        PayingUserType = BuyerType.Of(products);

        var hasBought = products.Count > 0 && GetPurchaseCount() > 0;
        if (shouldUpdateData && hasBought && Constants.IsCloudEnabled && IsInternetAvailable())
            CloudGateway.Instance.UpdatePayingPlayer();
    }

    /// <summary>0 for a product that the catalogue does not know.</summary>
    public float GetBasePrice(string sku) => PurchaseManager.Instance.FindProduct(sku)?.BasePrice ?? 0;
}
