using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A second grid beside some windows, with the shape of the board and nothing on it. There, large objects and sticks
/// can be tried out.
/// </summary>
public sealed partial class GameEditor
{
    private static readonly Vector2 InnerGridPosition = new(1.2f, 3);

    public SceneObject InnerGridContainer { get; set; } = null!;

    private bool HasInnerGrid =>
        Screen switch
        {
            EditorScreen.Birds or EditorScreen.Worms or EditorScreen.HiddenObjects or EditorScreen.PositiveAreas =>
                true,
            EditorScreen.BigBombs => HasBigBombs,
            EditorScreen.FirstBoss or EditorScreen.SecondBoss => HasBossRockets,
            _ => false,
        };

    private void ShowInnerGrid()
    {
        Empty(InnerGridContainer);
        if (Screen == EditorScreen.Sticks)
            GenerateStickGrid();
        else if (HasInnerGrid)
            GenerateInnerGrid();
    }

    private void GenerateInnerGrid()
    {
        AddNumbers(InnerGridContainer, InnerGridPosition, NumberDistance);
        foreach (var (row, column) in CellShapes.RectangleShape(RowsOnBoard, ColumnsOnBoard))
            if (AddInnerCell("Prefabs/Block_Editor", CellName, row, column) is { } cell)
                Stamp(cell, Text(OutlineAt(row, column)));
    }

    private SceneObject? AddInnerCell(string template, string name, int row, int column) =>
        Add(
            template,
            InnerGridContainer,
            NameOf(name, row, column),
            new Vector3(InnerGridPosition + new Vector2(column, -row) * CellStep, 0)
        );

    /// <summary>
    /// The code of a cell as far as it belongs to the board's shape, which helps to find one's way: gaps, walls, cells
    /// that start empty, and all others alike.
    /// </summary>
    private int OutlineAt(int row, int column)
    {
        var code = CellContainer.Require(NameOf(CellName, row, column)).Tag.ToIntOrDefault(CellCode.Plain);
        if (code is CellCode.Hole or CellCode.HoleWithoutFrame)
            return code;
        return CellCode.IsVacant(code) ? CellCode.VacantPlain : CellCode.Plain;
    }
}
