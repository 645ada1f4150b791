/*
 * Resolves a swap in which at least one piece is of kind Special. SpecialWithPower picks one of
 * four routines by the other piece's kind. Each routine counts its goals, consumes the swap, turns
 * both pieces into plain candy and only then blasts a list of cells. Cells are looked up by kind,
 * so lookups must come before the kinds are overwritten.
 */
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// The special sweet with a stripe, a wrapper, a colour bomb or another of its kind. Each pair is counted, none
/// adds points.
/// </summary>
public sealed partial class Combinations
{
    private IEnumerator<Wait> SpecialWithPower(Swap swap)
    {
        // Special comes out only if both tags are Special: (Special, Wrapper) and (Wrapper,
        // Special) both give Wrapper. Any kind without its own case below is treated as a stripe.
        var other = swap.FirstBlockTag == ObjectKind.Special ? swap.SecondBlockTag : swap.FirstBlockTag;
        return other switch
        {
            ObjectKind.Special => SpecialWithSpecial(swap),
            ObjectKind.ColourBomb => SpecialWithBomb(swap),
            ObjectKind.Wrapper => SpecialWithWrapper(swap),
            _ => SpecialWithStripe(swap),
        };
    }

    /// <summary>Three lines beside each other, in the direction of the stripe.</summary>
    private IEnumerator<Wait> SpecialWithStripe(Swap swap)
    {
        Board.Goals.Count(OrderId.StripeWithSpecial);
        Board.Goals.Count(OrderId.Stripe);
        swap.Consume();
        var special = swap.CellOf(ObjectKind.Special);
        var stripe = swap.Other(special);
        // Read before SetKind, which wipes out the stripe's direction.
        var line = stripe._Candy!.IsKind(ObjectKind.StripeUp) ? BlastLine.ThreeColumns : BlastLine.ThreeRows;
        stripe._Candy!.SetKind(ObjectKind.Candy);
        MakePlain(special);
        ParticleSpawner.ParticlePool.Spawn("special candy arrow power_v2", position: stripe._Candy!.Position - new System.Numerics.Vector3(0, 0, 2));
        yield return StartRoutine(ShowEnlarged(stripe._Candy!));

        Board.Blasts.SoundStripe(stripe._Candy);
        yield return StartRoutine(Blast([special, .. Board.Blasts.GetEntireLineByBlock(stripe, line)], ByCombination));
        Board.resetCountEntireBoard();
    }

    /// <summary>Both are cleared like plain sweets.</summary>
    private IEnumerator<Wait> SpecialWithWrapper(Swap swap)
    {
        Board.Goals.Count(OrderId.WrapperWithSpecial);
        Board.Goals.Count(OrderId.Wrapper);
        swap.Consume();
        var special = swap.CellOf(ObjectKind.Special);
        // Only the kind changes here; unlike the special, the wrapper keeps its name and skips the
        // counter updates in MakePlain.
        swap.Other(special)._Candy!.SetKind(ObjectKind.Candy);
        MakePlain(special);
        yield return StartRoutine(Blast(swap.UpdatedBlocks, ByCombination));
        yield return StartRoutine(CheckAllAffectedColumns(true));
    }

    private IEnumerator<Wait> SpecialWithBomb(Swap swap)
    {
        Board.Goals.Count(OrderId.ColourBombWithSpecial);
        Board.Goals.Count(OrderId.ColourBomb);
        swap.Consume();
        swap.UpdatedBlocks.ForEach(MakePlain);
        yield return StartRoutine(Blast(swap.UpdatedBlocks, ByCombination));
    }

    /// <summary>Takes every sweet and every special of the board; obstacles stay.</summary>
    private IEnumerator<Wait> SpecialWithSpecial(Swap swap)
    {
        Board.Goals.Count(OrderId.SpecialWithSpecial);
        swap.Consume();
        swap.UpdatedBlocks.ForEach(MakePlain);
        // The swapped pair is already Candy and would pass the kind test, so it is excluded to
        // keep it from being listed twice. The range follows the numeric order of ObjectKind, both
        // ends included.
        List<BlockManager> all = [.. swap.UpdatedBlocks, .. Grid.CellsWhere(cell => !swap.UpdatedBlocks.Contains(cell) && cell._Candy != null
            && cell._Candy.Kind() is >= ObjectKind.Candy and <= ObjectKind.Licorice && CellCode.IsOpenOrWired(cell._BlockType))];
        yield return StartRoutine(Blast(all, ByCombination));
    }

    /// <summary>
    /// The cell must hold a piece. The counters run when the kind is already Candy but the name is
    /// still the old one.
    /// </summary>
    private void MakePlain(BlockManager cell)
    {
        cell._Candy!.SetKind(ObjectKind.Candy);
        Board.Sweets.UpdateCandyCounter(cell, false);
        Board.Sweets.UpdateNewCandyCounter(cell);
        cell._Candy!.Name = cell._Candy.PlainName();
    }
}
