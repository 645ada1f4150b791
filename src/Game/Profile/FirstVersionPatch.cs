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

    /// <summary>Attributes in the player's file: a count or date, and the label of a power.</summary>
    private const string Value = "value",
        Label = "Desc";

    /// <param name="root">Of the player's file.</param>
    internal static void Apply(XElement root)
    {
        // A file with a first day, or with coins that the cloud knows, has had this patch: only the flag was lost, with
        // the settings.
        var isFromFirstVersion = root.Element(PlayingDays.Element) is null && root.Element(CoinCount.Element) is null;
        if (isFromFirstVersion)
        {
            root.Add(new XElement(PlayingDays.Element, new XAttribute(Value, DateText.Write(Clock.Utc))));
            CorrectTotals(root);
        }

        var hasOnlyFirstPowers = PowerElements.In(root).Count() <= PowersOfFirstVersion;
        if (hasOnlyFirstPowers)
        {
            CorrectFirstPowers(root);
            PowerElements.Add(root, PowerIds.FillTray);
            PowerElements.Add(root, PowerIds.Rocket);
            PowerElements.Add(root, PowerIds.RocketBox);
        }
    }

    private static void CorrectTotals(XElement root)
    {
        root.Element(CoinTotal.Spent.Element)?.SetAttributeValue(Value, 0);
        if (root.Element(CoinTotal.Free.Element) is { } free && ValueOf(free) <= MostStartGifts)
            free.SetAttributeValue(Value, 0);
        root.Element(CoinTotal.Purchased.Element)?.SetAttributeValue(Value, 0);
    }

    /// <summary>
    /// Bomb, hammer and swap once had each other's ids: the count that an old file has for id 1 belongs to id 2, that
    /// for 2 to 3, and that for 3 to 1. Such a file is known by the labels, which fit the old ids. Each element keeps
    /// its id, and gets the label and the count that belong to that.
    /// </summary>
    private static void CorrectFirstPowers(XElement root)
    {
        var powers = PowerElements
            .In(root)
            .Where(power => PowerElements.IdOf(power) is >= PowerIds.Bomb and <= PowerIds.Swap)
            .ToList();
        Dictionary<int, int> countsByNewId = [];
        foreach (var power in powers)
        {
            var id = PowerElements.IdOf(power);
            var label = Power.Of(id)!.Label;
            var hasNewId = power.Attribute(Label)?.Value == label;
            if (hasNewId)
                continue;
            power.SetAttributeValue(Label, label);
            var newId = id == PowerIds.Swap ? PowerIds.Bomb : id + 1;
            countsByNewId[newId] = ValueOf(power);
        }

        foreach (var power in powers)
        {
            if (countsByNewId.TryGetValue(PowerElements.IdOf(power), out var count))
                power.SetAttributeValue(Value, count);
        }
    }

    private static int ValueOf(XElement element) => element.Attribute(Value)?.Value.ToIntOrDefault(0) ?? 0;
}
