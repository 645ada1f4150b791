using System.Xml.Linq;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Writes what may come and how often: colours, specials and surprises, each with its percentage; and the counts of
/// things.
/// </summary>
internal sealed partial class DocumentWriter
{
    /// <summary>
    /// Writes what may come, and the percentages. Without any the game has its own: that is no reason to warn.
    /// </summary>
    private void Write(ChanceList list)
    {
        var places = list.Chosen(level);
        if (places.Count == 0)
            return;
        var percentages = places.ConvertAll(place => list.ChancesOf(level)[place].Percentage);
        var addUp = !list.MustAddUp || percentages.Sum(Share) == 100;
        if (!AreNumbers(percentages) || !addUp)
        {
            skippedChances.Add(list.Element);
            return;
        }

        root.Add(Entries(list.Element, places.Select(list.CodeOf)));
        root.Add(Entries(list.Percentages, percentages));
    }

    /// <summary>"100," would give the game one chance more than there are things.</summary>
    private static bool AreNumbers(List<string> texts) => texts.TrueForAll(text => Share(text) is not null);

    // ---- Colours ----

    /// <summary>The number of "any colour" in documents. In the editor's lists it comes first.</summary>
    internal const int AnyColour = -1;

    /// <summary>Writes the colours that are on, and a number for each.</summary>
    /// <param name="ending">In this table the names of the lists end so: "ColorNoForBoss".</param>
    /// <returns>The table; null if no colour is on, or a number is missing.</returns>
    private XElement? WriteColours<T>(string name, string ending, List<T> colours, Func<T, string> numberOf)
        where T : Option
    {
        var chosen = Chosen(colours);
        if (chosen.Count == 0)
            return null;
        var numbers = chosen.ConvertAll(colour => numberOf(colours[colour]));
        if (!AreNumbers(numbers))
        {
            skippedChances.Add(name);
            return null;
        }

        var codes = chosen.Select(colour => Text(colour == 0 ? AnyColour : colour));
        var table = new XElement(name, Entries("ColorNo" + ending, codes), Entries("ColorProb" + ending, numbers));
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
        if (LargeObjectKind.PositiveAreas.Saved(level, board).Count > 0)
            Write(ChanceList.PositiveAreas);
        Write(ChanceList.PowerBreakers);
    }

    /// <summary>
    /// Writes those of the counts that the designer has set. Good bugs and mysteries share some of them: these are
    /// written once.
    /// </summary>
    /// <param name="elements">From <see cref="SurpriseCountElements"/>.</param>
    private void WriteSurpriseCounts(string[] elements)
    {
        foreach (var element in elements)
        {
            var isWritten = root.Element(element) is not null;
            if (!isWritten && level.SurpriseCount(element) is { } count)
                Add(element, count);
        }
    }

    private void WriteCounts()
    {
        foreach (var count in ThingCount.All.Where(count => has[count.Thing]))
        {
            if (count.Thing == LevelId.PartyPack)
                AddFilled("onBoardPowersGP", level.PartyPackSpecialsOnBoard);
            Add(count.Element, count.Text(level));
            WriteAfterCountOf(count.Thing);
        }
    }

    /// <summary>Writes the other elements of a thing, which follow its count in documents.</summary>
    private void WriteAfterCountOf(int thing)
    {
        switch (thing)
        {
            case LevelId.IceBags:
                Add("ColorDiamondExitCol", level.IceBagExitColumns);
                break;
            case LevelId.PartyPack:
                Write(ChanceList.PartyPacks);
                break;
            case LevelId.GiftBoxes:
                AddFilled("onBoardPowersGift", level.GiftBoxSpecialsOnBoard);
                Write(ChanceList.GiftBoxes);
                break;
        }
    }
}
