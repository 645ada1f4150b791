using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>Tells how much of a board is more than plain sweets when a level begins, and how varied that is.</summary>
internal sealed class BoardFilling
{
    /// <param name="board">It is still, and waits for the first move.</param>
    internal BoardFilling(Board board)
    {
        var cells = board.Grid.Where(cell => !cell.IsHole).ToList();
        var laid = cells.FindAll(HasCoverOrJelly);
        var withThing = cells.FindAll(cell => cell.Piece != null && !cell.Piece.IsKind(PieceKind.Sweet));
        var empty = cells.FindAll(cell => cell.Piece == null);
        Share = laid.Union(withThing).Union(empty).Count() / (double)cells.Count;
        KindCount =
            laid.Select(cell => KindOf(cell.Code)).Distinct().Count()
            + withThing.Select(cell => cell.Piece!.Kind()).Distinct().Count();
    }

    /// <summary>The share of cells that have a cover, jelly or a thing, or stand empty.</summary>
    internal double Share { get; }

    /// <summary>How many kinds of covers and things there are. Jelly is one, too.</summary>
    internal int KindCount { get; }

    private static bool HasCoverOrJelly(Cell cell) =>
        !CellCode.IsPlayable(cell.Code)
        || cell.Code
            is CellCode.Jelly
                or CellCode.StrongJelly
                or CellCode.VacantJelly
                or CellCode.VacantStrongJelly;

    /// <returns>One code for all thicknesses of a cover, and one for all jelly.</returns>
    private static int KindOf(int code) =>
        CellCode.CountsAsStone(code) ? CellCode.FirstStone
        : CellCode.IsLayerStack(code) ? CellCode.FirstLayerStack
        : CellCode.IsCloud(code) ? CellCode.FirstCloud
        : CellCode.IsSpreadJam(code) ? CellCode.FirstSpreadJam
        : CellCode.IsPlayable(code) ? CellCode.Jelly
        : CellCode.IsWired(code) ? CellCode.FirstWired
        : code;
}
