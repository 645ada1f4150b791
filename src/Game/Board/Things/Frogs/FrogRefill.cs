namespace Pelloria.Game;

/// <summary><see cref="Frogs"/> jump from cell to cell. This fills the cells that they have left.</summary>
public sealed class FrogRefill : BoardThing
{
    /// <summary>
    /// What does not fall past a frog into the cell that it has left: other frogs jump for themselves, and large things
    /// would be torn apart.
    /// </summary>
    private static readonly KindSet StaysAbove = new(PieceKind.Frog, PieceKind.Honeycomb, PieceKind.JamSlice);

    /// <summary>
    /// The next fall fills the cell that a frog has left. Only after a jump upwards it may not reach the cell, which is
    /// therefore filled here.
    /// </summary>
    /// <param name="start">Where the frog was.</param>
    /// <param name="end">Where it is now.</param>
    internal void Fill(Cell start, Cell end, Offset direction)
    {
        if (direction == Offset.Up)
            FillBelowFrog(start, end);
        else if (direction == FrogDirections.UpLeft || direction == FrogDirections.UpRight)
            FillBesideFrog(start);
    }

    /// <summary>
    /// The frog has jumped up, and stands in the way of what falls. So the piece above it falls past it. If that can't,
    /// a new sweet comes from the top.
    /// <code>
    ///   piece    falls past the frog
    ///   frog     where it is now
    ///   -        where it was, and where the piece lands
    /// </code>
    /// </summary>
    private void FillBelowFrog(Cell start, Cell end)
    {
        var canPass = end.Up is { IsPlayable: true } && end.Up.Piece != null && !StaysAbove.Has(end.Up.Piece.Kind());
        if (canPass)
            DropPast(end.Up!, start);
        else
            Board.Refill.FillSingleCell(start);
    }

    /// <summary>
    /// If something like a stone lies above the cell and lets nothing fall, a new sweet comes from the top.
    /// </summary>
    private void FillBesideFrog(Cell start)
    {
        var fallsFromAbove = start.Up is { } above && (above.IsPlayable || IsLightCover(above.Code));
        if (!fallsFromAbove)
            Board.Refill.FillSingleCell(start);
    }

    /// <summary>Trays, webs and clouds of one layer.</summary>
    private static bool IsLightCover(int code) =>
        code is CellCode.TrayOrWeb or CellCode.DoubleWeb or CellCode.FirstCloud;

    /// <summary>The piece above the frog falls into the cell below it.</summary>
    private void DropPast(Cell above, Cell below)
    {
        Board.PieceMotion.Fall(above.Piece, below, 0.4f, passesArrows: false);
        below.Piece = above.Piece;
        Gravity.VacateCell(above);
    }
}
