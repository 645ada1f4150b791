using System.Xml.Linq;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// A table in level documents that has a number for some of the colours, such as how often each of them comes: a list
/// of the colours, "1,4", and one of their numbers, "70,30".
/// </summary>
/// <param name="name">The element with the table.</param>
/// <param name="colourList">The element in it that lists the colours.</param>
/// <param name="numberList">The element in it that lists their numbers.</param>
/// <param name="numberOf">The field with the number of a colour in the editor: it can be read and set.</param>
internal sealed class ColourTable<T>(string name, string colourList, string numberList, TextRef<T> numberOf)
    where T : Option
{
    /// <summary>"Any colour" is the first entry of the editor's lists. Documents write -1 for it.</summary>
    private const int AnyColour = 0,
        AnyColourInDocument = -1;

    internal string Name => name;

    /// <summary>Writes the colours that are on, with their numbers.</summary>
    /// <param name="colours">Any colour first, then the others from 1 on.</param>
    /// <returns>The table; null if no colour is on, or a number is missing.</returns>
    internal XElement? Write(LevelDocumentBuilder document, List<T> colours)
    {
        var chosen = Option.ChosenIndices(colours);
        if (chosen.Count == 0)
            return null;
        var numbers = chosen.ConvertAll(colour => numberOf(colours[colour]));
        if (!ChanceDocument.AreNumbers(numbers))
        {
            document.SkippedChances.Add(name);
            return null;
        }

        var ids = chosen.Select(colour => Text(colour == AnyColour ? AnyColourInDocument : colour));
        return document.AddTable(
            name,
            LevelDocumentBuilder.ListElement(colourList, ids),
            LevelDocumentBuilder.ListElement(numberList, numbers)
        );
    }

    /// <summary>Switches the colours of the table on, and gives them their numbers.</summary>
    /// <returns>Whether the document has the table.</returns>
    internal bool Read(LevelDocument document, List<T> colours)
    {
        if (document.FindElement(name) is not { } table)
            return false;
        foreach (var (i, id) in table.GetInts(colourList).Index())
        {
            var colour = id == AnyColourInDocument ? AnyColour : id;
            DocumentEntries.RequireKnownId(name, colour, colours.Count);
            colours[colour].IsOn = true;
            numberOf(colours[colour]) = DocumentEntries.Require(name, table.GetTexts(numberList), i);
        }

        return true;
    }
}
