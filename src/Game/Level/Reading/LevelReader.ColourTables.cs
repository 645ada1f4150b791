using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which colours the level has and how often each comes, and the spare candies that enter the board later.</summary>
public partial class LevelReader
{
    /// <summary>As levels write them; the first one stands for none.</summary>
    internal static readonly string[] Colours = ["normal", "blue", "orange", "purple", "yellow", "green", "red", "pink"];

    /// <summary>One table for the whole level, or one for each stage that ends after some number of moves.</summary>
    private void ReadColourStages()
    {
        if (document.ElementOrNull("ColorToDisplay") is not { } table) return;
        var stages = table.Elements("Probability");
        if (table.Has("ColorNo") && table.Has("ColorProb"))
        {
            MoveIntervals = [0];
            ColorToDisplayProbByMove = [ByColour(table, "ColorNo", "ColorProb")];
        }
        else if (stages.Count > 0)
        {
            MoveIntervals = table.Ints("ProbCount");
            if (stages.Count > MoveIntervals.Count) throw new LevelException("ColorToDisplay/ProbCount", "has fewer entries than there are stages");
            ColorToDisplayProbByMove = [.. MoveIntervals.Select((_, stage) => stage < stages.Count ? StageShares(stages[stage]) : new List<int>(new int[ColourCount]))];
        }
        else
        {
            return;
        }

        ProbabilityByMove = true;
    }

    private static List<int> StageShares(LevelDocument stage)
    {
        var shares = LevelDocument.Ints("ColorToDisplay/Probability", stage.Value);
        if (shares.Count > ColourCount) throw new LevelException("ColorToDisplay/Probability", "has more entries than there are colours");
        while (shares.Count < ColourCount) shares.Add(0);
        return shares;
    }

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
        for (var colour = 1; colour <= ColourCount; colour++)
        {
            var isListed = colours.Contains(colour.ToString(CultureInfo.InvariantCulture));
            if (isListed && next >= shares.Count) throw new LevelException(shareName, "has fewer entries than there are colours");
            result.Add(isListed ? shares[next++] : 0);
        }

        return result;
    }

    private void ChooseColours()
    {
        GetOtherColorsForProbability(candyRows);
        if (ProbabilityByMove) UpdateColorProbByMove(0);
        else SetFixedColours();
        if (Level.ColorComb.Count == 0) throw new LevelException("NoOfColors", "leaves the level without colours");
    }

    /// <summary>Two spare candies for every cell, in the proportions of the colours.</summary>
    private void FillPool()
    {
        var level = Level;
        var wanted = 2 * Board.Grid.ColumnCount * Board.Grid.RowCount;
        var left = wanted;
        foreach (var colour in level.ColorComb)
        {
            if (colour is < 1 or > ColourCount) continue;
            var count = (int)MathF.Ceiling(level.ColorCombProb[colour - 1] * wanted / 100);
            left -= count;
            for (; count > 0; count--) AddSpare(colour);
        }

        for (; left > 0; left--) AddSpare(Chance.Pick(level.ColorComb));
        Board.SpareSweets.Mix();
        RandomCandyCheck();
    }

    private static void AddSpare(int colour) => Level.GenerateGarbaseCandy(null, colour, Vector3.One, GameProcess.StockPosition);
}
