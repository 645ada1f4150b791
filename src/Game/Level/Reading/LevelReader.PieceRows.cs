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
                PlaceThing(ids[column], CellAt("CandyTag", row, column));
        }
    }

    private static void PlaceThing(int id, Cell cell)
    {
        var form = ThingForm.Of(id);
        // 0 is a plain sweet.
        if (form is null && id != 0)
        {
            var place = $"row {cell.Row}, column {cell.Column}";
            Log.Warn($"{Screen.LevelName}: {id} in {place} means nothing; a plain sweet stands there");
        }

        // Some forms make nothing: they only say something about colours.
        if (form is { Make: { } make } && cell.Piece != null)
            make(new SpawnContext(Board, cell.Piece, form.ColourOf(id)) { Cell = cell });

        if (id == LevelId.Mine && cell.Piece != null)
            Board.MineGroups.AddMine(cell);
        if (CellCode.IsWired(cell.Code))
            AddHighlight(cell);
        if (IsCandyBag(id))
            Board.CandyBags.ExpectBags();
    }

    /// <summary>Candy bags have an id for each colour.</summary>
    private static bool IsCandyBag(int id) =>
        id is >= LevelId.CandyBags and < LevelId.CandyBags + ColourBag.ColourCount;

    /// <summary>The wires flash together with the sweet behind them.</summary>
    private static void AddHighlight(Cell cell)
    {
        var animation = cell.Piece == null ? null : cell.Piece.Get<FrameAnimation>();
        if (animation == null || !animation.Has(Highlight))
            return;
        cell.Cover!.Object.GetOrAdd<FrameAnimation>().AddClip(animation.GetClip(Highlight)!);
    }
}
