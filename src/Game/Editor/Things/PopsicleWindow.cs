using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for popsicles, which lie in ice.</summary>
internal sealed class PopsicleWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 25, height: 205);

    private readonly PictureStrip shapes = new(PopsicleShapes.Count, ShapeLabel, PopsicleShapes.PictureOf);

    internal override void Draw()
    {
        if (Toggle(5, 2, "Popsicle", ref Level.HasPopsicles, width: 80))
            table.Draw(Level.Popsicles, DrawRow);
        shapes.Draw();
        WindowButton(395, 2, "Back", EditorWindowId.Extras);
    }

    /// <summary>The number of a shape, and its size: "11 : 2x3" for the one whose name is "2x3L".</summary>
    private static string ShapeLabel(int shape) => $"{shape} : {PopsicleShapes.SizeNameOf(shape)[..3]}";

    private static void DrawRow(TableRow row, PopsicleSettings popsicle)
    {
        row.PositionFields(popsicle);
        row.Field("Shape", ref popsicle.Shape);
        row.Field("Count", ref popsicle.IceLayers);
    }
}
