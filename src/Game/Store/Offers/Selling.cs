using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What all windows that sell for money do alike.</summary>
internal static class Selling
{
    private const float TapTime = 0.4f, LongestTap = 5;
    private const int MostCounted = 7;
    private const string Pack = "com.talmesh.pelloria.coins";

    private static readonly string[] Packs = ["coins", "coins-many", "coins-jar", "coins-sack", "chest-open", "coins-hoard"];

    /// <summary>Buys what the button stands for. The input stays shut until there is a result.</summary>
    /// <returns>Whether the tap counts.</returns>
    public static bool Buy(this Component window, Button button)
    {
        if (PurchaseManager.Instance.IsAnswering || !WindowTaps.TryTap(button, LongestTap)) return false;
        window.StartRoutine(Buy(button.Object.Require<StoreSku>().Sku));
        return true;
    }

    private static IEnumerator<Wait> Buy(string sku)
    {
        yield return Wait.Seconds(TapTime);
        if (Internet.IsReachable)
        {
            PurchaseManager.Instance.PurchaseProduct(sku);
            yield break;
        }

        InputController.Instance.EnableInput();
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
    }

    /// <summary>What a product brings, in one line: "60 coins + 8 powers + 1 hour of unlimited lives".</summary>
    public static string Describe(CatalogueProduct product)
    {
        var locale = LocaleManager.Instance;
        string Write(string id, string value) => locale.GetFormattedText(id, new TextPlaceholder("###", value));
        List<string> goods = [Write("txt_coins_TB", FormatCount(product.Coins))];
        var powers = product.Rewards.FindAll(one => one.Kind is not (PurchaseReward.Coins or PurchaseReward.HoursOfLives) && one.Count > 0);
        // Eight names would not fit, so powers that come in different numbers are added up.
        if (powers.Exists(one => one.Count != powers[0].Count)) goods.Add(Write("txtPowers", FormatCount(powers.Sum(one => one.Count))));
        else if (powers.Count > MostCounted) goods.Add(powers[0].Count > 1 ? Write("txtAllXPower", $"x{FormatCount(powers[0].Count)}") : locale.GetText("txtAllPowers"));
        else if (powers.Count > 0) goods.Add(Write("txtPowers", FormatCount(powers.Count)));
        if (product.CountOf(PurchaseReward.HoursOfLives) is > 0 and var hours) goods.Add(hours == 1 ? locale.GetText("txt1HrLife") : Write("txtHrsLife", FormatCount(hours)));
        return string.Join(" + ", goods);
    }

    /// <summary>The picture of a box or a heap of coins: the more coins, the larger. The shop's packs have their own.</summary>
    public static string PictureOf(CatalogueProduct product)
    {
        if (product.Sku == AdRemoval.Product) return "no-ads";
        if (product.Sku.StartsWith(Pack, StringComparison.Ordinal)) return Packs[product.Sku[^1] - '1'];
        if (!product.IsBundle) return product.Coins switch { > 199 => "coins-heap", > 99 => "coins-many", _ => "coins" };
        var size = product.Coins switch { > 1000 => 7, > 500 => 6, > 400 => 5, > 300 => 4, > 99 => 3, > 49 => 2, _ => 1 };
        return string.Create(CultureInfo.InvariantCulture, $"bundle-{size}");
    }

    public static string FormatCount(int count) => count.ToString("#,0", CultureInfo.InvariantCulture);
}
