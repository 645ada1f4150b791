using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Conveyors move whole rows and columns: one sweet leaves at the end, the others close up, and new ones come in
/// behind.
/// </summary>
public sealed partial class Gravity
{
    /// <summary>Kinds after this one keep their place on a conveyor.</summary>
    private const int LastKindToClose = PieceKind.SpecialSweet;

    /// <summary>Moves the objects of a line towards its first cell, over everything that is free.</summary>
    /// <returns>The cells that are free afterwards.</returns>
    internal List<Cell> CloseUp(List<Cell> line, bool isRow)
    {
        List<Cell> free = [];
        foreach (var cell in line)
        {
            if (isRow)
                Board.Unsettled.AddToFall(cell.Column);
            if (!cell.IsPlayable)
                continue;

            var isClosed = Board.Birds.HaveCell(cell) || IsUnder(cell, LargeThings.Rings | LargeThings.Cone);
            var isUnderBomb = IsUnder(cell, LargeThings.BigBomb);
            if (cell.Piece == null)
            {
                if (!isClosed && !isUnderBomb)
                    free.Add(cell);
                continue;
            }

            // A big bomb holds only what moves up or down.
            var isHeld = isClosed || (isUnderBomb && !isRow);
            var canMove = !isHeld && cell.Piece.Kind() <= LastKindToClose;
            if (!canMove || free.Count == 0)
                continue;
            MoveToGap(cell, free[0], passesArrows: true);
            free.RemoveAt(0);
            free.Add(cell);
        }

        return free;
    }

    /// <summary>New sweets appear on the cells themselves, for nothing falls onto a conveyor.</summary>
    internal void FillInPlace(List<Cell> free)
    {
        foreach (var cell in free)
        {
            Board.Unsettled.AddLanded(cell);
            if (cell.Piece != null || IsClosedToSideFill(cell))
                continue;
            var piece = NewSweetAt(cell.Tile.LocalPosition with { Z = 0 });
            SendToCell(piece, cell, cameFromTop: false);
            // It swells once the sweet before it has made room.
            var half = Board.MoveTime / 2;
            piece.LocalScale = new Vector3(0, 0, 1);
            piece.DoScale(1, half).SetDelay(half).SetEase(Ease.Linear);
        }
    }
}
