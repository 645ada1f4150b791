using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Fills the cells that <see cref="Frogs"/> have left.</summary>
public sealed class FrogRefill : ThingOnBoard
{
    /// <summary>
    /// What does not fall past a frog into the cell that it has left: other frogs jump for themselves, and large things
    /// would be torn apart.
    /// </summary>
    private static readonly KindSet StaysAbove = new(PieceKind.Frog, PieceKind.Honeycomb, PieceKind.JamSlice);

    /// <summary>
    /// Pieces fall into the cell that a frog has left, but a frog that went upwards now stands in their way. So this
    /// brings one past it.
    /// </summary>
    /// <param name="left">Where the frog was.</param>
    /// <param name="taken">Where it is now.</param>
    internal void Fill(Cell left, Cell taken, Offset direction)
    {
        if (direction == Offset.Up)
        {
            if (taken.Up is { IsPlayable: true } above && above.Piece != null && !StaysAbove.Has(above.Piece.Kind()))
                DropPast(above, left);
            else
                Board.Refill.FillAfterSlide(left);
        }
        else if (direction == Frogs.UpLeft || direction == Frogs.UpRight)
        {
            var isOpenAbove = left.Up is { Code: >= CellCode.StrongJelly and <= CellCode.FirstCloud };
            if (!isOpenAbove)
                Board.Refill.FillAfterSlide(left);
        }
    }

    /// <summary>The piece above the frog falls into the cell below it.</summary>
    private void DropPast(Cell above, Cell left)
    {
        Board.PieceMotion.Move(above.Piece, left, 0.4f, resetsDepth: true);
        left.Piece = above.Piece;
        Gravity.VacateCell(above);
    }
}
