/*
 * Plays the swaps of a wrapper-plus with a stripe, a wrapper or a second wrapper-plus.
 * WrapperPlusWithBlast is the way in from the table of pairs and picks one of three routines by
 * the partner. These raise their counters, call BeginCombination, turn pieces into plain candies,
 * show an enlarged copy, blast the cells and end with resetCountEntireBoard.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A wrapper-plus with a stripe, a wrapper or another of its kind. None of them adds points of its own.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> WrapperPlusWithBlast(Swap swap)
    {
        // With two wrapper-pluses the second tag is taken, which is again WrapperPlus and leads to
        // the first case below.
        var other = swap.FirstBlockTag == ObjectKind.WrapperPlus ? swap.SecondBlockTag : swap.FirstBlockTag;
        // The last case stands for both stripes, as the table of pairs lets in no other partner. A
        // kind added to that row would be played as a stripe until it gets a case here.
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
        // Both cells are looked up by kind before the pieces lose their kinds below.
        var plus = swap.CellOf(ObjectKind.WrapperPlus);
        var stripe = swap.Other(plus);
        stripeSpec++;
        BeginCombination(swap, 0);
        stripeCounter++;
        stripe._Candy!.SetKind(ObjectKind.Candy);
        plus._Candy!.SetKind(ObjectKind.Candy);
        UpdateCandyCounter(plus, false);
        UpdateNewCandyCounter(plus);
        // The piece is already a plain candy by now, so its direction is read from its picture and
        // not from its kind.
        var line = LiesOnItsSide(stripe._Candy!) ? BlastLine.ThreeRows : BlastLine.ThreeColumns;
        yield return StartRoutine(ShowEnlarged(stripe._Candy!));

        SoundStripe(stripe._Candy);
        // The lines run through the cell of the stripe, so the cell of the wrapper-plus is added
        // by itself.
        yield return StartRoutine(Blast([plus, .. GetEntireLineByBlock(stripe, line)], ByCombination));
        resetCountEntireBoard();
    }

    /// <summary>A row, a column and a large square around the target, whichever of the two stands there.</summary>
    private IEnumerator<Wait> WrapperPlusWithWrapper(Swap swap)
    {
        wrapWrap++;
        BeginCombination(swap, 0);
        swap.Start._Candy!.SetKind(ObjectKind.Candy);
        GamePlayUI.instance!.updateMovesCountText(true);
        yield return StartRoutine(ShowEnlarged(swap.CellOf(ObjectKind.Wrapper)._Candy!));

        // Time has passed during the enlarged show, so the target may have lost its piece. The
        // blast goes ahead without it.
        if (swap.Target._Candy != null)
        {
            bombContainer.Remove(swap.Target._Candy);
            SoundWrapper(swap.Target._Candy);
        }

        List<BlockManager> cells =
        [
            swap.Start, .. GetEntireLineByBlock(swap.Target, BlastLine.RowAndColumn),
            .. GetSquareMatrix(swap.Target, LargeSquare, isBlastParticle: true, destroySelf: true),
        ];
        yield return StartRoutine(Blast(cells, ByCombination));
        resetCountEntireBoard();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Three columns and then three rows through the target.</summary>
    private IEnumerator<Wait> WrapperPlusWithWrapperPlus(Swap swap)
    {
        stripeWrap++;
        BeginCombination(swap, 0);
        stripeCounter++;
        wrapCounter++;
        swap.Start._Candy!.SetKind(ObjectKind.Candy);
        swap.Target._Candy!.SetKind(ObjectKind.Candy);
        yield return StartRoutine(ShowEnlarged(swap.Target._Candy!));

        // Chosen once for both blasts, because the first may take away the piece that is asked
        // here.
        var sound = HasChild(swap.Target._Candy, BoardObject.Ghost) ? 1 : 0;
        powerBlastSounds(true, sound);
        // The columns get a fixed half second before the rows follow. Away from the edges, both
        // cover the nine cells around the target, which are thus named twice.
        addToMatchedBlock(GetEntireLineByBlock(swap.Target, BlastLine.ThreeColumns), matchFromSwiped: ByCombination);
        yield return Wait.Seconds(0.5f);

        powerBlastSounds(true, sound);
        yield return StartRoutine(Blast(GetEntireLineByBlock(swap.Target, BlastLine.ThreeRows), ByCombination));
        resetCountEntireBoard();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>A copy swells above the dimmed board.</summary>
    private IEnumerator<Wait> ShowEnlarged(SceneObject special)
    {
        // The copy is gone after 0.2 + 0.6 = 0.8 seconds. Callers wait for that, so their blast
        // starts only afterwards.
        var copy = EnlargedStripe(special);
        yield return Wait.Seconds(0.2f);
        StartRoutine(BlackBgAnim());
        SwellUp(copy, 0.2f);
        yield return Wait.Seconds(0.6f);
        Destroy(copy);
    }

    /// <summary>
    /// A ghost's picture decides alone if there is one, and the piece's own sprite isn't asked.
    /// Renamed sprites would make a sideways stripe count as upright, and columns would be cleared
    /// instead of rows.
    /// </summary>
    private static bool LiesOnItsSide(SceneObject stripe)
    {
        if (stripe.Find("ghost/img") is { } ghost) return ghost.Get<SpriteView>() is { Sprite: "goodies-stripe-h" };
        return stripe.Require<SpriteView>().Sprite.Contains("_Stripe_Side");
    }
}
