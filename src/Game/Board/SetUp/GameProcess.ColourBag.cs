using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The bag of colours. New candies are drawn from it without putting back, so that over some moves the colours come as
/// often as the level wants.
/// </summary>
public partial class GameProcess
{
    private int nextFixedColour;

    /// <summary>Colours that come in this order, over and over, instead of those from the bag.</summary>
    public List<int> FixedColours = [];

    public void CreateProbabilityPool(BoardProbability b)
    {
        ProbabilityPool.Clear();
        ProbabilityPoolBackup.Clear();
        float candies = b.averageCandyPerMove * (b.endMoveIndex - b.startMoveIndex);
        for (var i = 0; i < b.candyProbability.Count; i++)
            Add(ProbabilityPool, i + 1, b.candyProbability[i] * candies / 100);
        Chance.Shuffle(ProbabilityPool);
        ProbabilityPoolBackup.AddRange(ProbabilityPool);
        Chance.Shuffle(ProbabilityPoolBackup);
    }

    public int GetRandomCandyNo()
    {
        if (FixedColours.Count > 0) return FixedColours[nextFixedColour++ % FixedColours.Count];
        if (ProbabilityPool.Count == 0)
        {
            ProbabilityPool.AddRange(ProbabilityPoolBackup);
            Chance.Shuffle(ProbabilityPool);
        }

        // Percentages that leave nothing in the bag must not stop the board in the middle of a cascade.
        if (ProbabilityPool.Count == 0) return ColorComb.Count > 0 ? Chance.Pick(ColorComb) : Chance.Range(1, 8);
        var at = Chance.Range(0, ProbabilityPool.Count);
        var colour = ProbabilityPool[at];
        ProbabilityPool.RemoveAt(at);
        return colour;
    }

    public void FillprobabilityListForBoard(List<float> percentages)
    {
        var reader = LevelReader.instance!;
        var board = GamePlay.instance!;
        reader.BoardCandyProbability.Clear();
        for (var i = 0; i < percentages.Count; i++)
            Add(reader.BoardCandyProbability, i + 1, percentages[i] * board.Grid.ColumnCount * board.Grid.RowCount / 100);
        Chance.Shuffle(reader.BoardCandyProbability);
    }

    private static void Add(List<int> bag, int colour, float share)
    {
        for (var left = (int)MathF.Ceiling(share); left > 0; left--) bag.Add(colour);
    }
}
