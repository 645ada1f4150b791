using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// The colours of the level: which there are, how often each comes, and the bag from which new sweets are drawn.
/// </summary>
public sealed partial class ColourBag : PartOfBoard
{
    /// <summary>The colours in play, in the order in which they were chosen.</summary>
    public List<int> ColorComb = [];

    /// <summary>Seven weights; colour k at k - 1.</summary>
    public List<float> ColorCombProb = [];

    /// <summary>The bag that new candies are drawn from, and what it is filled with again.</summary>
    public List<int> ProbabilityPool = [], ProbabilityPoolBackup = [];

    /// <summary>Colours that come in this order, over and over, instead of those from the bag.</summary>
    public List<int> FixedColours = [];

    private int nextFixedColour;

    private List<int> BoardCandyProbability = [];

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

    internal void FillprobabilityListForBoard(List<float> percentages)
    {
        BoardCandyProbability.Clear();
        for (var i = 0; i < percentages.Count; i++)
            Add(BoardCandyProbability, i + 1, percentages[i] * Grid.ColumnCount * Grid.RowCount / 100);
        Chance.Shuffle(BoardCandyProbability);
    }

    private static void Add(List<int> bag, int colour, float share)
    {
        for (var left = (int)MathF.Ceiling(share); left > 0; left--) bag.Add(colour);
    }
}
