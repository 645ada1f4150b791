using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// A big bomb in the level editor. It covers a square of two or three cells a side and throws smaller ones into columns
/// of the board.
/// </summary>
public sealed class BigBombSettings : LargeObject
{
    /// <summary>1 for two cells a side, 2 for three.</summary>
    public string Shape = EditorLevel.NotSet;

    /// <summary>Columns for the smaller bombs: "0/3".</summary>
    public string TargetColumns = EditorLevel.NotSet;

    internal override (int Row, int Column)[] Cells => CellShapes.Square(Shape.ToIntOrDefault(0));
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasBigBombs;
    public readonly List<BigBombSettings> BigBombs = ListOf<BigBombSettings>(LargeObjectsOfKind);
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind BigBombs = Make(
        "BigBombBlock",
        level => ref level.HasBigBombs,
        level => level.BigBombs,
        isWhole: false,
        [
            new("BigBombShape", bomb => ref bomb.Shape),
            new("BigBombColumn", bomb => ref bomb.TargetColumns, IsKey: false, Between: ';'),
        ]
    );
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    private void Show(BigBombSettings bomb, Vector2 upperLeft)
    {
        var template = bomb.Shape.ToIntOrDefault(0) switch
        {
            1 => "bigBomb2x2",
            2 => "bigBomb3x3",
            _ => null,
        };
        if (template is not null)
            PutOnCells(template, upperLeft, bomb.Cells);
    }

    private void BigBombWindow()
    {
        if (GridToggle(2, 80, ref HasBigBombs, "BigBomb"))
            ObjectTable(
                BigBombs,
                top: 25,
                height: 220,
                [new("Id", bomb => ref bomb.Shape), new("Column", bomb => ref bomb.TargetColumns, Most: 99, Width: 65)]
            );
        Label(5, 270, "1 : 2x2", width: 100);
        Label(5, 285, "2 : 3x3", width: 100);
        LargeThingButtons();
    }
}
