using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Two stripes, two wrappers, or one of each.</summary>
public sealed partial class Combinations
{
    /// <summary>One row and one column through the target, whatever the directions of the two.</summary>
    private IEnumerator<Wait> StripeWithStripe(Swap swap)
    {
        BeginCombination(swap, 3500);
        Board.Goals.Count(OrderId.Stripe, 2);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        if (HasChild(swap.Target.Piece, PieceNames.Ghost)) Board.Blasts.PlayBlastSound(isStripe: true, 1);
        else StartClip(BoardClips.Instance.RocketPlusRocket);
        yield return StartRoutine(
            Blast(Board.Blasts.GetLines(swap.Target, BlastLine.RowAndColumn, partner: swap.Start), ByCombination));
        Board.RemoveCountBadges();
    }

    /// <summary>A large blast, and a second one where the other wrapper has come to lie when the board is still.</summary>
    private IEnumerator<Wait> WrapperWithWrapper(Swap swap)
    {
        var (first, second) = (swap.Start.Piece!, swap.Target.Piece!);
        Board.Goals.Count(OrderId.WrapperWithWrapper);
        BeginCombination(swap, 10000);
        Board.Goals.Count(OrderId.Wrapper, 2);
        first.SetKind(PieceKind.Sweet);
        LevelScreen.Instance!.ShowMovesLeft();
        first.Position -= Vector3.UnitZ;
        SwellUp(first, 0.3f);
        yield return Wait.Seconds(0.5f);

        Board.Blasts.PlayWrapperSound(second);
        List<Cell> cells = [swap.Start, .. Board.Blasts.GetSquare(swap.Target, Blasts.LargeSquare, showsBlast: true, takesMiddle: false)];
        cells.Remove(swap.Target);
        var name = Protect(second);
        yield return StartRoutine(Blast(cells, ByCombination));
        yield return StartRoutine(LetPiecesFall(false));

        Release(second, name);
        yield return Wait.Frame;
        yield return Wait.Seconds(0.8f);

        Board.Blasts.PlayWrapperSound(second);
        yield return StartRoutine(
            Blast(Board.Blasts.GetSquare(Grid.FindCellOrFirst(second)!, Blasts.SmallSquare, showsBlast: true, takesMiddle: false), ByCombination));
        Board.RemoveCountBadges();
        yield return StartRoutine(LetPiecesFall(true));
    }

    /// <summary>Three columns around the target, then three rows around the start.</summary>
    private IEnumerator<Wait> StripeWithWrapper(Swap swap)
    {
        Board.Goals.Count(OrderId.StripeWithWrapper);
        BeginCombination(swap, 7000);
        Board.Goals.Count(OrderId.Stripe);
        Board.Goals.Count(OrderId.Wrapper);
        var stripe = swap.Other(swap.CellOf(PieceKind.Wrapper)).Piece!;
        var copy = EnlargedStripe(stripe);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        yield return Wait.Seconds(0.2f);

        StartRoutine(Board.Spotlight.DimForCombination());
        SwellUp(copy, 0.2f);
        yield return Wait.Seconds(0.6f);

        Destroy(copy);
        var isGhost = HasChild(swap.Target.Piece, PieceNames.Ghost);
        Board.Blasts.PlayBlastSound(true, isGhost ? 1 : 0);
        Board.HitAndQueue(Board.Blasts.GetLines(swap.Target, BlastLine.ThreeColumns), cause: ByCombination);
        yield return Wait.Seconds(0.5f);

        Board.Blasts.PlayBlastSound(true, isGhost ? 1 : 0);
        yield return StartRoutine(Blast(Board.Blasts.GetLines(swap.Start, BlastLine.ThreeRows), ByCombination));
        Board.RemoveCountBadges();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Blasts leave rocks alone, and no other object has such a name to match with.</summary>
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
