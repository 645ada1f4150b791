using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for cones, with a picture of each shape and variation. Designers know them as
/// decorative objects.
/// </summary>
internal sealed class ConeWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 20, height: 112);

    internal override void Draw()
    {
        if (Toggle(5, 0, "Decorative", ref Level.HasCones, width: 90))
        {
            table.Draw(Level.Cones, DrawRow);
            DrawConePictures();
        }

        WindowButton(340, 295, "Back", EditorWindowId.Objectives);
    }

    private static void DrawRow(TableRow row, ConeSettings cone)
    {
        row.PositionFields(cone);
        row.ShapeField(cone);
        row.Field("ID", ref cone.Variation);
    }

    /// <summary>A row for each shape of cones, with a picture of each of its variations.</summary>
    private static void DrawConePictures()
    {
        const float headTop = 150,
            firstRowTop = 168,
            rowHeight = 33,
            columnWidth = 60;
        for (var shape = 1; shape <= ConeSettings.ShapeCount; shape++)
        {
            var y = firstRowTop + (shape - 1) * rowHeight;
            Label(5, y + 5, $"shape{shape}", width: 50);
            for (var variation = 1; variation <= ConeLook.VariationsOf(shape); variation++)
                Picture(variation * columnWidth, y, $"Delicious{shape}_{variation}", width: 40, height: 30);
        }

        // The second shape is one of those with the most variations.
        for (var variation = 1; variation <= ConeLook.VariationsOf(2); variation++)
            Label(variation * columnWidth, headTop, $"V_ID {variation}", width: 50);
    }
}
