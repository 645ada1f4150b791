using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Two stripes, two wrappers, or one of each.</summary>
public sealed partial class Combinations
{
    /// <summary>One row and one column through the target, whatever the directions of the two.</summary>
    private IEnumerator<Wait> StripeWithStripe(Swap swap)
    {
        BeginCombination(swap, 3500);
        Board.Goals.Count(OrderId.Stripe, 2);
        swap.Start._Candy!.SetKind(ObjectKind.Candy);
        swap.Target._Candy!.SetKind(ObjectKind.Candy);
        if (HasChild(swap.Target._Candy, BoardObject.Ghost)) Board.Blasts.powerBlastSounds(isStripe: true, 1);
        else StartClip(GamePlaySounds.instance.RocketPlusRocket);
        yield return StartRoutine(
            Blast(Board.Blasts.GetEntireLineByBlock(swap.Target, BlastLine.RowAndColumn, b2: swap.Start), ByCombination));
        Board.resetCountEntireBoard();
    }

    /// <summary>A large blast, and a second one where the other wrapper has come to lie when the board is still.</summary>
    private IEnumerator<Wait> WrapperWithWrapper(Swap swap)
    {
        var (first, second) = (swap.Start._Candy!, swap.Target._Candy!);
        Board.Goals.Count(OrderId.WrapperWithWrapper);
        BeginCombination(swap, 10000);
        Board.Goals.Count(OrderId.Wrapper, 2);
        first.SetKind(ObjectKind.Candy);
        GamePlayUI.instance!.updateMovesCountText(true);
        first.Position -= Vector3.UnitZ;
        SwellUp(first, 0.3f);
        yield return Wait.Seconds(0.5f);

        Board.Blasts.SoundWrapper(second);
        Board.Specials.Forget(first);
        List<BlockManager> cells = [swap.Start, .. Board.Blasts.GetSquareMatrix(swap.Target, Blasts.LargeSquare, isBlastParticle: true, destroySelf: false)];
        cells.Remove(swap.Target);
        var name = Protect(second);
        yield return StartRoutine(Blast(cells, ByCombination));
        yield return StartRoutine(CheckAllAffectedColumns(false));

        Release(second, name);
        yield return Wait.Frame;
        yield return Wait.Seconds(0.8f);

        Board.Blasts.SoundWrapper(second);
        Board.Specials.Forget(second);
        yield return StartRoutine(
            Blast(Board.Blasts.GetSquareMatrix(Grid.GetBlockFromCandy(second)!, Blasts.SmallSquare, isBlastParticle: true, destroySelf: false), ByCombination));
        Board.resetCountEntireBoard();
        yield return StartRoutine(CheckAllAffectedColumns(true));
    }

    /// <summary>Three columns around the target, then three rows around the start.</summary>
    private IEnumerator<Wait> StripeWithWrapper(Swap swap)
    {
        Board.Goals.Count(OrderId.StripeWithWrapper);
        BeginCombination(swap, 7000);
        Board.Goals.Count(OrderId.Stripe);
        Board.Goals.Count(OrderId.Wrapper);
        var stripe = swap.Other(swap.CellOf(ObjectKind.Wrapper))._Candy!;
        var copy = EnlargedStripe(stripe);
        swap.Start._Candy!.SetKind(ObjectKind.Candy);
        swap.Target._Candy!.SetKind(ObjectKind.Candy);
        yield return Wait.Seconds(0.2f);

        StartRoutine(Board.Spotlight.DimForCombination());
        SwellUp(copy, 0.2f);
        yield return Wait.Seconds(0.6f);

        Destroy(copy);
        var isGhost = HasChild(swap.Target._Candy, BoardObject.Ghost);
        Board.Blasts.powerBlastSounds(true, isGhost ? 1 : 0);
        Board.addToMatchedBlock(Board.Blasts.GetEntireLineByBlock(swap.Target, BlastLine.ThreeColumns), matchFromSwiped: ByCombination);
        yield return Wait.Seconds(0.5f);

        Board.Blasts.powerBlastSounds(true, isGhost ? 1 : 0);
        yield return StartRoutine(Blast(Board.Blasts.GetEntireLineByBlock(swap.Start, BlastLine.ThreeRows), ByCombination));
        Board.resetCountEntireBoard();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Blasts leave rocks alone, and no other object has such a name to match with.</summary>
    private static string Protect(SceneObject wrapper)
    {
        var name = wrapper.Name;
        wrapper.SetKind(ObjectKind.Rock);
        wrapper.Name = name + "_Wrapper";
        return name;
    }

    private static void Release(SceneObject wrapper, string name)
    {
        wrapper.SetKind(ObjectKind.Candy);
        wrapper.Name = name;
    }
}
