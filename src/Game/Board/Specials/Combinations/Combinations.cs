using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Two special sweets that are swapped do more than each of them alone. This says which pair does what; the classes
/// that it names do it.
/// </summary>
public sealed class Combinations : BoardPart
{
    private StripeCombinations Stripe => field ??= Create<StripeCombinations>();
    private TwoWrappers TwoWrappers => field ??= Create<TwoWrappers>();
    private WrapperPlusCombinations WrapperPlus => field ??= Create<WrapperPlusCombinations>();
    private BombWithSweet BombWithSweet => field ??= Create<BombWithSweet>();
    private BombWithSpecial Bomb => field ??= Create<BombWithSpecial>();
    private BombWithOthers BombWithOthers => field ??= Create<BombWithOthers>();
    private TwoBombs TwoBombs => field ??= Create<TwoBombs>();
    private RocketCombinations Rockets => field ??= Create<RocketCombinations>();
    private FreezeCombinations Freeze => field ??= Create<FreezeCombinations>();
    private SpecialSweetCombinations SpecialSweet => field ??= Create<SpecialSweetCombinations>();

    /// <summary>
    /// Two colour bombs were swapped and clear the board in this step. So neither of them looks for a colour of its
    /// own.
    /// </summary>
    internal bool AreTwoBombsGoingOff => TwoBombs.AreGoingOff;

    /// <summary>What the two swapped objects do together; null if they are no such pair.</summary>
    internal IEnumerator<Wait>? Combine(Swap swap) =>
        PlayPair(swap.StartKind, swap.TargetKind, swap) ?? PlayPair(swap.TargetKind, swap.StartKind, swap);

    /// <summary>
    /// Which pair does what. Each pair stands here in one order only, so <see cref="Combine"/> tries both.
    /// </summary>
    private IEnumerator<Wait>? PlayPair(int one, int other, Swap swap) =>
        (one, other) switch
        {
            (PieceKind.StripeUp or PieceKind.StripeSide, PieceKind.StripeUp or PieceKind.StripeSide) =>
                Stripe.WithStripe(swap),
            (PieceKind.Wrapper, PieceKind.StripeUp or PieceKind.StripeSide) => Stripe.WithWrapper(swap),
            (PieceKind.Wrapper, PieceKind.Wrapper) => TwoWrappers.Play(swap),

            (PieceKind.WrapperPlus, PieceKind.StripeUp or PieceKind.StripeSide) => WrapperPlus.WithStripe(swap),
            (PieceKind.WrapperPlus, PieceKind.Wrapper) => WrapperPlus.WithWrapper(swap),
            (PieceKind.WrapperPlus, PieceKind.WrapperPlus) => WrapperPlus.WithWrapperPlus(swap),

            (PieceKind.ColourBomb, PieceKind.StripeUp or PieceKind.StripeSide) => Bomb.WithStripe(swap),
            (PieceKind.ColourBomb, PieceKind.Wrapper) => Bomb.WithWrapper(swap),
            (PieceKind.ColourBomb, PieceKind.WrapperPlus) => Bomb.WithWrapperPlus(swap),
            (PieceKind.ColourBomb, PieceKind.RocketSquare) => BombWithOthers.WithRockets(swap),
            (PieceKind.ColourBomb, PieceKind.ColourBomb) => TwoBombs.Play(swap),
            (PieceKind.ColourBomb, _) when Trait.BombPartner.Has(other) => BombWithSweet.Play(swap),

            (PieceKind.RocketSquare, PieceKind.StripeUp or PieceKind.StripeSide) => Rockets.WithStripe(swap),
            (PieceKind.RocketSquare, PieceKind.Wrapper) => Rockets.WithWrapper(swap),
            (PieceKind.RocketSquare, PieceKind.WrapperPlus) => Rockets.WithWrapperPlus(swap),
            (PieceKind.RocketSquare, PieceKind.RocketSquare) => Rockets.WithRockets(swap),

            (PieceKind.FreezeBlast, PieceKind.StripeUp or PieceKind.StripeSide) => Freeze.WithOther(swap),
            (PieceKind.FreezeBlast, PieceKind.Wrapper or PieceKind.WrapperPlus) => Freeze.WithOther(swap),
            (PieceKind.FreezeBlast, PieceKind.ColourBomb) => BombWithOthers.WithFreeze(swap),
            (PieceKind.FreezeBlast, PieceKind.FreezeBlast) => Freeze.WithFreeze(swap),

            (PieceKind.SpecialSweet, PieceKind.StripeUp or PieceKind.StripeSide) => SpecialSweet.WithStripe(swap),
            (PieceKind.SpecialSweet, PieceKind.Wrapper) => SpecialSweet.WithWrapper(swap),
            (PieceKind.SpecialSweet, PieceKind.ColourBomb) => SpecialSweet.WithBomb(swap),
            (PieceKind.SpecialSweet, PieceKind.SpecialSweet) => SpecialSweet.WithSpecialSweet(swap),

            // A special that blasts, and a piece that does nothing of its own with it. No special is such a piece, so
            // none of the pairs above gets here in its other order.
            _ when SwapMatches.BlastKinds.Has(one) && Trait.PlainForBlasts.Has(other) =>
                Board.SwapMatches.ResolveSpecialMatch(swap),
            _ => null,
        };
}
