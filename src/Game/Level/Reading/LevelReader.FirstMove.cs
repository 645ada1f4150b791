using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes sure that a new board has a possible move: if it has none, the sweets get other colours. The player hasn't
/// seen the board yet.
/// </summary>
public partial class LevelReader
{
    private const int MostTries = 50;

    /// <summary>
    /// Called when the board is finished. If it has no move, the colours that the level doesn't fix are chosen anew.
    /// </summary>
    public void EnsureMove()
    {
        if (HintFinder.Instance == null)
            return;
        var search = Board.MoveSearch;
        search.Search();
        if (search.HasMove)
            return;

        NotePresentColours();
        var free = FindFreeSweets();
        for (var tried = 0; tried < MostTries && !search.HasMove; tried++)
        {
            PickNewColours(free);
            search.Search();
        }
    }

    private void PickNewColours(List<(int Place, SceneObject Piece)> sweets)
    {
        foreach (var (place, _) in sweets)
            FirstColours[place] = 0;
        foreach (var (place, piece) in sweets)
        {
            PickColour(place);
            Board.PieceLook.SetColour(piece, FirstColours[place], isSpare: false);
        }
    }

    /// <summary>Some things have brought a colour of their own since the first colours were chosen.</summary>
    private void NotePresentColours()
    {
        foreach (var cell in Board.Grid)
            if (cell.Piece != null)
                FirstColours[PlaceOf(cell)] = cell.Piece.Colour();
    }

    /// <summary>Plain sweets whose colour the level doesn't fix.</summary>
    private List<(int Place, SceneObject Piece)> FindFreeSweets()
    {
        HashSet<int> fixedPlaces =
        [
            .. cellsByColour.SelectMany(cells => cells),
            .. sameColourGroups.SelectMany(cells => cells),
            .. coloursOfLaterThings.Select(later => later.Cell),
        ];
        List<(int Place, SceneObject Piece)> free = [];
        foreach (var cell in Board.Grid)
        {
            if (cell.Piece != null && cell.Piece.IsKind(PieceKind.Sweet) && !fixedPlaces.Contains(PlaceOf(cell)))
                free.Add((PlaceOf(cell), cell.Piece));
        }

        return free;
    }

    private static int PlaceOf(Cell cell) => cell.Row * Board.Grid.ColumnCount + cell.Column;
}
