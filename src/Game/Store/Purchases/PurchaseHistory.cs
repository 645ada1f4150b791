using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps a list of all that the player has bought with money on this device.
/// </summary>
/// <param name="file">Has an element for each purchase, the oldest first.</param>
public sealed class PurchaseHistory(ProfileFile file)
{
    private const string Purchase = "PurchasedProduct",
        SkuAttribute = "sku",
        OrderAttribute = "order";

    /// <summary>Settings key: when the player has bought something last.</summary>
    private const string LastDateKey = "InAppPurchasedDay";

    /// <summary>The file has room for why the player has bought something, which is not known here.</summary>
    private const int UnknownReason = -1;

    internal ProfileFile File { get; } = file;

    /// <summary>What kind of buyer the player is, as reports and rows say it.</summary>
    public string BuyerKind => BuyerType.Classify([.. Skus]);

    /// <summary>The products of all purchases, the oldest first.</summary>
    public IEnumerable<string> Skus => Purchases.Select(one => one.Attribute(SkuAttribute)?.Value ?? "");

    private IEnumerable<XElement> Purchases => File.Document?.Descendants(Purchase) ?? [];

    /// <summary>Whether a purchase has been granted already.</summary>
    /// <param name="order">The store's number of the purchase.</param>
    public bool HasOrder(string order) =>
        order.Length > 0 && Purchases.Any(one => one.Attribute(OrderAttribute)?.Value == order);

    /// <summary>Adds a purchase, with how the player stood at that time.</summary>
    /// <param name="sku">The product.</param>
    /// <param name="price">As the store shows it.</param>
    /// <param name="coinBalance">Before the product's own coins.</param>
    /// <param name="order">The store's number of the purchase.</param>
    public void Add(string sku, string price, int coinBalance, string order = "")
    {
        if (File.Root is not { } root)
            return;
        var date = Clock.LocalNow.ToString(CultureInfo.InvariantCulture);
        var level = UserProfile.LastUnlockedLevel;
        root.Add(
            new XElement(
                Purchase,
                // What was bought.
                new XAttribute("id", root.Elements(Purchase).Count() + 1),
                new XAttribute(SkuAttribute, sku),
                new XAttribute(OrderAttribute, order),
                new XAttribute("price", price),
                new XAttribute("date", date),
                // How the player stood.
                new XAttribute("levelNumber", level),
                new XAttribute("balance", coinBalance),
                new XAttribute("reason", UnknownReason),
                new XAttribute("fbLogin", FacebookManager.Instance.IsLoggedIn() ? "true" : "false"),
                new XAttribute("currentEpisode", UserProfile.Instance.Episodes.NumberOf(level)),
                new XAttribute("levelRetry", UserProfile.Instance.LastLevelRetries)
            )
        );
        Settings.SetText(LastDateKey, date);
        File.Save();
    }
}
