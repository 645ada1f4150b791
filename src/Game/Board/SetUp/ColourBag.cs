using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Gives new sweets their colours. They are drawn from a bag, so that each colour comes as often as the level wants,
/// and no player has bad luck for long.
/// </summary>
public sealed class ColourBag : BoardPart
{
    internal const int ColourCount = 7;

    /// <summary>The bag is filled for a number of moves. With each move, about so many new sweets come in.</summary>
    private const int SweetsPerMove = 10;

    /// <summary>The colours of the level, from 1 to 7, in the order in which they were chosen.</summary>
    public List<int> Colours { get; private set; } = [];

    /// <summary>How often each of the seven colours comes, in percent.</summary>
    public List<float> ColourWeights { get; private set; } = [];

    /// <summary>The colours that are still in the bag.</summary>
    private List<int> bag = [];

    /// <summary>What an empty bag is filled with again.</summary>
    private List<int> fullBag = [];

    /// <summary>
    /// Written boards may name the colours that come, over and over in this order. Then the bag is not used.
    /// </summary>
    private List<int> fixedColours = [];

    private int nextFixedColour;

    public IReadOnlyList<int> BagContents => bag;

    internal void UseFixedColours(IEnumerable<int> colours) => fixedColours = [.. colours];

    /// <summary>Fills the bag anew.</summary>
    /// <param name="weights">For each of the seven colours how often it comes, in percent.</param>
    /// <param name="moves">The bag lasts for about so many.</param>
    internal void Fill(List<int> colours, List<float> weights, int moves)
    {
        (Colours, ColourWeights) = (colours, weights);
        bag = SweetsFor(weights, SweetsPerMove * moves);

        // Colours are drawn from any place in the bag, so nothing needs these shuffles. But without them, a board with
        // the same seed would get other colours than before.
        Chance.Shuffle(bag);
        fullBag = [.. bag];
        Chance.Shuffle(fullBag);
    }

    private static List<int> SweetsFor(List<float> weights, float sweets)
    {
        List<int> colours = [];
        for (var colour = 1; colour <= weights.Count; colour++)
        {
            var count = (int)MathF.Ceiling(weights[colour - 1] * sweets / 100);
            colours.AddRange(Enumerable.Repeat(colour, Math.Max(count, 0)));
        }

        return colours;
    }

    /// <summary>Any colour of the level, each as likely as the others. The bag stays as it is.</summary>
    internal static int PickRandomColour()
    {
        var colours = Instance!.ColourBag.Colours;
        return colours.Count > 0 ? Chance.Pick(colours) : Chance.Range(1, ColourCount + 1);
    }

    public int DrawColour()
    {
        if (fixedColours.Count > 0)
            return fixedColours[nextFixedColour++ % fixedColours.Count];

        if (bag.Count == 0)
        {
            bag.AddRange(fullBag);
            Chance.Shuffle(bag);
        }

        // Percentages that leave nothing in the bag must not stop the board in the middle of a cascade.
        if (bag.Count == 0)
            return PickRandomColour();

        var place = Chance.Range(0, bag.Count);
        var colour = bag[place];
        bag.RemoveAt(place);
        return colour;
    }
}
