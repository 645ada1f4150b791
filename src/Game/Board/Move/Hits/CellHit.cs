namespace Pelloria.Game;

/// <summary>A hit on a cell. The things on the cell and beside it are told this, and may react.</summary>
internal readonly record struct CellHit(Cell Cell, HitCause Cause)
{
    public bool FromMatch => Cause.FromMatch;

    public bool BySwap => Cause.BySwap;

    public bool ByHammer => Cause.ByHammer;

    /// <summary>Colour of what stands on the cell; 0 for nothing.</summary>
    public int Colour => Cell.Piece == null ? 0 : Cell.Piece.Colour();
}
