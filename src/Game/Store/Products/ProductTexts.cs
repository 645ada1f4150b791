using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Describes in words what products bring that are sold for money.</summary>
internal static class ProductTexts
{
    /// <summary>
    /// Powers of up to so many kinds are counted: "7 powers". A bundle with all eight, the same number of each, says "8
    /// powers" or "8 powers x2".
    /// </summary>
    private const int MaxCountedKinds = 7;

    /// <summary>What a product brings, in one line: "60 coins + 8 powers + 1 hour of unlimited lives".</summary>
    public static string Describe(CatalogueProduct product)
    {
        List<string> goods = [Write("txt_coins_TB", FormatCount(product.Coins))];

        var powers = product.Rewards.FindAll(reward => reward is { PowerId: not null, Count: > 0 });
        if (powers.Count > 0)
            goods.Add(DescribePowers(powers));

        var hours = product.CountOf(PurchaseReward.HoursOfLives);
        if (hours > 0)
            goods.Add(DescribeHours(hours));
        return string.Join(" + ", goods);
    }

    private static string DescribeHours(int hours) =>
        hours == 1 ? LocaleManager.Instance.GetText("txt1HrLife") : Write("txtHrsLife", FormatCount(hours));

    /// <summary>Only counts the powers: there is no room for their names.</summary>
    private static string DescribePowers(List<PurchaseReward> powers)
    {
        var countOfEach = powers[0].Count;
        var hasSameCounts = powers.TrueForAll(power => power.Count == countOfEach);
        if (!hasSameCounts)
            return Write("txtPowers", FormatCount(powers.Sum(one => one.Count)));
        if (powers.Count <= MaxCountedKinds)
            return Write("txtPowers", FormatCount(powers.Count));
        return countOfEach > 1
            ? Write("txtAllXPower", $"x{FormatCount(countOfEach)}")
            : LocaleManager.Instance.GetText("txtAllPowers");
    }

    /// <param name="textId">A text with "###" where the value belongs.</param>
    private static string Write(string textId, string value) =>
        LocaleManager.Instance.GetFormattedText(textId, new TextPlaceholder("###", value));

    /// <summary>"You got 60 coins", in the player's language.</summary>
    public static string CoinsReceivedText(int coins) =>
        Write(coins == 1 ? "txtYouGotFreeCoins1" : "txtYouGotFreeCoins", FormatCount(coins));

    /// <summary>Writes 1500 as "1,500".</summary>
    public static string FormatCount(int count) => count.ToString("#,0", CultureInfo.InvariantCulture);
}
