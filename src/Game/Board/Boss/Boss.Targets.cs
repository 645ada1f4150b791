using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Finds the cells that a snowball of the boss may hit.</summary>
public sealed partial class Boss
{
    /// <summary>The cells that he may hit now, in any order: those without snow, or else the specials.</summary>
    private List<Cell> FindTargets()
    {
        var cells = Grid.ToList();
        var targets =
            attackMode == SmallYeti
                ? cells.FindAll(cell => IsFilled(cell) && HoldsKind(cell, PieceKind.Sweet))
                : cells.FindAll(IsWithoutSnow);
        if (targets.Count == 0)
            targets = cells.FindAll(cell => HoldsSpecial(cell) && !frozenColumns.Contains(cell.Column));
        ShuffleList(targets);
        return targets;

        bool IsWithoutSnow(Cell cell) =>
            cell.Code > CellCode.HoleWithoutFrame
            && SnowOnBoard.On(cell) == null
            && !frozenRows.Contains(cell.Row)
            && !frozenColumns.Contains(cell.Column);

        static bool HoldsSpecial(Cell cell) =>
            IsFilled(cell)
            && cell.Piece != null
            && cell.Piece.Kind()
                is PieceKind.StripeUp
                    or PieceKind.StripeSide
                    or PieceKind.Wrapper
                    or PieceKind.WrapperPlus;
    }

    /// <summary>
    /// Nobody uses these targets: each throw looks for its own. But their order takes random numbers from the board.
    /// Without that, a level would go on in another way after a worm, and recorded play would no longer fit.
    /// </summary>
    private void DrawUnusedTargets()
    {
        var free = Grid.Where(cell => !Board.Holds(Board.Worms.WormCells, cell)).ToList();
        var targets = free.FindAll(cell =>
            cell.Code >= CellCode.Jelly && Board.Holds(Board.HiddenObjects.BearCells, cell)
        );
        if (targets.Count == 0)
            targets = free.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet));
        if (targets.Count == 0)
            targets = free.FindAll(IsFilled);
        ShuffleList(targets);
    }

    private static bool IsFilled(Cell cell) => cell.Code is >= CellCode.StrongJelly and <= CellCode.Plain;
}
