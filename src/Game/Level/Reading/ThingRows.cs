using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns the first sweets of the cells into the things that the level names there, row by row. That order counts: the
/// third bomb, for example, takes the third number from the list of the bombs.
/// </summary>
internal sealed class ThingRows(Board board, LevelDocument document)
{
    /// <summary>The id of a cell on which only a sweet of any colour lies.</summary>
    private const int PlainSweet = 0;

    /// <summary>The animation in which a sweet flashes.</summary>
    private const string Highlight = "CandyHightLight";

    /// <summary>
    /// Reads the numbers that some things carry, such as the moves of a bomb: one for each thing that the level has.
    /// </summary>
    internal void ReadCounts(LevelContents contents)
    {
        foreach (var form in ThingForm.All)
        {
            if (form.Counts is not { } counts)
                continue;
            var placed = contents.CountThings(form.Id);
            // Lists that nothing fills up name powers, which are hidden in the things.
            var numbers =
                counts.FillWith == StartCountSource.Filler.Nothing
                    ? document.GetPowers(counts.Element, placed)
                    : document.GetCounts(
                        counts.Element,
                        placed,
                        repeatsLast: counts.FillWith == StartCountSource.Filler.LastNumber
                    );
            var list = counts.GetList(board);
            list.Clear();
            list.AddRange(numbers);
        }
    }

    internal void PlaceAll()
    {
        foreach (var (row, ids) in document.GetThingIds().Index())
            foreach (var (column, id) in ids.Index())
                Place(id, LevelChecks.CellAt(LevelDocument.ThingRow, row, column));
    }

    private void Place(int id, Cell cell)
    {
        if (ThingForm.FindById(id) is { } form)
            Make(form, id, cell);
        else if (id != PlainSweet)
            WarnOfUnknown(id, cell);

        if (CellCode.IsWired(cell.Code))
            AddHighlight(cell);
    }

    private void Make(ThingForm form, int id, Cell cell)
    {
        // Some forms make nothing: they only say something about colours.
        if (form.Make is { } make && cell.Piece != null)
            make(new SpawnContext(board, cell.Piece, form.ColourOf(id)) { Cell = cell });
    }

    private static void WarnOfUnknown(int id, Cell cell)
    {
        var place = $"row {cell.Row}, column {cell.Column}";
        Log.Warn($"{LevelScreen.Instance!.LevelName}: {id} in {place} means nothing; a plain sweet stands there");
    }

    /// <summary>The wires flash together with the sweet behind them.</summary>
    private static void AddHighlight(Cell cell)
    {
        var animation = cell.Piece == null ? null : cell.Piece.Get<FrameAnimation>();
        if (animation == null || !animation.Has(Highlight))
            return;
        cell.Cover!.Object.GetOrAdd<FrameAnimation>().AddClip(animation.GetClip(Highlight)!);
    }
}
