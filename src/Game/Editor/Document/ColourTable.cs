using System.Xml.Linq;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// A table in level documents that has a number for some of the colours, such as how often each of them comes.
/// </summary>
/// <param name="name">The element with the table.</param>
/// <param name="ending">In this table the names of the lists end so: "ColorNoForBoss".</param>
internal sealed class ColourTable(string name, string ending = "")
{
    /// <summary>What documents write for "any colour", which has index 0 in the editor's lists.</summary>
    private const int AnyColour = -1;

    private readonly string idElement = "ColorNo" + ending,
        numberElement = "ColorProb" + ending;

    internal string Name => name;

    /// <summary>Writes the colours that are on, and a number for each.</summary>
    /// <param name="colours">Any colour first, then the others from 1 on.</param>
    /// <returns>The table; null if no colour is on, or a number is missing.</returns>
    internal XElement? Write<T>(WrittenDocument document, List<T> colours, Func<T, string> numberOf)
        where T : Option
    {
        var chosen = Option.Chosen(colours);
        if (chosen.Count == 0)
            return null;
        var numbers = chosen.ConvertAll(colour => numberOf(colours[colour]));
        if (!ChanceDocument.AreNumbers(numbers))
        {
            document.SkippedChances.Add(name);
            return null;
        }

        var ids = chosen.Select(colour => Text(colour == 0 ? AnyColour : colour));
        return document.AddTable(
            name,
            WrittenDocument.List(idElement, ids),
            WrittenDocument.List(numberElement, numbers)
        );
    }

    /// <summary>Switches the colours of the table on, and gives each of them its number.</summary>
    /// <returns>Whether the document has the table.</returns>
    internal bool Read<T>(LevelDocument document, List<T> colours, Action<T, string> setNumber)
        where T : Option => ReadNumbers(document, numberElement, colours, setNumber);

    /// <param name="numbers">In the table, the element with a number for each colour.</param>
    internal bool ReadNumbers<T>(LevelDocument document, string numbers, List<T> colours, Action<T, string> setNumber)
        where T : Option
    {
        if (document.ElementOrNull(name) is not { } table)
            return false;
        foreach (var (i, id) in table.Ints(idElement).Index())
        {
            var colour = id == AnyColour ? 0 : id;
            DocumentEntries.RequireKnownId(name, colour, colours.Count);
            colours[colour].IsOn = true;
            setNumber(colours[colour], DocumentEntries.Require(name, table.Texts(numbers), i));
        }

        return true;
    }
}
