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

    internal override void Show(LargeObjectView view)
    {
        switch (Shape.ToIntOrDefault(0))
        {
            case 1:
                view.SpawnInMiddle("bigBomb2x2");
                break;
            case 2:
                view.SpawnInMiddle("bigBomb3x3");
                break;
        }
    }
}
