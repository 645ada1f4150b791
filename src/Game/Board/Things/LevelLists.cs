using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Helps new things to what the level has listed for them, such as the hits that each box takes. Things are made in the
/// order of the lists, so each takes the first entry off.
/// </summary>
public partial class Board
{
    /// <summary>The count of things for which the level has no number.</summary>
    internal const int DefaultCount = 5;

    /// <summary>
    /// The number from which a new thing counts down. The level has lists of such numbers, and each thing takes the
    /// next one off its list.
    /// </summary>
    /// <param name="fromTopId">For a thing that enters from the top: its <see cref="FromTopId"/>, which has a list of
    /// its own.</param>
    /// <param name="ofPlaced">The list for things that stand on the board as the level begins.</param>
    /// <param name="usual">For a thing whose list is used up.</param>
    internal int StartCount(int? fromTopId, List<int> ofPlaced, int usual = DefaultCount)
    {
        var listed = fromTopId is { } id ? FromTopCountLists.Take(id) : TakeFirst(ofPlaced);
        return listed ?? usual;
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
    internal static int HiddenSpecial(
        List<int> ofPlaced,
        List<Choice> choices,
        int lastUsual = SpecialType.ColourBomb
    ) => TakeFirst(ofPlaced) ?? PickSpecial(choices, lastUsual);

    /// <summary>
    /// Picks one of the specials that the level allows. If it names none, this is a stripe, a wrapper or a colour bomb.
    /// </summary>
    /// <param name="lastUsual">Fewer kinds come if the level names none: those from <see cref="SpecialType.StripeUp"/>
    /// up to this one.</param>
    internal static int PickSpecial(List<Choice> choices, int lastUsual = SpecialType.ColourBomb) =>
        Choice.Pick(choices) ?? Chance.Range(SpecialType.StripeUp, lastUsual + 1);
}
