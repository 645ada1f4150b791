namespace Pelloria.Game;

/// <summary>
/// What documents call the specials that something may bring. A level's list of their chances has an entry for each
/// code, in this order.
/// </summary>
internal static class SpecialCodes
{
    internal static readonly int[] OfMostThings = [1, 2, 3, 4, 5];

    /// <summary>Those of party packs and power breakers.</summary>
    internal static readonly int[] OfPartyPacks = [1, 2, 3, 4, 9, 10, 11];

    internal static readonly int[] OfGiftBoxes = [1, 2, 3, 4, 12, 10];

    /// <summary>The place of "extra moves" among <see cref="OfPartyPacks"/>.</summary>
    internal const int ExtraMoves = 6;
}
