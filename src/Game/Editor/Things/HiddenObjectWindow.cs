using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for the pictures that are hidden under paper, with a grid beside it that shows them.
/// </summary>
internal sealed class HiddenObjectWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 22, height: 230);

    internal override LargeObjectKind[] KindsOnGrid => [LargeObjectKinds.HiddenObjects];

    internal override void Draw()
    {
        if (Toggle(5, 0, "HiddenObj", ref Level.HasHiddenObjects, width: 90))
        {
            table.Draw(Level.HiddenObjects, DrawRow);
            // What the numbers in the column "Type" mean.
            Label(5, 275, "ID  =  1 - Ver(3x1)", width: 150);
            Label(5, 290, "ID  =  2 - Hor(1x3)", width: 150);
        }

        CheckButton();
        WindowButton(385, 2, "Back", EditorWindowId.Extras);
    }

    private static void DrawRow(TableRow row, HiddenObjectSettings hidden)
    {
        row.PositionFields(hidden);
        row.Field("Type", ref hidden.Type);
    }
}
