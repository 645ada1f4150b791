namespace Pelloria.Game;

/// <summary>
/// Makes sure that a new board has a possible move: if it has none, the sweets whose colour the level doesn't fix get
/// other colours. The player hasn't seen the board yet.
/// </summary>
internal sealed class FirstMove(Board board, FirstColours colours)
{
    private const int MaxTries = 50;

    internal void Ensure()
    {
        var search = board.MoveSearch;
        search.Search();
        if (search.HasMove)
            return;

        ReadColours();
        var cellsToChange = board.Grid.CellsWhere(HasFreeSweet);
        // Should none of these boards have a move, HintFinder has the last one shuffled as soon as the player may play.
        for (var tried = 0; tried < MaxTries && !search.HasMove; tried++)
        {
            ChangeColours(cellsToChange);
            search.Search();
        }
    }

    /// <summary>Some things have brought a colour of their own since the first colours were chosen.</summary>
    private void ReadColours()
    {
        foreach (var cell in board.Grid.Where(cell => cell.Piece != null))
            colours[cell] = cell.Piece!.Colour();
    }

    /// <summary>Whether a plain sweet lies there whose colour the level doesn't fix.</summary>
    private bool HasFreeSweet(Cell cell) =>
        cell.Piece != null && cell.Piece.IsKind(PieceKind.Sweet) && !colours.IsFixed(cell);

    private void ChangeColours(List<Cell> cells)
    {
        foreach (var cell in cells)
            colours[cell] = FirstColours.None;
        foreach (var cell in cells)
        {
            colours.Pick(cell);
            // At once, and not after the loop: a spare sweet gets the old colour in exchange, and the next cell picks
            // its colour from the spare ones.
            board.PieceLook.ExchangeColour(cell.Piece!, colours[cell]);
        }
    }
}
