using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Random choices that many things make.</summary>
public partial class Board
{
    /// <summary>The colour of a new sweet, from the level's bag.</summary>
    public int DrawColour() => ColourBag.DrawColour();

    /// <summary>Any colour of the level, each as likely as the others. The bag stays as it is.</summary>
    internal static int AnyLevelColour()
    {
        var colours = Board.Instance!.ColourBag.Colours;
        return colours.Count > 0 ? Chance.Pick(colours) : Chance.Range(1, ColourBag.ColourCount + 1);
    }

    public void ShuffleList<T>(List<T> list) => Chance.Shuffle(list);

    /// <summary>
    /// Picks an entry by its weight, in percent. The weights may add up to less than 100. What is left is shared by all
    /// entries.
    /// </summary>
    /// <param name="elseFirst">What the weights leave goes to the first entry instead.</param>
    /// <returns>None for an empty list.</returns>
    public static int? PickWeighted(List<int> ids, List<float> weights, bool elseFirst = false)
    {
        if (ids.Count == 0)
            return null;
        var drawn = Chance.Range(0, 100);
        var sum = 0f;
        for (var i = 0; i < weights.Count && i < ids.Count; i++)
        {
            sum += weights[i];
            if (sum > drawn)
                return ids[i];
        }

        return elseFirst ? ids[0] : Chance.Pick(ids);
    }
}
