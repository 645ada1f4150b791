namespace Pelloria.Game;

/// <summary>
/// What follows when the cover of a cell has changed or gone. Whoever changes a cell calls one of these, or the board
/// would not fall and match there.
/// </summary>
public partial class Board
{
    /// <summary>
    /// Called after each hit, and when snow has gone. If the cell is open now, a jar there begins to collect, and the
    /// cell takes part in falls and matches.
    /// </summary>
    internal void UpdateOpenedCell(Cell cell)
    {
        if (cell.Piece != null && CellCode.IsOpenOrWired(cell.Code))
            CollectorJars.Register(cell.Piece);
        if (cell.IsPlayable)
            MarkChanged(cell);
    }

    /// <summary>Gives the cells of an object that covered several back to the board.</summary>
    /// <param name="code">What is left there, such as <see cref="CellCode.VacantPlain"/>.</param>
    internal void FreeCells(List<Cell> cells, int code)
    {
        foreach (var cell in cells)
        {
            cell.Piece = null;
            ShowJelly(cell, null);
            cell.Code = code;
            MarkChanged(cell);
        }
    }

    /// <summary>The cell's column falls next, and matches are looked for around the cell.</summary>
    internal void MarkChanged(Cell cell)
    {
        Unsettled.AddToMatch(cell);
        Unsettled.AddToFall(cell.Column);
    }
}
