using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Says which special comes out of a box, a bag or the like. Levels can name some of them.</summary>
internal static class HiddenSpecials
{
    /// <summary>What may come out of most things if the level names nothing.</summary>
    private static readonly int[] DefaultSpecials =
    [
        SpecialType.StripeUp,
        SpecialType.StripeSide,
        SpecialType.Wrapper,
        SpecialType.ColourBomb,
    ];

    /// <summary>The special for a new thing that hides one.</summary>
    /// <param name="specialsOfPlaced">Those that the level names for the things that it places. This takes the first
    /// one off. If there is none, chance picks a special.</param>
    /// <inheritdoc cref="Pick"/>
    internal static int TakeNext(List<int> specialsOfPlaced, List<Choice> choices, int[]? defaults = null) =>
        StartCountSource.TakeFirst(specialsOfPlaced) ?? Pick(choices, defaults);

    /// <summary>Picks a special by chance.</summary>
    /// <param name="choices">Those that the level allows.</param>
    /// <param name="defaults">Those that may come if it names none; null for a stripe, a wrapper or a colour
    /// bomb.</param>
    internal static int Pick(List<Choice> choices, int[]? defaults = null) =>
        Choice.Pick(choices) ?? Chance.Pick(defaults ?? DefaultSpecials);
}
