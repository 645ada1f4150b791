using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Two special sweets that are swapped do more than each of them alone. This file says which pair does what; the other
/// files of the class do it.
/// </summary>
public sealed partial class Combinations : PartOfBoard
{
    /// <summary>What the two swapped objects do together; null if they are no such pair.</summary>
    internal IEnumerator<Wait>? Combine(Swap swap) =>
        PlayPair(swap.FirstKind, swap.SecondKind, swap) ?? PlayPair(swap.SecondKind, swap.FirstKind, swap);

    /// <summary>Which pair does what. Each pair stands here in one order only, so callers try both.</summary>
    private IEnumerator<Wait>? PlayPair(int one, int other, Swap swap) =>
        (one, other) switch
        {
            (PieceKind.StripeUp or PieceKind.StripeSide, PieceKind.StripeUp or PieceKind.StripeSide) =>
                StripeWithStripe(swap),
            (PieceKind.Wrapper, PieceKind.StripeUp or PieceKind.StripeSide) => StripeWithWrapper(swap),
            (PieceKind.Wrapper, PieceKind.Wrapper) => WrapperWithWrapper(swap),

            (PieceKind.WrapperPlus, PieceKind.StripeUp or PieceKind.StripeSide) => WrapperPlusWithStripe(swap),
            (PieceKind.WrapperPlus, PieceKind.Wrapper) => WrapperPlusWithWrapper(swap),
            (PieceKind.WrapperPlus, PieceKind.WrapperPlus) => WrapperPlusWithWrapperPlus(swap),

            (PieceKind.ColourBomb, PieceKind.StripeUp or PieceKind.StripeSide) => BombWithStripe(swap),
            (PieceKind.ColourBomb, PieceKind.Wrapper) => BombWithWrapper(swap),
            (PieceKind.ColourBomb, PieceKind.WrapperPlus) => BombWithWrapperPlus(swap),
            (PieceKind.ColourBomb, PieceKind.RocketSquare) => BombWithRockets(swap),
            (PieceKind.ColourBomb, PieceKind.ColourBomb) => BombWithBomb(swap),
            (PieceKind.ColourBomb, _) when Trait.BombPartner.Has(other) => BombWithSweet(swap),

            (PieceKind.RocketSquare, PieceKind.StripeUp or PieceKind.StripeSide) => RocketsWithStripe(swap),
            (PieceKind.RocketSquare, PieceKind.Wrapper) => RocketsWithWrapper(swap),
            (PieceKind.RocketSquare, PieceKind.WrapperPlus) => RocketsWithWrapperPlus(swap),
            (PieceKind.RocketSquare, PieceKind.RocketSquare) => RocketsWithRockets(swap),

            (PieceKind.FreezeBlast, PieceKind.StripeUp or PieceKind.StripeSide) => FreezeWithBlast(swap),
            (PieceKind.FreezeBlast, PieceKind.Wrapper or PieceKind.WrapperPlus) => FreezeWithBlast(swap),
            (PieceKind.FreezeBlast, PieceKind.ColourBomb) => FreezeWithBomb(swap),
            (PieceKind.FreezeBlast, PieceKind.FreezeBlast) => FreezeWithFreeze(swap),

            (PieceKind.SpecialSweet, PieceKind.StripeUp or PieceKind.StripeSide) => SpecialWithStripe(swap),
            (PieceKind.SpecialSweet, PieceKind.Wrapper) => SpecialWithWrapper(swap),
            (PieceKind.SpecialSweet, PieceKind.ColourBomb) => SpecialWithBomb(swap),
            (PieceKind.SpecialSweet, PieceKind.SpecialSweet) => SpecialWithSpecial(swap),

            _ when BlastKinds.Has(one) && Trait.PlainForBlasts.Has(other) => Board.MatchResolver.BlastWithPlain(swap),
            _ => null,
        };

    [PerStep]
    private bool isBombWithBomb;

    /// <summary>
    /// Two colour bombs were swapped and clear the board in this step. So neither of them looks for a colour of its
    /// own.
    /// </summary>
    internal bool IsBombWithBomb => isBombWithBomb;

    /// <summary>
    /// The character beside the board cheers, and the swap is neither undone nor searched for plain matches.
    /// </summary>
    private void BeginCombination(Swap swap, int score = 0)
    {
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnCombination();
        if (score > 0)
            AddPoints(score);
        swap.Consume();
    }

    /// <summary>A special swells and trembles before it goes off.</summary>
    private void SwellUp(SceneObject piece, float time)
    {
        StartClip(BoardClips.Instance.ComboShake);
        Tween.ScaleTo(
            piece,
            new TweenArgs
            {
                X = 2,
                Y = 2,
                Time = time,
                Ease = Ease.OutCirc,
            }
        );
        Tween.ShakePosition(
            piece,
            new TweenArgs
            {
                X = 0.15f,
                Y = 0.15f,
                Delay = 0.1f,
                Speed = 0.3f,
                Ease = Ease.OutCirc,
            }
        );
    }

    /// <summary>Shows a copy of the special, which swells above the dimmed board and goes.</summary>
    private IEnumerator<Wait> ShowEnlarged(SceneObject special)
    {
        var copy = CopyAboveDarkness(special);
        yield return Wait.Seconds(0.2f);
        StartRoutine(Board.Spotlight.DimForCombination());
        SwellUp(copy, time: 0.2f);
        yield return Wait.Seconds(0.6f);
        Destroy(copy);
    }

    private SceneObject CopyAboveDarkness(SceneObject special)
    {
        var copy = special.Copy(Object, keepWorldTransform: true);
        copy.SetLayer(AboveDarkness, withChildren: true);
        copy.Position = special.Position - new Vector3(0, 0, 0.1f);
        return copy;
    }

    /// <summary>Clears cells as a blast does: what stands beside them is not hit.</summary>
    /// <param name="bySwipe">Things that only the player's own swap can hit feel it.</param>
    private IEnumerator<Wait> Blast(List<Cell> cells, bool bySwipe = true)
    {
        Board.HitAndQueue(cells, bySwipe ? HitCause.Combination : HitCause.Blast);
        yield return StartRoutine(Board.ClearQueuedCells());
    }
}
