using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small grid beside some windows of the level editor, with the shape of the board. There designers lay sticks, and
/// see large objects while they set them.
/// </summary>
internal sealed class InnerGrid(SceneObject container, EditorBoard board)
{
    /// <summary>The place of the upper left cell in its container.</summary>
    internal static readonly Vector2 FirstCell = new(1.2f, 3);

    /// <summary>Takes away the cells, and the numbers beside them.</summary>
    internal void Clear()
    {
        foreach (var part in container.Children.ToArray())
            EngineObject.Destroy(part);
    }

    /// <summary>Lays cells that designers can't click.</summary>
    internal void BuildPlainCells() =>
        Build("Prefabs/Block_Editor", "Block", (cell, code) => EditorPicture.Show(CellPictures.InEditor(code), cell));

    /// <param name="cellName">What the cells are called, before their row and column.</param>
    /// <param name="paint">Shows on a cell what code it has.</param>
    internal CellGrid Build(string template, string cellName, Action<SceneObject, int> paint)
    {
        GridNumbers.Add(container, board.Rows, board.Columns, FirstCell, distance: CellGrid.CellSize);
        var grid = new CellGrid(container, cellName, new Vector3(FirstCell, 0));
        foreach (var (row, column) in CellShapes.RectangleShape(board.Rows, board.Columns))
            paint(grid.Add(template, row, column), OutlineAt(row, column));
        return grid;
    }

    /// <summary>
    /// The code of a cell as far as it belongs to the board's shape, which helps to find one's way: gaps, walls, cells
    /// that start empty and uncovered, and all others alike.
    /// </summary>
    private int OutlineAt(int row, int column)
    {
        var code = board.CodeAt(row, column);
        if (code is CellCode.Hole or CellCode.Wall)
            return code;
        return CellCode.IsVacant(code) ? CellCode.VacantPlain : CellCode.Plain;
    }
}
