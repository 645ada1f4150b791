using static Pelloria.Game.SpecialType;

namespace Pelloria.Game;

/// <summary>
/// The numbers with which level documents name the specials that something may bring, such as a gift box. A level has a
/// chance for each of them (<see cref="ChanceSettings"/>), in the order of these lists.
/// </summary>
internal static class SpecialCodes
{
    /// <summary>
    /// In party packs and gift boxes, documents call a rocket square by the numbers of other specials.
    /// </summary>
    private const int SquareInPartyPack = SpecialSweet;

    /// <inheritdoc cref="SquareInPartyPack"/>
    internal const int SquareInGiftBox = WrapperPlus;

    /// <summary>Older levels have this in place of <see cref="SquareInGiftBox"/>.</summary>
    internal const int OldSquareInGiftBox = SpecialSweet;

    internal static readonly int[] OfMostThings = [StripeUp, StripeSide, Wrapper, ColourBomb, RocketSquare];

    /// <summary>Those of party packs and power breakers.</summary>
    internal static readonly int[] OfPartyPacks =
    [
        StripeUp,
        StripeSide,
        Wrapper,
        ColourBomb,
        SquareInPartyPack,
        ExtraTime,
        SpecialType.ExtraMoves,
    ];

    internal static readonly int[] OfGiftBoxes =
    [
        StripeUp,
        StripeSide,
        Wrapper,
        ColourBomb,
        SquareInGiftBox,
        ExtraTime,
    ];

    /// <summary>Whether one of these chances of <see cref="OfPartyPacks"/> brings extra moves.</summary>
    internal static bool HaveExtraMoves(IReadOnlyList<ChanceSettings> chancesOfPartyPacks) =>
        chancesOfPartyPacks[Array.IndexOf(OfPartyPacks, SpecialType.ExtraMoves)].IsOn;
}
