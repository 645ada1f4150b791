using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The colours of the level: which there are, how often each comes, and the bag from which new sweets are drawn.
/// </summary>
public sealed partial class ColourBag : PartOfBoard
{
    /// <summary>The colours in play, in the order in which they were chosen.</summary>
    public List<int> Colours = [];

    /// <summary>Seven weights; colour k at k - 1.</summary>
    public List<float> ColourWeights = [];

    /// <summary>The bag that new sweets are drawn from, and what it is filled with again.</summary>
    private List<int> bagContents = [], bagRefill = [];

    public IReadOnlyList<int> BagContents => bagContents;

    /// <summary>Colours that come in this order, over and over, instead of those from the bag.</summary>
    private List<int> fixedColours = [];

    private int nextFixedColour;

    private List<int> boardColours = [];

    internal void DrawInOrder(IEnumerable<int> colours) => fixedColours = [.. colours];

    public void FillColourBag(ColourMix mix)
    {
        bagContents.Clear();
        bagRefill.Clear();
        float sweets = mix.SweetsPerMove * (mix.ToMove - mix.FromMove);
        for (var i = 0; i < mix.Percentages.Count; i++)
            Add(bagContents, i + 1, mix.Percentages[i] * sweets / 100);
        Chance.Shuffle(bagContents);
        bagRefill.AddRange(bagContents);
        Chance.Shuffle(bagRefill);
    }

    public int DrawColour()
    {
        if (fixedColours.Count > 0) return fixedColours[nextFixedColour++ % fixedColours.Count];
        if (bagContents.Count == 0)
        {
            bagContents.AddRange(bagRefill);
            Chance.Shuffle(bagContents);
        }

        // Percentages that leave nothing in the bag must not stop the board in the middle of a cascade.
        if (bagContents.Count == 0) return Colours.Count > 0 ? Chance.Pick(Colours) : Chance.Range(1, 8);
        var at = Chance.Range(0, bagContents.Count);
        var colour = bagContents[at];
        bagContents.RemoveAt(at);
        return colour;
    }

    internal void FillBoardColours(List<float> percentages)
    {
        boardColours.Clear();
        for (var i = 0; i < percentages.Count; i++)
            Add(boardColours, i + 1, percentages[i] * Grid.ColumnCount * Grid.RowCount / 100);
        Chance.Shuffle(boardColours);
    }

    private static void Add(List<int> bag, int colour, float share)
    {
        for (var left = (int)MathF.Ceiling(share); left > 0; left--) bag.Add(colour);
    }
}
