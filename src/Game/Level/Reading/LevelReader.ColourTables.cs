using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Reads tables of a level that have an entry for each colour.
/// </summary>
public partial class LevelReader
{
    /// <summary>
    /// The names of the colours from 1 to 7, as parts of element names in levels. The first name stands for things
    /// without a colour.
    /// </summary>
    internal static readonly string[] Colours =
    [
        "normal",
        "blue",
        "orange",
        "purple",
        "yellow",
        "green",
        "red",
        "pink",
    ];

    /// <summary>
    /// Reads how often each of the seven colours comes, in percent. The document has a list of colours, and one of
    /// percentages for them in ascending order of the colours: "5,2" and "30,70" mean 30 for colour 2, 70 for colour 5.
    /// </summary>
    internal static List<int> ByColour(LevelDocument table, string colourName, string shareName)
    {
        var colours = table.Texts(colourName);
        var shares = table.Ints(shareName);
        var next = 0;
        List<int> result = [];
        for (var colour = 1; colour <= ColourBag.ColourCount; colour++)
        {
            var isListed = colours.Contains(colour.ToString(CultureInfo.InvariantCulture));
            if (isListed && next >= shares.Count)
                throw new LevelException(shareName, "has fewer entries than there are colours");
            result.Add(isListed ? shares[next++] : 0);
        }

        return result;
    }
}
