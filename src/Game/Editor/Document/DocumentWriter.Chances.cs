using System.Xml.Linq;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Writes what may come and how often: colours, specials and surprises, each with its percentage; and the counts of
/// things.
/// </summary>
internal sealed partial class DocumentWriter
{
    /// <summary>Choices and their percentages. Without any the game has its own: that is no reason to warn.</summary>
    private void Write(ChanceList list)
    {
        var (chosen, weights) = (list.Chosen(level), list.Weights(level));
        if (chosen.Count == 0)
            return;
        if (!AreNumbers(chosen, weights) || (list.MustAddUp && chosen.Sum(choice => Share(weights[choice])) != 100))
        {
            skippedChances.Add(list.Element);
            return;
        }

        Add(list.Element, string.Join(',', chosen.Select(list.Code)));
        root.Add(EntriesOf(weights, list.Shares, chosen));
    }

    /// <summary>"100," would give the game one chance more than there are things.</summary>
    private static bool AreNumbers(List<int> chosen, List<string> texts) =>
        chosen.TrueForAll(i => Share(texts[i]) is not null);

    // ---- Colours ----

    private void WriteThingColours()
    {
        if (has[LevelId.IceCreamMachine] && level.HasCupColours)
            WriteCupColours();
        if (level.HasFirstBossColours)
            WriteColours("ColorToDisplayForBoss", "ForBoss", level.FirstBossColours, level.FirstBossColourDamage);
        if (level.HasSecondBossColours)
            WriteColours("ColorToDisplayForBoss2", "ForBoss2", level.SecondBossColours, level.SecondBossColourDamage);
        if (!level.HasFirstFireCondition && !level.HasSecondFireCondition)
            return;
        Add("onfireCondition", level.HasFirstFireCondition ? "1" : "2");
        Add("totalMatchForOnFire", level.MatchesForFire);
    }

    /// <summary>The number of "any colour" in documents. In the editor's lists it comes first.</summary>
    internal const int AnyColour = -1;

    /// <summary>Writes the colours that are on, and a number for each.</summary>
    /// <param name="ending">In this table the names of the lists end so: "ColorNoForBoss".</param>
    /// <returns>The table; null if no colour is on, or a number is missing.</returns>
    private XElement? WriteColours(string name, string ending, List<bool> colours, List<string> numbers)
    {
        var chosen = Chosen(colours);
        if (chosen.Count == 0)
            return null;
        if (!AreNumbers(chosen, numbers))
        {
            skippedChances.Add(name);
            return null;
        }

        var codes = chosen.Select(colour => colour == 0 ? AnyColour : colour);
        var table = new XElement(
            name,
            new XElement("ColorNo" + ending, string.Join(',', codes)),
            EntriesOf(numbers, "ColorProb" + ending, chosen)
        );
        root.Add(table);
        return table;
    }

    // ---- Surprises and counts ----

    private void WriteSurprises()
    {
        // Bad bugs leave the same things behind.
        if (has[LevelId.Counters] || has[LevelId.BadBug])
            Write(ChanceList.Counters);
        if (has[LevelId.CandyBags])
            Write(ChanceList.CandyBags);
        if (SlotGroup.PositiveAreas.Saved(level, board).Count > 0)
            Write(ChanceList.PositiveAreas);
        Write(ChanceList.PowerBreakers);
    }

    /// <summary>Writes those of the counts that the designer has set, once for the whole document.</summary>
    /// <param name="names">Elements; what begins with a capital is one for each colour: "HcCount" is "blueHcCount" and
    /// so on.</param>
    private void WriteSurpriseCounts(params string[] names)
    {
        foreach (
            var name in names.SelectMany(name =>
                char.IsUpper(name[0]) ? LevelReader.Colours.Select(colour => colour + name) : [name]
            )
        )
            if (level.SurpriseCount(name) is { } count && root.Element(name) is null)
                Add(name, count);
    }

    private void WriteCounts()
    {
        foreach (var count in ThingCount.All.Where(count => has[count.Thing]))
        {
            if (count.Thing == LevelId.PartyPack)
                AddFilled("onBoardPowersGP", level.PartyPackSpecialsOnBoard);
            Add(count.Element, count.Text(level));
            if (count.Thing == LevelId.IceBags)
                Add("ColorDiamondExitCol", level.IceBagExitColumns);
            if (count.Thing == LevelId.PartyPack)
                Write(ChanceList.PartyPacks);
            if (count.Thing != LevelId.GiftBoxes)
                continue;
            AddFilled("onBoardPowersGift", level.GiftBoxSpecialsOnBoard);
            Write(ChanceList.GiftBoxes);
        }
    }
}
