using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns the first sweets into what the piece rows name, cell by cell in reading order: the n-th object of a kind takes
/// the n-th entry of that kind's lists.
/// </summary>
public partial class LevelReader
{
    private const string Highlight = "CandyHightLight";

    private void PlacePieceRows()
    {
        for (var row = 0; row < pieceRows.Count; row++)
        {
            var ids = LevelDocument.Ints("CandyTag", pieceRows[row].Value);
            for (var column = 0; column < ids.Count; column++)
            {
                var cell = CellAt("CandyTag", row, column);
                if (Form.Of(ids[column]) is not { Make: { } make } form) WarnOfUnknown(ids[column], row, column);
                else if (cell.Piece != null) make(new SpawnContext(Board, cell.Piece!, form.ColourOf(ids[column])) { Cell = cell });
                if (ids[column] == LevelId.Mine && cell.Piece != null) Board.Mines.Add(cell);
                if (CellCode.IsWired(cell.Code)) AddHighlight(cell);
                if (IsOf(LevelId.CandyBags, ids[column])) Board.CandyBags.ExpectBags();
            }
        }
    }

    /// <summary>Some ids only say something about the colours of the level.</summary>
    private static void WarnOfUnknown(int id, int row, int column)
    {
        if (id == 0 || Form.Of(id) is not null) return;
        Log.Warn($"{Screen.LevelName}: {id} in row {row}, column {column} means nothing; a plain sweet stands there");
    }

    private static bool IsOf(int family, int id) => id >= family && id < family + ColourBag.ColourCount;

    /// <summary>The wires flash together with the sweet behind them.</summary>
    private static void AddHighlight(Cell cell)
    {
        if (cell.Piece == null) return;
        var animation = cell.Piece!.Get<FrameAnimation>();
        if (animation == null || !animation.Has(Highlight)) return;
        cell.Cover!.Object.GetOrAdd<FrameAnimation>().AddClip(animation.GetClip(Highlight)!);
    }
}
