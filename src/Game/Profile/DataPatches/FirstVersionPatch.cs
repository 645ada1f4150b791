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

    /// <summary>Today's ids of the first powers, each with the id under which that version stored the power.</summary>
    private static readonly Dictionary<int, int> FirstIds = new()
    {
        [PowerIds.Bomb] = 3,
        [PowerIds.Hammer] = 1,
        [PowerIds.Swap] = 2,
    };

    /// <summary>Attributes in the player's file: a count or date, and the label of a power.</summary>
    private const string Value = "value",
        Label = "Desc";

    /// <param name="root">Of the player's file.</param>
    internal static void Apply(XElement root)
    {
        // A file with a first day, or with coins that the cloud knows, has had this patch: only the flag was lost, with
        // the settings.
        var isFromFirstVersion =
            root.Element(PlayingDays.Element) is null && root.Element(CoinSyncState.Element) is null;
        if (isFromFirstVersion)
        {
            root.Add(new XElement(PlayingDays.Element, new XAttribute(Value, DateText.Write(Clock.UtcNow))));
            CorrectTotals(root);
        }

        var hasOnlyFirstPowers = PowerElements.In(root).Count() <= PowersOfFirstVersion;
        if (hasOnlyFirstPowers)
        {
            MoveFirstPowers(root);
            PowerElements.Add(root, PowerIds.FillTray);
            PowerElements.Add(root, PowerIds.Rocket);
            PowerElements.Add(root, PowerIds.RocketBox);
        }
    }

    /// <summary>
    /// The totals start anew. Only that of free coins stays, if there are more than those of the start.
    /// </summary>
    private static void CorrectTotals(XElement root)
    {
        root.Element(CoinTotal.Spent.Element)?.SetAttributeValue(Value, 0);
        root.Element(CoinTotal.Purchased.Element)?.SetAttributeValue(Value, 0);
        if (root.Element(CoinTotal.Free.Element) is { } free && ValueOf(free) <= MostStartGifts)
            free.SetAttributeValue(Value, 0);
    }

    /// <summary>Puts the counts of bombs, hammers and swaps where today's ids are.</summary>
    private static void MoveFirstPowers(XElement root)
    {
        // All counts are read before any is written: the ids change places.
        var countsByFirstId = PowerElements
            .In(root)
            .GroupBy(PowerElements.IdOf)
            .ToDictionary(powers => powers.Key, powers => ValueOf(powers.First()));
        foreach (var power in PowerElements.In(root))
        {
            var id = PowerElements.IdOf(power);
            if (!FirstIds.TryGetValue(id, out var firstId))
                continue;
            // The first version had another power under each of these ids, with that one's label: under id 1, now the
            // bomb, it had the hammer.
            var label = Power.Of(id)!.Names.InFile;
            var hasMoved = power.Attribute(Label)?.Value == label;
            if (hasMoved)
                continue;

            power.SetAttributeValue(Label, label);
            if (countsByFirstId.TryGetValue(firstId, out var count))
                power.SetAttributeValue(Value, count);
        }
    }

    private static int ValueOf(XElement element) => element.Attribute(Value)?.Value.ToIntOrDefault(0) ?? 0;
}
