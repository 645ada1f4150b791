using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Conveyors move whole rows and columns: one sweet leaves at the end, the others close up, and new ones come in
/// behind.
/// </summary>
public sealed class ConveyorRefill : BoardPart
{
    /// <summary>What conveyors carry. All other things keep their places.</summary>
    private static readonly KindSet Carried = new(
        PieceKind.Sweet,
        PieceKind.StripeUp,
        PieceKind.StripeSide,
        PieceKind.Wrapper,
        PieceKind.ColourBomb,
        PieceKind.SpecialSweet,
        PieceKind.TimerBomb,
        PieceKind.ExtraTime,
        PieceKind.ExtraMoves,
        PieceKind.Licorice
    );

    /// <summary>
    /// Moves each piece of a line to the free cell that is nearest to the line's beginning, past whatever keeps its
    /// place.
    /// </summary>
    /// <returns>The cells that are free afterwards.</returns>
    internal List<Cell> CloseUp(List<Cell> line, bool isRow)
    {
        List<Cell> free = [];
        foreach (var cell in line)
        {
            if (isRow)
                Board.Unsettled.AddToFall(cell.Column);

            if (cell.Piece == null)
            {
                if (CanBeFilled(cell))
                    free.Add(cell);
                continue;
            }

            if (free.Count == 0 || !CanLeave(cell, isRow))
                continue;
            Board.Gravity.MoveToGap(cell, free[0], passesArrows: true);
            // The cell that was left is the last free one so far, as the line is gone through in its order.
            free.RemoveAt(0);
            free.Add(cell);
        }

        return free;
    }

    /// <summary>Nothing moves onto a cell under a big bomb, from any side.</summary>
    private bool CanBeFilled(Cell cell) => cell.IsPlayable && !IsHeld(cell) && !IsUnderBigBomb(cell);

    private bool CanLeave(Cell cell, bool isRow)
    {
        // What lies there already can leave sideways, but not up or down.
        var isHeldByBomb = !isRow && IsUnderBigBomb(cell);
        return cell.IsPlayable && Carried.Has(cell.Piece!.Kind()) && !IsHeld(cell) && !isHeldByBomb;
    }

    private bool IsHeld(Cell cell) =>
        Board.Birds.AnyOn(cell) || Board.LargeThings.AnyOn(cell, LargeKinds.BoxLike | LargeKinds.Cone);

    private bool IsUnderBigBomb(Cell cell) => Board.LargeThings.AnyOn(cell, LargeKinds.BigBomb);

    /// <summary>New sweets appear on the cells themselves: the conveyor brings them, and they do not fall in.</summary>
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
