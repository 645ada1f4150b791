using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The board of the open level, on which designers paint. Each cell is two scene objects over each other: the tag of
/// the one is its code (<see cref="CellCode"/>), the tag of the other the id of what stands there
/// (<see cref="LevelId"/>).
/// </summary>
public sealed class EditorBoard
{
    /// <summary>
    /// Most rows and columns that a board can get here. Files may have more, but the game's screen has room for nine
    /// (<see cref="BoardScale"/>), and so has the editor's window.
    /// </summary>
    internal const int MaxSize = 9;

    /// <summary>The layers of the two objects, as their templates give them.</summary>
    internal const int CellLayer = 8,
        ThingLayer = 10;

    /// <summary>The place of the upper left cell in its container.</summary>
    internal static readonly Vector2 FirstCell = new(-7, 1.2f);

    private readonly CellGrid cells,
        things;

    /// <param name="cellContainer">Holds an object for each cell.</param>
    /// <param name="thingContainer">Holds an object for what stands on each cell.</param>
    internal EditorBoard(EditorLevel level, SceneObject cellContainer, SceneObject thingContainer)
    {
        cells = new CellGrid(cellContainer, "Block", new Vector3(FirstCell, 0));
        things = new CellGrid(thingContainer, "Candy", new Vector3(FirstCell, -1));
        Painter = new BoardPainter(level, cells, things);
    }

    /// <summary>Changes what the cells show.</summary>
    internal BoardPainter Painter { get; }

    public int Rows { get; private set; }

    public int Columns { get; private set; }

    // ---- Size ----

    /// <summary>Lays plain cells on which nothing stands.</summary>
    internal void BuildEmpty()
    {
        Build(Filled(CellCode.Plain), Filled(BoardPainter.NoThing));

        static List<string[]> Filled(int id) => EditorLevel.Repeated(RowOf(id), MaxSize);
        static string[] RowOf(int id) => [.. Enumerable.Repeat(Text(id), MaxSize)];
    }

    /// <param name="codes">The code of each cell, row by row.</param>
    /// <param name="ids">The id of what stands on it: as many rows and columns as there are codes.</param>
    internal void Build(IReadOnlyList<string[]> codes, IReadOnlyList<string[]> ids)
    {
        cells.Clear();
        things.Clear();
        (Rows, Columns) = (codes.Count, codes.Count > 0 ? codes[0].Length : 0);
        for (var row = 0; row < Rows; row++)
            for (var column = 0; column < Columns; column++)
                AddCell(row, column, codes[row][column], ids[row][column]);
    }

    internal void AddRow()
    {
        for (var column = 0; column < Columns; column++)
            AddCell(Rows, column, Text(CellCode.Plain), Text(BoardPainter.NoThing));
        Rows++;
    }

    internal void AddColumn()
    {
        for (var row = 0; row < Rows; row++)
            AddCell(row, Columns, Text(CellCode.Plain), Text(BoardPainter.NoThing));
        Columns++;
    }

    internal void RemoveRow()
    {
        Rows--;
        for (var column = 0; column < Columns; column++)
            RemoveCell(Rows, column);
    }

    internal void RemoveColumn()
    {
        Columns--;
        for (var row = 0; row < Rows; row++)
            RemoveCell(row, Columns);
    }

    private void AddCell(int row, int column, string code, string id)
    {
        Painter.PaintCell(cells.Add("Prefabs/Block_Editor", row, column), code);
        BoardPainter.PaintThing(things.Add("Prefabs/Candy_Editor", row, column), id);
    }

    private void RemoveCell(int row, int column)
    {
        cells.Remove(row, column);
        things.Remove(row, column);
    }

    // ---- What is on the cells ----

    /// <summary>The code of a cell.</summary>
    internal int CodeAt(int row, int column) => cells.Require(row, column).Tag.ToIntOrDefault(CellCode.Plain);

    /// <summary>A copy of the board for a save.</summary>
    internal SavedBoard ToSavedBoard()
    {
        return new SavedBoard(TagsOf(cells), TagsOf(things));

        List<string[]> TagsOf(CellGrid grid) => [.. Enumerable.Range(0, Rows).Select(row => TagsOfRow(grid, row))];

        string[] TagsOfRow(CellGrid grid, int row) =>
            [.. Enumerable.Range(0, Columns).Select(column => grid.Require(row, column).Tag)];
    }

    /// <summary>All codes and ids in one text, to see whether any was changed.</summary>
    internal string Content =>
        string.Join(
            '\n',
            cells.Container.Children.Concat(things.Container.Children).Select(cell => cell.Name + cell.Tag)
        );
}
