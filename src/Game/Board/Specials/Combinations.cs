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
    private static readonly KindSet Stripes = new(PieceKind.StripeUp, PieceKind.StripeSide);

    /// <summary>Which pair does what, in either order. No pair stands in two rows.</summary>
    private static readonly (KindSet One, KindSet Other, Func<Board, Swap, IEnumerator<Wait>> Play)[] Pairs =
    [
        (Stripes, Stripes, (board, swap) => board.Combinations.StripeWithStripe(swap)),
        (new(PieceKind.Wrapper), new(PieceKind.Wrapper), (board, swap) => board.Combinations.WrapperWithWrapper(swap)),
        (Stripes, new(PieceKind.Wrapper), (board, swap) => board.Combinations.StripeWithWrapper(swap)),
        (new(PieceKind.ColourBomb), new(PieceKind.ColourBomb), (board, swap) => board.Combinations.BombWithBomb(swap)),
        (new(PieceKind.ColourBomb), KindSet.Of(Trait.BombPartner), (board, swap) => board.Combinations.BombWithSweet(swap)),
        (new(PieceKind.ColourBomb), new(PieceKind.Wrapper), (board, swap) => board.Combinations.BombWithWrapper(swap)),
        (new(PieceKind.FreezeBlast),
            new(PieceKind.StripeUp, PieceKind.StripeSide, PieceKind.Wrapper, PieceKind.WrapperPlus),
            (board, swap) => board.Combinations.FreezeWithBlast(swap)),
        (new(PieceKind.FreezeBlast), new(PieceKind.ColourBomb), (board, swap) => board.Combinations.FreezeWithBomb(swap)),
        (new(PieceKind.FreezeBlast), new(PieceKind.FreezeBlast), (board, swap) => board.Combinations.FreezeWithFreeze(swap)),
        (new(PieceKind.SpecialSweet),
            new(PieceKind.StripeUp, PieceKind.StripeSide, PieceKind.Wrapper, PieceKind.ColourBomb, PieceKind.SpecialSweet),
            (board, swap) => board.Combinations.SpecialWithOther(swap)),
        (new(PieceKind.WrapperPlus),
            new(PieceKind.StripeUp, PieceKind.StripeSide, PieceKind.Wrapper, PieceKind.WrapperPlus),
            (board, swap) => board.Combinations.WrapperPlusWithBlast(swap)),
        (new(PieceKind.RocketSquare), Stripes, (board, swap) => board.Combinations.RocketsWithStripe(swap)),
        (new(PieceKind.RocketSquare), new(PieceKind.Wrapper), (board, swap) => board.Combinations.RocketsWithWrapper(swap)),
        (new(PieceKind.RocketSquare), new(PieceKind.WrapperPlus), (board, swap) => board.Combinations.RocketsWithWrapperPlus(swap)),
        (new(PieceKind.RocketSquare), new(PieceKind.RocketSquare), (board, swap) => board.Combinations.RocketsWithRockets(swap)),
        (new(PieceKind.ColourBomb), new(PieceKind.WrapperPlus), (board, swap) => board.Combinations.BombWithWrapperPlus(swap)),
        (new(PieceKind.ColourBomb), new(PieceKind.RocketSquare), (board, swap) => board.Combinations.BombWithRockets(swap)),
        (new(PieceKind.ColourBomb), Stripes, (board, swap) => board.Combinations.BombWithStripe(swap)),
        (BlastKinds, KindSet.Of(Trait.PlainForBlasts), (board, swap) => board.MatchResolver.BlastWithPlain(swap)),
    ];

    internal static Func<Board, Swap, IEnumerator<Wait>>? FindCombination(Swap swap)
    {
        var (first, second) = (swap.FirstKind, swap.SecondKind);
        foreach (var (one, other, play) in Pairs)
            if ((one.Has(first) && other.Has(second)) || (one.Has(second) && other.Has(first)))
                return play;
        return null;
    }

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
        Board.HitAndQueue(cells, bySwipe: bySwipe);
        yield return StartRoutine(Board.ClearQueuedCells());
    }
}
