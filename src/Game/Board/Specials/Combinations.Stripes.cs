using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>What happens when two stripes, two wrappers, or one of each are swapped.</summary>
public sealed partial class Combinations
{
    /// <summary>One row and one column through the target, whatever the directions of the two.</summary>
    private IEnumerator<Wait> StripeWithStripe(Swap swap)
    {
        BeginCombination(swap, score: 3500);
        Board.Goals.Count(OrderId.Stripe, 2);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        if (HasChild(swap.Target.Piece, PieceNames.Ghost))
            Board.Blasts.PlayBlastSound(isStripe: true, isGhost: true);
        else
            StartClip(BoardClips.Instance.RocketPlusRocket);
        yield return StartRoutine(
            Blast(Board.Blasts.BlastAlong(swap.Target, BlastLines.RowAndColumn, partner: swap.Start))
        );
        Board.RemoveCountBadges();
    }

    /// <summary>
    /// A large blast, and a second one where the other wrapper has come to lie when the board is still.
    /// </summary>
    private IEnumerator<Wait> WrapperWithWrapper(Swap swap)
    {
        var (swellingWrapper, lastingWrapper) = (swap.Start.Piece!, swap.Target.Piece!);
        Board.Goals.Count(OrderId.WrapperWithWrapper);
        BeginCombination(swap, score: 10000);
        Board.Goals.Count(OrderId.Wrapper, 2);
        swellingWrapper.SetKind(PieceKind.Sweet);
        LevelScreen.Instance!.OnMoveBegun();
        swellingWrapper.Position -= Vector3.UnitZ;
        SwellUp(swellingWrapper, time: 0.3f);
        yield return Wait.Seconds(0.5f);

        Board.Blasts.PlayWrapperSound(lastingWrapper);
        List<Cell> cells =
        [
            swap.Start,
            .. Board.Blasts.BlastSquare(swap.Target, Blasts.LargeSquare, showsBlast: true, takesMiddle: false),
        ];
        cells.Remove(swap.Target);
        var name = Protect(lastingWrapper);
        yield return StartRoutine(Blast(cells));
        yield return StartRoutine(LetPiecesFall(finishMove: false));

        Release(lastingWrapper, name);
        yield return Wait.Frame;
        yield return Wait.Seconds(0.8f);

        Board.Blasts.PlayWrapperSound(lastingWrapper);
        var restingPlace = Grid.FindCellOrFirst(lastingWrapper)!;
        yield return StartRoutine(
            Blast(Board.Blasts.BlastSquare(restingPlace, Blasts.SmallSquare, showsBlast: true, takesMiddle: false))
        );
        Board.RemoveCountBadges();
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }

    /// <summary>Three columns around the target, then three rows around the start.</summary>
    private IEnumerator<Wait> StripeWithWrapper(Swap swap)
    {
        Board.Goals.Count(OrderId.StripeWithWrapper);
        BeginCombination(swap, score: 7000);
        Board.Goals.Count(OrderId.Stripe);
        Board.Goals.Count(OrderId.Wrapper);
        var stripe = swap.Other(swap.CellOf(PieceKind.Wrapper)).Piece!;
        var copy = CopyAboveDarkness(stripe);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        yield return Wait.Seconds(0.2f);

        StartRoutine(Board.Spotlight.DimForCombination());
        SwellUp(copy, time: 0.2f);
        yield return Wait.Seconds(0.6f);

        Destroy(copy);
        var isGhost = HasChild(swap.Target.Piece, PieceNames.Ghost);
        Board.Blasts.PlayBlastSound(isStripe: true, isGhost);
        Board.HitAndQueue(Board.Blasts.BlastAlong(swap.Target, BlastLines.ThreeColumns), HitCause.Combination);
        yield return Wait.Seconds(0.5f);

        Board.Blasts.PlayBlastSound(isStripe: true, isGhost);
        yield return StartRoutine(Blast(Board.Blasts.BlastAlong(swap.Start, BlastLines.ThreeRows)));
        Board.RemoveCountBadges();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>
    /// Lets the wrapper outlive the first blast and the fall: blasts leave rocks alone, and no other object has a name
    /// to match with.
    /// </summary>
    /// <returns>The wrapper's name, for <see cref="Release"/>.</returns>
    private static string Protect(SceneObject wrapper)
    {
        var name = wrapper.Name;
        wrapper.SetKind(PieceKind.Rock);
        wrapper.Name = name + "_Wrapper";
        return name;
    }

    private static void Release(SceneObject wrapper, string name)
    {
        wrapper.SetKind(PieceKind.Sweet);
        wrapper.Name = name;
    }
}
