using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds something on the board that is still to be collected, for hints that point at it.</summary>
internal static class GoalPieceFinder
{
    /// <summary>
    /// Something that an open objective asks for: the first order that has anything on the board, then stones, then
    /// jelly. Of each, the first one, row by row from the top.
    /// </summary>
    internal static SceneObject? FindFirst(Board board)
    {
        if (board.Goals.IsOpen(Objective.Orders))
            foreach (var order in board.Goals.Orders)
                if (FindOrdered(board, order) is { } ordered)
                    return ordered;

        if (board.Goals.IsOpen(Objective.Stone))
        {
            var stone = board.Grid.FirstCell(cell => CellCode.CountsAsStone(cell.Code));
            if (stone is not null)
                return ObjectOf(stone.Cover);
        }

        if (board.Goals.IsOpen(Objective.Jelly))
        {
            var jelly = board.Grid.FirstCell(cell => CellLook.Of(cell.Code).JellyCount > 0);
            if (jelly is not null)
                return ObjectOf(jelly.Jelly);
        }

        return null;
    }

    private static SceneObject? FindOrdered(Board board, int order)
    {
        if (OrderId.SweetColour(order) is { } colour)
            return FindPiece(board, piece => piece.IsKind(PieceKind.Sweet) && piece.Colour() == colour);
        if (Order.Find(order) is not { } ordered)
            return null;
        return ordered.HintTargetKind is { } kind
            ? FindPiece(board, piece => piece.IsKind(kind))
            : ordered.FindHintTarget?.Invoke(board);
    }

    private static SceneObject? FindPiece(Board board, Func<SceneObject, bool> wanted) =>
        board.Grid.FirstCell(cell => cell.Piece != null && wanted(cell.Piece))?.Piece;

    private static SceneObject? ObjectOf(BoardSprite? picture) => picture == null ? null : picture.Object;
}
