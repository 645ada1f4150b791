using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Finds the cells that a snowball of the boss may hit.</summary>
public sealed class SnowballTargets : BoardPart
{
    private static readonly KindSet Specials = new(
        PieceKind.StripeUp,
        PieceKind.StripeSide,
        PieceKind.Wrapper,
        PieceKind.WrapperPlus
    );

    /// <summary>
    /// Draws the cell that he will hit: one without snow, or for a small yeti one with a sweet. If there is none, he
    /// aims at a special in a column without snow; null if there is none, either.
    /// </summary>
    internal Cell? Pick(bool forSmallYeti)
    {
        var targets = Grid.CellsWhere(forSmallYeti ? HoldsPlainSweet : IsWithoutSnow);
        if (targets.Count == 0)
            targets = Grid.CellsWhere(cell => HoldsFreeSpecial(cell) && !Board.FrozenLines.HasColumnOf(cell));
        ShuffleList(targets);
        return targets.FirstOrDefault();
    }

    private bool IsWithoutSnow(Cell cell)
    {
        var isOnFrozenLine = Board.FrozenLines.HasRowOf(cell) || Board.FrozenLines.HasColumnOf(cell);
        return !cell.IsHole && SnowOnBoard.FindSnow(cell) == null && !isOnFrozenLine;
    }

    private static bool HoldsFreeSpecial(Cell cell) => cell.IsPlayable && Specials.Has(KindOn(cell));
}
