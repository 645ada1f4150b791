namespace Pelloria.Game;

/// <summary>
/// The numbers with which level documents name the specials that something may bring, such as a gift box. Nearly all of
/// them are those of <see cref="SpecialType"/>. A level has a chance for each number (<see cref="ChanceSettings"/>), in
/// the order of these lists.
/// </summary>
internal static class SpecialCodes
{
    // The rocket square has several numbers: that of its SpecialType in most lists, 9 in party packs, and 12 in gift
    // boxes, which had 9 in older levels. In party packs the number of extra time brings extra moves, too.

    private const int RocketSquareInPartyPack = 9;

    internal const int RocketSquareInGiftBox = 12,
        OldRocketSquareInGiftBox = 9;

    internal static readonly int[] OfMostThings =
    [
        SpecialType.StripeUp,
        SpecialType.StripeSide,
        SpecialType.Wrapper,
        SpecialType.ColourBomb,
        SpecialType.RocketSquare,
    ];

    /// <summary>Those of party packs and power breakers.</summary>
    internal static readonly int[] OfPartyPacks =
    [
        SpecialType.StripeUp,
        SpecialType.StripeSide,
        SpecialType.Wrapper,
        SpecialType.ColourBomb,
        RocketSquareInPartyPack,
        SpecialType.ExtraTime,
        SpecialType.ExtraMoves,
    ];

    internal static readonly int[] OfGiftBoxes =
    [
        SpecialType.StripeUp,
        SpecialType.StripeSide,
        SpecialType.Wrapper,
        SpecialType.ColourBomb,
        RocketSquareInGiftBox,
        SpecialType.ExtraTime,
    ];

    /// <summary>
    /// Whether <see cref="SpecialType.ExtraMoves"/> is on among these chances of <see cref="OfPartyPacks"/>.
    /// </summary>
    internal static bool HaveExtraMoves(IReadOnlyList<ChanceSettings> chancesOfPartyPacks) =>
        chancesOfPartyPacks[Array.IndexOf(OfPartyPacks, SpecialType.ExtraMoves)].IsOn;
}
