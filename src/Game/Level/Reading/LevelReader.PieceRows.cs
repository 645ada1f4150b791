using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns the first sweets of the cells into the things that the level names there, row by row. That order counts: the
/// third bomb, for example, takes the third number from the list of the bombs.
/// </summary>
public partial class LevelReader
{
    /// <summary>The animation in which a sweet flashes.</summary>
    private const string Highlight = "CandyHightLight";

    private void PlacePieceRows()
    {
        for (var row = 0; row < pieceRows.Count; row++)
        {
            var ids = LevelDocument.Ints("CandyTag", pieceRows[row].Value);
            for (var column = 0; column < ids.Count; column++)
            {
                var (id, cell) = (ids[column], CellAt("CandyTag", row, column));
                if (Form.Of(id) is not { Make: { } make } form)
                    WarnOfUnknown(id, row, column);
                else if (cell.Piece != null)
                    make(new SpawnContext(Board, cell.Piece!, form.ColourOf(id)) { Cell = cell });
                if (id == LevelId.Mine && cell.Piece != null)
                    Board.Mines.Add(cell);
                if (CellCode.IsWired(cell.Code))
                    AddHighlight(cell);
                if (IsCandyBag(id))
                    Board.CandyBags.ExpectBags();
            }
        }
    }

    private static void WarnOfUnknown(int id, int row, int column)
    {
        // 0 is a plain sweet. Some forms make nothing: they only say something about colours.
        if (id == 0 || Form.Of(id) is not null)
            return;
        Log.Warn($"{Screen.LevelName}: {id} in row {row}, column {column} means nothing; a plain sweet stands there");
    }

    /// <summary>Candy bags have an id for each colour.</summary>
    private static bool IsCandyBag(int id) =>
        id is >= LevelId.CandyBags and < LevelId.CandyBags + ColourBag.ColourCount;

    /// <summary>The wires flash together with the sweet behind them.</summary>
    private static void AddHighlight(Cell cell)
    {
        if (cell.Piece == null)
            return;
        var animation = cell.Piece!.Get<FrameAnimation>();
        if (animation == null || !animation.Has(Highlight))
            return;
        cell.Cover!.Object.GetOrAdd<FrameAnimation>().AddClip(animation.GetClip(Highlight)!);
    }
}
