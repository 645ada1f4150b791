using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which colours the level has and how often each comes, and the spare sweets that enter the board later.</summary>
public partial class LevelReader
{
    /// <summary>As levels write them; the first one stands for none.</summary>
    internal static readonly string[] Colours = ["normal", "blue", "orange", "purple", "yellow", "green", "red", "pink"];

    /// <summary>
    /// Seven percentages from a list of colours and one of percentages. They pair in ascending order of the colours, however
    /// the colours are listed; only the plain digits count as colours.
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
            if (isListed && next >= shares.Count) throw new LevelException(shareName, "has fewer entries than there are colours");
            result.Add(isListed ? shares[next++] : 0);
        }

        return result;
    }

    private void ChooseColours()
    {
        Board.ColourBag.ChooseColours(document, pieceRows);
        if (Board.ColourBag.Colours.Count == 0) throw new LevelException("NoOfColors", "leaves the level without colours");
    }

    /// <summary>Two spare sweets for every cell, in the proportions of the colours.</summary>
    private void MakeSpareSweets()
    {
        var wanted = 2 * Board.Grid.ColumnCount * Board.Grid.RowCount;
        var left = wanted;
        foreach (var colour in Board.ColourBag.Colours)
        {
            if (colour is < 1 or > ColourBag.ColourCount) continue;
            var count = (int)MathF.Ceiling(Board.ColourBag.ColourWeights[colour - 1] * wanted / 100);
            left -= count;
            for (; count > 0; count--) AddSpare(colour);
        }

        for (; left > 0; left--) AddSpare(Chance.Pick(Board.ColourBag.Colours));
        Board.SpareSweets.Mix();
        PickFirstColours();
    }

    private static void AddSpare(int colour) => Board.CellMaker.AddSpare(colour, Vector3.One, CellMaker.SparePosition);
}
