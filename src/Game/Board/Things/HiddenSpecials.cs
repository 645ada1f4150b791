using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Says which special comes out of a box, a bag or the like. Levels can name some of them.</summary>
internal static class HiddenSpecials
{
    /// <summary>
    /// Things that the level places have their specials in a list, and each takes the first one off it. For others, and
    /// once the list is empty, chance picks one.
    /// </summary>
    /// <inheritdoc cref="Pick"/>
    internal static int Next(List<int> ofPlaced, List<Choice> choices, int lastUsual = SpecialType.ColourBomb) =>
        ListedNumbers.TakeFirst(ofPlaced) ?? Pick(choices, lastUsual);

    /// <param name="choices">The specials that the level allows. If it names none, any usual one comes: a stripe, a
    /// wrapper or a colour bomb.</param>
    /// <param name="lastUsual">Leaves out the usual ones that come after this one in <see cref="SpecialType"/>.</param>
    internal static int Pick(List<Choice> choices, int lastUsual = SpecialType.ColourBomb) =>
        Choice.Pick(choices) ?? Chance.Range(SpecialType.StripeUp, lastUsual + 1);
}
