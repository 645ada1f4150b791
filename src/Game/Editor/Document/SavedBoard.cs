namespace Pelloria.Game;

/// <summary>The board of a level that is being saved.</summary>
/// <param name="cells">The code of each cell (<see cref="CellCode"/>), row by row.</param>
/// <param name="things">The id of what stands on each cell (<see cref="LevelId"/>), "0" for nothing.</param>
internal sealed class SavedBoard(IReadOnlyList<string[]> cells, IReadOnlyList<string[]> things)
{
    private const int MaxCellsForThreeColours = 49;

    internal IReadOnlyList<string[]> Cells => cells;

    internal IReadOnlyList<string[]> Things => things;

    internal int Rows => cells.Count;

    internal int Columns => cells[0].Length;

    internal IReadOnlyList<int> Codes { get; } =
    [.. cells.SelectMany(row => row).Select(code => LevelText.ParseInt("BlockTag", code))];

    /// <summary>
    /// How many colours the level needs. With fewer the board would play by itself, and never come to rest.
    /// </summary>
    internal int MinColours => Codes.Count(code => !CellCode.IsHole(code)) > MaxCellsForThreeColours ? 4 : 3;

    internal bool IsInside((int Row, int Column) cell) =>
        cell.Row >= 0 && cell.Row < Rows && cell.Column >= 0 && cell.Column < Columns;

    internal int CodeAt(int row, int column) => Codes[row * Columns + column];

    internal int ThingAt(int row, int column) => things[row][column].ToIntOrDefault(0);

    /// <summary>Takes a thing off its cell, also in the rows that were given to this board.</summary>
    internal void RemoveThing(int row, int column) => things[row][column] = "0";

    /// <summary>How many things of these forms stand on the board.</summary>
    internal int Count(IReadOnlyList<ThingForm> forms) => FormsOf(things).Count(forms.Contains);

    /// <summary>How many of a thing there are in rows that belong to no saved board yet.</summary>
    /// <param name="thing">The first of its ids (<see cref="LevelId"/>).</param>
    internal static int CountOf(int thing, IReadOnlyList<string[]> things) =>
        FormsOf(things).Count(form => form.Id == thing);

    private static IEnumerable<ThingForm> FormsOf(IReadOnlyList<string[]> things) =>
        things.SelectMany(row => row).Select(id => ThingForm.FindById(id.ToIntOrDefault(0))).OfType<ThingForm>();
}
