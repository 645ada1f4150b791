using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Conveyors move whole rows and columns: one sweet leaves at the end, the others close up, and new ones come in
/// behind.
/// </summary>
public sealed class ConveyorRefill : PartOfBoard
{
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

            if (cell.Piece == null)
            {
                if (!IsHeld(cell) && !IsUnderBigBomb(cell))
                    free.Add(cell);
                continue;
            }

            // A big bomb holds only what moves up or down.
            var isHeldByBomb = !isRow && IsUnderBigBomb(cell);
            var canMove = IsCarried(cell.Piece) && !IsHeld(cell) && !isHeldByBomb;
            if (!canMove || free.Count == 0)
                continue;
            Board.Gravity.MoveToGap(cell, free[0], passesArrows: true);
            free.RemoveAt(0);
            free.Add(cell);
        }

        return free;
    }

    /// <summary>
    /// Sweets and specials close up. The numbers of their kinds are the lowest; what has a higher one keeps its place.
    /// </summary>
    private static bool IsCarried(SceneObject piece) => piece.Kind() <= PieceKind.SpecialSweet;

    private bool IsHeld(Cell cell) =>
        Board.Birds.AreOn(cell) || Board.LargeThings.AreOn(cell, LargeKinds.Rings | LargeKinds.Cone);

    private bool IsUnderBigBomb(Cell cell) => Board.LargeThings.AreOn(cell, LargeKinds.BigBomb);

    /// <summary>New sweets appear on the cells themselves, for nothing falls onto a conveyor.</summary>
    internal void FillInPlace(List<Cell> free)
    {
        foreach (var cell in free)
        {
            Board.Unsettled.AddLanded(cell);
            if (cell.Piece != null || Board.SideFill.IsClosed(cell))
                continue;
            var sweet = Board.Refill.TakeNewSweet();
            sweet.LocalPosition = cell.Tile.LocalPosition with { Z = 0 };
            Board.Refill.SendStraight(sweet, cell);

            // It swells once the sweet before it has made room.
            var half = Board.MoveTime / 2;
            sweet.LocalScale = new Vector3(0, 0, 1);
            sweet.DoScale(1, half).SetDelay(half).SetEase(Ease.Linear);
        }
    }
}
