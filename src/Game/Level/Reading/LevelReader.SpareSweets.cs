using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the colours of the level, and makes the spare sweets that will fall onto the board in these colours.
/// </summary>
public partial class LevelReader
{
    private void ChooseColours()
    {
        Board.ColourChoice.Choose(document, pieceRows);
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

    private static void AddSpare(int colour) => Board.SweetMaker.AddSpare(colour);
}
