using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Draws the colours of what enters the board.</summary>
public partial class Board
{
    public int DrawColour() => ColourBag.DrawColour();

    /// <summary>
    /// The first entry whose running sum passes a number below 100; any entry when the weights add up to less. None for
    /// an empty list.
    /// </summary>
    /// <param name="elseFirst">The first entry, not any, when they add up to less.</param>
    public static int? PickWeighted(List<int> ids, List<float> weights, bool elseFirst = false)
    {
        if (ids.Count == 0) return null;
        var drawn = Chance.Range(0, 100);
        var sum = 0f;
        for (var i = 0; i < weights.Count && i < ids.Count; i++)
            if ((sum += weights[i]) > drawn) return ids[i];
        return elseFirst ? ids[0] : Chance.Pick(ids);
    }

    internal static int AnyLevelColour()
    {
        var colours = Board.Instance!.ColourBag.Colours;
        return colours.Count > 0 ? Chance.Pick(colours) : Chance.Range(1, 8);
    }
}
