using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// A wrapper-plus with a stripe, a wrapper or another of its kind. None of them adds points of its own.
/// </summary>
public sealed partial class Combinations
{
    private IEnumerator<Wait> WrapperPlusWithBlast(Swap swap)
    {
        var other = swap.FirstBlockTag == ObjectKind.WrapperPlus ? swap.SecondBlockTag : swap.FirstBlockTag;
        return other switch
        {
            ObjectKind.WrapperPlus => WrapperPlusWithWrapperPlus(swap),
            ObjectKind.Wrapper => WrapperPlusWithWrapper(swap),
            _ => WrapperPlusWithStripe(swap),
        };
    }

    /// <summary>Three lines beside each other, in the direction of the stripe.</summary>
    private IEnumerator<Wait> WrapperPlusWithStripe(Swap swap)
    {
        var plus = swap.CellOf(ObjectKind.WrapperPlus);
        var stripe = swap.Other(plus);
        Board.Goals.Count(OrderId.StripeWithSpecial);
        BeginCombination(swap, 0);
        Board.Goals.Count(OrderId.Stripe);
        stripe._Candy!.SetKind(ObjectKind.Candy);
        plus._Candy!.SetKind(ObjectKind.Candy);
        Board.Sweets.UpdateCandyCounter(plus, false);
        Board.Sweets.UpdateNewCandyCounter(plus);
        var line = LiesOnItsSide(stripe._Candy!) ? BlastLine.ThreeRows : BlastLine.ThreeColumns;
        yield return StartRoutine(ShowEnlarged(stripe._Candy!));

        Board.Blasts.SoundStripe(stripe._Candy);
        yield return StartRoutine(Blast([plus, .. Board.Blasts.GetEntireLineByBlock(stripe, line)], ByCombination));
        Board.resetCountEntireBoard();
    }

    /// <summary>A row, a column and a large square around the target, whichever of the two stands there.</summary>
    private IEnumerator<Wait> WrapperPlusWithWrapper(Swap swap)
    {
        Board.Goals.Count(OrderId.WrapperWithWrapper);
        BeginCombination(swap, 0);
        swap.Start._Candy!.SetKind(ObjectKind.Candy);
        GamePlayUI.instance!.updateMovesCountText(true);
        yield return StartRoutine(ShowEnlarged(swap.CellOf(ObjectKind.Wrapper)._Candy!));

        if (swap.Target._Candy != null)
        {
            Board.Specials.Forget(swap.Target._Candy);
            Board.Blasts.SoundWrapper(swap.Target._Candy);
        }

        List<BlockManager> cells =
        [
            swap.Start, .. Board.Blasts.GetEntireLineByBlock(swap.Target, BlastLine.RowAndColumn),
            .. Board.Blasts.GetSquareMatrix(swap.Target, Blasts.LargeSquare, isBlastParticle: true, destroySelf: true),
        ];
        yield return StartRoutine(Blast(cells, ByCombination));
        Board.resetCountEntireBoard();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Three columns and then three rows through the target.</summary>
    private IEnumerator<Wait> WrapperPlusWithWrapperPlus(Swap swap)
    {
        Board.Goals.Count(OrderId.StripeWithWrapper);
        BeginCombination(swap, 0);
        Board.Goals.Count(OrderId.Stripe);
        Board.Goals.Count(OrderId.Wrapper);
        swap.Start._Candy!.SetKind(ObjectKind.Candy);
        swap.Target._Candy!.SetKind(ObjectKind.Candy);
        yield return StartRoutine(ShowEnlarged(swap.Target._Candy!));

        var sound = HasChild(swap.Target._Candy, BoardObject.Ghost) ? 1 : 0;
        Board.Blasts.powerBlastSounds(true, sound);
        Board.addToMatchedBlock(Board.Blasts.GetEntireLineByBlock(swap.Target, BlastLine.ThreeColumns), matchFromSwiped: ByCombination);
        yield return Wait.Seconds(0.5f);

        Board.Blasts.powerBlastSounds(true, sound);
        yield return StartRoutine(Blast(Board.Blasts.GetEntireLineByBlock(swap.Target, BlastLine.ThreeRows), ByCombination));
        Board.resetCountEntireBoard();
        yield return Wait.Seconds(0.1f);
    }

    private static bool LiesOnItsSide(SceneObject stripe)
    {
        if (stripe.Find("ghost/img") is { } ghost) return ghost.Get<SpriteView>() is { Sprite: "goodies-stripe-h" };
        return stripe.Require<SpriteView>().Sprite.Contains("_Stripe_Side");
    }
}
