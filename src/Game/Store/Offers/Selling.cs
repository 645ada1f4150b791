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
        if (InAppDataManager.Instance.IsAnswering || !window.TryTap(button, GameUIController.ButtonTypes.green_button_type_2, LongestTap)) return false;
        window.StartRoutine(Buy(button.Object.Require<StoreSKU>().sku));
        return true;
    }

    private static IEnumerator<Wait> Buy(string sku)
    {
        yield return Wait.Seconds(TapTime);
        if (Internet.IsReachable)
        {
            InAppDataManager.Instance.PurchaseProduct(sku);
            yield break;
        }

        InputController.instance.EnableInput();
        StackManager.instance.ShowMessage("txt_error", "msg_internet", true);
    }

    /// <summary>What a product brings, in one line: "60 coins + 8 powers + 1 hour of unlimited lives".</summary>
    public static string Describe(SkuData product)
    {
        var locale = LocaleManager.instance;
        string Write(string id, string value) => locale.GetFormattedTextFromID(id, new TextFormation("###", value));
        List<string> goods = [Write("txt_coins_TB", Count(product.Coins))];
        var powers = product.purchaserewardsdata.FindAll(one => one.rewardtype is not (PurchaseRewards.Coins or PurchaseRewards.HoursOfLives) && one.rewardvalue > 0);
        // Eight names would not fit, so powers that come in different numbers are added up.
        if (powers.Exists(one => one.rewardvalue != powers[0].rewardvalue)) goods.Add(Write("txtPowers", Count(powers.Sum(one => one.rewardvalue))));
        else if (powers.Count > MostCounted) goods.Add(powers[0].rewardvalue > 1 ? Write("txtAllXPower", $"x{Count(powers[0].rewardvalue)}") : locale.GetTextFromID("txtAllPowers"));
        else if (powers.Count > 0) goods.Add(Write("txtPowers", Count(powers.Count)));
        if (product.CountOf(PurchaseRewards.HoursOfLives) is > 0 and var hours) goods.Add(hours == 1 ? locale.GetTextFromID("txt1HrLife") : Write("txtHrsLife", Count(hours)));
        return string.Join(" + ", goods);
    }

    /// <summary>The picture of a box or a heap of coins: the more coins, the larger. The shop's packs have their own.</summary>
    public static string PictureOf(SkuData product)
    {
        if (product.sku == AdRemoval.Product) return "no-ads";
        if (product.sku.StartsWith(Pack, StringComparison.Ordinal)) return Packs[product.sku[^1] - '1'];
        if (!product.IsBundle) return product.Coins switch { > 199 => "coins-heap", > 99 => "coins-many", _ => "coins" };
        var size = product.Coins switch { > 1000 => 7, > 500 => 6, > 400 => 5, > 300 => 4, > 99 => 3, > 49 => 2, _ => 1 };
        return string.Create(CultureInfo.InvariantCulture, $"bundle-{size}");
    }

    public static string Count(int count) => count.ToString("#,0", CultureInfo.InvariantCulture);
}
