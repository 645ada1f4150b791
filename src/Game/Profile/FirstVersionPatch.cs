using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Adds what the player's file of the very first version lacks: the first day of play, right totals of coins, and three
/// more powers. <see cref="DataPatches"/> says when.
/// </summary>
internal static class FirstVersionPatch
{
    /// <summary>So many free coins, or fewer, are those of the first start, which were once counted as gifts.</summary>
    private const int MostStartGifts = 19;

    private const int PowersOfFirstVersion = 3;

    /// <param name="root">Of the player's file.</param>
    internal static void Apply(XElement root)
    {
        // A file with a first day, or with coins that the cloud knows, has had this patch: only the flag was lost, with
        // the settings.
        var isFromFirstVersion = root.Element(PlayingDays.Element) is null && root.Element(CoinCount.Element) is null;
        if (isFromFirstVersion)
        {
            root.Add(new XElement(PlayingDays.Element, new XAttribute("value", DateText.Write(Clock.Utc))));
            CorrectTotals(root);
        }

        var hasOnlyFirstPowers = PowerElements.In(root).Count() <= PowersOfFirstVersion;
        if (!hasOnlyFirstPowers)
            return;
        CorrectFirstPowers(root);
        PowerElements.Add(root, PowerIds.FillTray);
        PowerElements.Add(root, PowerIds.Rocket);
        PowerElements.Add(root, PowerIds.RocketBox);
    }

    private static void CorrectTotals(XElement root)
    {
        root.Element(CoinTotal.Spent.Element)?.SetAttributeValue("value", 0);
        if (root.Element(CoinTotal.Free.Element) is { } free && ValueOf(free) <= MostStartGifts)
            free.SetAttributeValue("value", 0);
        root.Element(CoinTotal.Purchased.Element)?.SetAttributeValue("value", 0);
    }

    /// <summary>
    /// Bomb, hammer and swap once had each other's ids. What old files hold under the id of one belongs to the next:
    /// the stock of id 1 moves to 2, that of 2 to 3, and that of 3 to 1.
    /// </summary>
    private static void CorrectFirstPowers(XElement root)
    {
        var powers = PowerElements
            .In(root)
            .Where(power => PowerElements.IdOf(power) is >= PowerIds.Bomb and <= PowerIds.Swap)
            .ToList();
        Dictionary<int, int> movedStocks = [];
        foreach (var power in powers)
        {
            var id = PowerElements.IdOf(power);
            var label = Power.Of(id)!.Label;
            var isCorrect = power.Attribute("Desc")?.Value == label;
            if (isCorrect)
                continue;
            power.SetAttributeValue("Desc", label);
            var owner = id == PowerIds.Swap ? PowerIds.Bomb : id + 1;
            movedStocks[owner] = ValueOf(power);
        }

        foreach (var power in powers)
            if (movedStocks.TryGetValue(PowerElements.IdOf(power), out var stock))
                power.SetAttributeValue("value", stock);
    }

    private static int ValueOf(XElement element) => element.Attribute("value")?.Value.ToIntOrDefault(0) ?? 0;
}
