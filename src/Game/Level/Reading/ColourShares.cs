using System.Globalization;

namespace Pelloria.Game;

/// <summary>Reads from a table of a level how often each of the seven colours comes.</summary>
internal static class ColourShares
{
    /// <summary>
    /// The document has a list of colours, and one of percentages for them in ascending order of the colours: "5,2" and
    /// "30,70" mean 30 for colour 2, 70 for colour 5.
    /// </summary>
    /// <returns>The percentages of the colours from 1 to 7. Colours that are not listed get 0.</returns>
    internal static List<int> Read(LevelDocument table, string coloursName, string sharesName)
    {
        var colours = table.GetTexts(coloursName);
        var shares = table.GetInts(sharesName);
        var next = 0;
        List<int> result = [];
        for (var colour = 1; colour <= ColourBag.ColourCount; colour++)
        {
            var isListed = colours.Contains(colour.ToString(CultureInfo.InvariantCulture));
            if (isListed && next >= shares.Count)
                throw new LevelException(sharesName, "has fewer entries than there are colours");
            result.Add(isListed ? shares[next++] : 0);
        }

        return result;
    }
}
