using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players who pay from those who do not, and chooses which products a sale shows them: the next price above the highest they
/// have paid. Prices are compared as they are stored: a more precise 4.99 would lie above the 4.99 that was paid.
/// </summary>
public sealed class Paying_NonPayingMangaer : Singleton<Paying_NonPayingMangaer>
{
    private const string HighestKey = "HighestPayAmount";
    private const int FirstForNew = 12, LastForNew = 13, FirstForPayers = 14, LastForPayers = 23, ShownAtTop = 2;

    /// <summary>The player has bought something, here or elsewhere.</summary>
    public bool isPayingUser;

    /// <summary>The highest price among all purchases, in dollars.</summary>
    public float HighestPayAmount;

    /// <summary>The price that the player's sale begins with; it names their tier.</summary>
    public float HighestNextAmount;

    public static Paying_NonPayingMangaer instance => Instance;

    private static List<SkuData> Catalogue => InAppDataManager.Instance.InAppData;

    protected override void OnCreate()
    {
        base.OnCreate();
        ReadStored();
    }

    /// <summary>Goes on with what is stored of whoever plays.</summary>
    internal void ReadStored() => HighestPayAmount = Settings.GetFloat(HighestKey);

    /// <summary>Looks at all purchases that are known by now. What is not sold any more says only that the player pays.</summary>
    public void GetHighestPurchasedSkuPrice()
    {
        var here = UserProfile.instance.BoughtSkus.Select(InAppDataManager.Instance.GetSkuDataForKey);
        var elsewhere = DataBaseManager.instance.lstUserInAppTypes.Select(InAppDataManager.Instance.GetSkuDataForDescriptions);
        SkuData?[] bought = [.. here, .. elsewhere];
        isPayingUser = HighestPayAmount > 0 || bought.Length > 0;
        HighestPayAmount = bought.OfType<SkuData>().Select(one => one.BasePrice).Append(HighestPayAmount).Max();
        Settings.SetFloat(HighestKey, HighestPayAmount);
    }

    /// <summary>The products of the player's sale. None if the catalogue has no such group.</summary>
    public List<SkuData> GetNextHighestSku()
    {
        GetHighestPurchasedSkuPrice();
        var products = isPayingUser ? ForPayers() : [.. Group(FirstForNew, LastForNew).OrderBy(one => one.baseprice, StringComparer.Ordinal)];
        if (products is [var first, ..]) HighestNextAmount = first.BasePrice;
        return products;
    }

    /// <summary>Decides between coins and a bundle.</summary>
    public static bool isDisplayResult() => Chance.Range(0, 2) == 1;

    private List<SkuData> ForPayers()
    {
        var all = Group(FirstForPayers, LastForPayers).ToList();
        if (all.Find(one => one.BasePrice > HighestPayAmount) is not { } next) return [.. all.OrderByDescending(one => one.BasePrice).Take(ShownAtTop)];
        return all.FindAll(one => one.BasePrice == next.BasePrice);
    }

    private static IEnumerable<SkuData> Group(int first, int last) => Catalogue.Where(one => one.id >= first && one.id <= last);
}
