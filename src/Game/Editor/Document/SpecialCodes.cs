namespace Pelloria.Game;

/// <summary>
/// The numbers with which level documents name the specials that something may bring, such as a gift box. Nearly all of
/// them are those of <see cref="SpecialType"/>. A level has a chance for each number (<see cref="ChanceSettings"/>), in
/// the order of these lists.
/// </summary>
internal static class SpecialCodes
{
    // A rocket square is 5 in most lists, but party packs and gift boxes have numbers of their own for it.
    private const int RocketSquareInPartyPack = 9;

    internal const int RocketSquareInGiftBox = 12;

    /// <summary>What gift boxes of older levels have in place of <see cref="RocketSquareInGiftBox"/>.</summary>
    internal const int OldRocketSquareInGiftBox = 9;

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

    /// <summary>Whether one of these chances of <see cref="OfPartyPacks"/> brings extra moves.</summary>
    internal static bool HaveExtraMoves(IReadOnlyList<ChanceSettings> chancesOfPartyPacks) =>
        chancesOfPartyPacks[Array.IndexOf(OfPartyPacks, SpecialType.ExtraMoves)].IsOn;
}
