namespace Pelloria.Game;

/// <summary>A hit on a cell, as the things there and beside it are asked about it.</summary>
internal readonly record struct CellHit(Cell Cell, HitCause Cause)
{
    public bool FromMatch => Cause.FromMatch;

    public bool BySwipe => Cause.BySwipe;

    public bool ByHammer => Cause.ByHammer;

    /// <summary>Colour of what stands on the cell; 0 for nothing.</summary>
    public int Colour => Cell.Piece == null ? 0 : Cell.Piece.Colour();
}
