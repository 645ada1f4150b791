/*
 * Edits the level's jam plates in place, one table row for each, through references to their
 * fields.
 */
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for plates of jam slices.</summary>
internal sealed class JamPlateWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 25, height: 200);

    internal override void Draw()
    {
        // Switching this off only hides the table; nothing here clears the plates.
        if (Toggle(5, 2, "Jam Slice", ref Level.HasJamPlates, width: 100))
        {
            table.Draw(Level.JamPlates, DrawRow);
            ColourLegend.Draw(y: 255);
        }

        WindowButton(395, 2, "Back", EditorWindowId.Extras);
    }

    private static void DrawRow(TableRow row, JamPlateSettings plate)
    {
        row.PositionFields(plate);
        row.Field("Count", ref plate.Slices);
        // Has room for several colour numbers, as in "1/4".
        row.Field("Color", ref plate.Colours, maxLength: 20, width: 90);
    }
}
