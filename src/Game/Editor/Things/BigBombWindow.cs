using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for big bombs, with a grid beside it that shows them.</summary>
internal sealed class BigBombWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 25, height: 220);

    internal override LargeObjectKind[]? KindsOnGrid => Level.HasBigBombs ? [LargeObjectKinds.BigBombs] : null;

    internal override void Draw()
    {
        if (GridToggle(2, "BigBomb", ref Level.HasBigBombs, width: 80))
            table.Draw(Level.BigBombs, DrawRow);
        // What can be typed as "Id": the number of the shape.
        Label(5, 270, "1 : 2x2", width: 100);
        Label(5, 285, "2 : 3x3", width: 100);
        CheckButton();
        WindowButton(385, 2, "Back", EditorWindowId.Extras);
    }

    private static void DrawRow(TableRow row, BigBombSettings bomb)
    {
        row.PositionFields(bomb);
        row.Field("Id", ref bomb.Shape);
        row.Field("Column", ref bomb.TargetColumns, maxLength: 99, width: 65);
    }
}
