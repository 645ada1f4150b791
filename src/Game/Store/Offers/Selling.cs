using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Helps all windows that sell products for money: buys what a button stands for, and describes products in words and
/// pictures.
/// </summary>
internal static class Selling
{
    /// <summary>Seconds until the button has sprung back, and the purchase begins.</summary>
    private const float TapTime = 0.4f;

    /// <summary>Seconds after which the input opens again, even if the purchase has not begun.</summary>
    private const float LongestTap = 5;

    /// <summary>
    /// Up to so many kinds of powers are counted: "7 powers". More than that are all there are: "all powers".
    /// </summary>
    private const int MostCounted = 7;

    /// <summary>
    /// The shop's six packs of coins are this with a number from 1 to 6. Each has a picture of its own.
    /// </summary>
    private const string Pack = "com.talmesh.pelloria.coins";

    private static readonly string[] PicturesOfPacks =
    [
        "coins",
        "coins-many",
        "coins-jar",
        "coins-sack",
        "chest-open",
        "coins-hoard",
    ];

    /// <summary>
    /// Buys the product of the button's <see cref="StoreSku"/>. The input stays shut until the store has answered.
    /// </summary>
    /// <returns>False if nothing happens, because the input is shut or another purchase is just ending.</returns>
    public static bool Buy(this Component window, Button button)
    {
        if (PurchaseManager.Instance.IsAnswering || !WindowTaps.TryTap(button, LongestTap))
            return false;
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
        List<string> goods = [Write("txt_coins_TB", FormatCount(product.Coins))];
        var powers = product.Rewards.FindAll(one =>
            one.Kind is not (PurchaseReward.Coins or PurchaseReward.HoursOfLives) && one.Count > 0
        );
        if (powers.Count > 0)
            goods.Add(DescribePowers(powers));
        var hours = product.CountOf(PurchaseReward.HoursOfLives);
        if (hours > 0)
            goods.Add(
                hours == 1 ? LocaleManager.Instance.GetText("txt1HrLife") : Write("txtHrsLife", FormatCount(hours))
            );
        return string.Join(" + ", goods);
    }

    /// <summary>There is no room for the names of so many powers, so they are only counted.</summary>
    private static string DescribePowers(List<PurchaseReward> powers)
    {
        var each = powers[0].Count;
        if (powers.Exists(one => one.Count != each))
            return Write("txtPowers", FormatCount(powers.Sum(one => one.Count)));
        if (powers.Count <= MostCounted)
            return Write("txtPowers", FormatCount(powers.Count));
        return each > 1
            ? Write("txtAllXPower", $"x{FormatCount(each)}")
            : LocaleManager.Instance.GetText("txtAllPowers");
    }

    /// <param name="textId">A text with "###" where the value belongs.</param>
    private static string Write(string textId, string value) =>
        LocaleManager.Instance.GetFormattedText(textId, new TextPlaceholder("###", value));

    /// <summary>The name of a picture of a box or a heap of coins: the more coins, the larger it is.</summary>
    public static string PictureOf(CatalogueProduct product)
    {
        if (product.Sku == AdRemoval.Product)
            return "no-ads";
        if (product.Sku.StartsWith(Pack, StringComparison.Ordinal))
            return PicturesOfPacks[product.Sku[^1] - '1'];
        if (!product.IsBundle)
            return product.Coins switch
            {
                > 199 => "coins-heap",
                > 99 => "coins-many",
                _ => "coins",
            };
        var size = product.Coins switch
        {
            > 1000 => 7,
            > 500 => 6,
            > 400 => 5,
            > 300 => 4,
            > 99 => 3,
            > 49 => 2,
            _ => 1,
        };
        return string.Create(CultureInfo.InvariantCulture, $"bundle-{size}");
    }

    /// <summary>Writes 1500 as "1,500".</summary>
    public static string FormatCount(int count) => count.ToString("#,0", CultureInfo.InvariantCulture);
}
