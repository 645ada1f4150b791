/*
 * Picks an object on the board that an open objective still needs, for a hint to point at.
 * FindRemaining tries orders, then stone, then jelly, and an objective for which no match is found
 * passes the search on to the next. Orders go through FindOrdered, while stone and jelly are read
 * from the cell codes and ObjectOf leads from the cell's picture to its object.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds something on the board that is still to be collected, for hints that point at it.</summary>
public partial class HintFinder
{
    /// <summary>The first thing, in board order, that an open objective asks for.</summary>
    public SceneObject? FindRemaining()
    {
        var goals = Board.Instance!.Goals;
        if (goals.IsOpen(Objective.Orders))
            foreach (var order in goals.Orders)
                if (FindOrdered(order) is { } ordered)
                    return ordered;

        if (goals.IsOpen(Objective.Stone))
        {
            var stone = Cells.FirstOrDefault(cell => CellCode.IsStone(cell.Code));
            if (stone is not null)
                return ObjectOf(stone.Cover);
        }

        if (goals.IsOpen(Objective.Jelly))
        {
            var jelly = Cells.FirstOrDefault(cell => CellLook.Of(cell.Code).JellyCount > 0);
            if (jelly is not null)
                return ObjectOf(jelly.Jelly);
        }

        return null;
    }

    private static SceneObject? FindOrdered(int order)
    {
        if (order is >= OrderId.Sweet1 and <= OrderId.Sweet7)
        {
            // Colours count from 1 here: Sweet1 gives 1, and an id two higher gives 3.
            var colour = order - OrderId.Sweet1 + 1;
            return FindPiece(piece => piece.IsKind(PieceKind.Sweet) && piece.Colour() == colour);
        }

        if (Order.Find(order) is not { } ordered)
            return null;
        // A kind to seek takes precedence; without one the order's own search runs, and the result
        // is null if it has none.
        return ordered.HintsSeek is { } kind
            ? FindPiece(piece => piece.IsKind(kind))
            : ordered.HintsFind?.Invoke(Board.Instance!);
    }

    private static SceneObject? FindPiece(Func<SceneObject, bool> wanted) =>
        Cells.FirstOrDefault(cell => cell.Piece != null && wanted(cell.Piece))?.Piece;

    private static SceneObject? ObjectOf(BoardSprite? picture) => picture == null ? null : picture.Object;
}
