using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives new things their numbers, such as the hits that they take. Levels have them in lists, one entry for each
/// thing, and each thing that is made takes the next one.
/// </summary>
public partial class Board
{
    /// <summary>In place of a count: the next number of the level's list is taken.</summary>
    public const string CountFromLevel = "-1";

    /// <summary>The count of things for which the level has no number.</summary>
    internal const string DefaultCount = "5";

    /// <summary>What an object counts down from, as text.</summary>
    /// <param name="fromTop">Its id if it enters from the top, for which the level has other lists.</param>
    /// <param name="given">A count, or <see cref="CountFromLevel"/> for the next number of the list.</param>
    /// <param name="ofPlaced">The level's list for things that stand on the board as it begins. The first number is
    /// taken off.</param>
    /// <param name="usual">For things of which the level says nothing.</param>
    private string StartCount(int? fromTop, string given, List<int> ofPlaced, string usual = DefaultCount)
    {
        if (fromTop is { } id)
            return FromTop.NextCount(id)?.ToString(CultureInfo.InvariantCulture) ?? usual;
        if (given != CountFromLevel)
            return given;
        return TakeFirst(ofPlaced)?.ToString(CultureInfo.InvariantCulture) ?? usual;
    }

    /// <summary>The count of the next thing with this id that enters from the top.</summary>
    /// <param name="counts">One text for each of the ids. In "3/5" each number is used once, but the last one
    /// stays.</param>
    internal static int? NextCountFromTop(List<int> ids, List<string> counts, int id)
    {
        var at = ids.IndexOf(id);
        if (at < 0 || at >= counts.Count)
            return null;
        var next = FirstInterval(counts[at]);
        counts[at] = WithoutFirstInterval(counts[at]);
        return next > 0 ? next : null;
    }

    /// <summary>Takes the first number off the list; none if it is empty.</summary>
    internal static int? TakeFirst(List<int> list)
    {
        if (list.Count == 0)
            return null;
        var first = list[0];
        list.RemoveAt(0);
        return first;
    }

    /// <summary>
    /// The special that is hidden in an object. Those that the level places have theirs in a list, whose first entry is
    /// taken off. For others, and once the list is empty, chance picks one.
    /// </summary>
    /// <param name="usual">Without choices, any of the first so many specials is drawn.</param>
    internal static int HiddenSpecial(List<int> ofPlaced, List<Choice> choices, int usual) =>
        TakeFirst(ofPlaced) ?? Choice.Pick(choices) ?? Chance.Range(1, usual + 1);

    /// <summary>The same for lists that keep the chances by themselves.</summary>
    internal static int HiddenSpecial(List<int> ofPlaced, List<int> specials, List<float> chances, int usual) =>
        TakeFirst(ofPlaced) ?? PickWeighted(specials, chances) ?? Chance.Range(1, usual + 1);
}
