using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for honeycombs ("HC"), each of which collects sweets of one colour.
/// </summary>
internal sealed class HoneycombWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 25, height: 205);

    /// <summary>Shows the designers which number each shape has: "pattern4_1" is shape 1 in colour 4.</summary>
    private readonly PictureStrip shapes = new(HoneycombShapes.Cells.Count, Text, shape => $"pattern4_{shape}");

    internal override void Draw()
    {
        if (Toggle(5, 2, "ShapedHC", ref Level.HasHoneycombs, width: 90))
            table.Draw(Level.Honeycombs, DrawRow);
        shapes.Draw();
        WindowButton(395, 2, "Back", EditorWindowId.Extras);
    }

    private static void DrawRow(TableRow row, HoneycombSettings comb)
    {
        row.PositionFields(comb);
        row.ShapeField(comb);
        row.Field("Color", ref comb.Colour);
        row.Field("Count", ref comb.Count);
    }
}
