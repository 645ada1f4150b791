using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the colours of the level, and makes the spare sweets that will fall onto the board in these colours.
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

    private void ChooseColours()
    {
        Board.ColourBag.ChooseColours(document, pieceRows);
        if (Board.ColourBag.Colours.Count == 0)
            throw new LevelException("NoOfColors", "leaves the level without colours");
    }

    /// <summary>Makes two spare sweets for every cell, in the proportions of the colours.</summary>
    private static void MakeSpareSweets()
    {
        var wanted = 2 * Board.Grid.ColumnCount * Board.Grid.RowCount;
        var made = 0;
        foreach (var colour in Board.ColourBag.Colours)
        {
            if (colour is < 1 or > ColourBag.ColourCount)
                continue;
            var percent = Board.ColourBag.ColourWeights[colour - 1];
            var count = (int)MathF.Ceiling(percent * wanted / 100);
            for (var i = 0; i < count; i++)
                AddSpare(colour);
            made += count;
        }

        // The percentages may leave some over.
        for (; made < wanted; made++)
            AddSpare(Chance.Pick(Board.ColourBag.Colours));
        Board.SpareSweets.Mix();
    }

    private static void AddSpare(int colour) => Board.CellMaker.AddSpare(colour);
}
