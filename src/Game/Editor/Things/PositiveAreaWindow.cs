using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for positive areas, with a grid beside it that shows them. A swap that matches three
/// sweets there leaves a special behind.
/// </summary>
internal sealed class PositiveAreaWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 5, height: 235);

    internal override LargeObjectKind[] KindsOnGrid => [LargeObjectKinds.PositiveAreas];

    internal override void Draw()
    {
        table.Draw(Level.PositiveAreas, DrawRow);
        Label(5, 262, $"Power {ProbabilityText}", width: 110);
        SpecialToggles.Draw(5, 282, Level.PositiveAreaSpecials);
        if (Button(265, 2, "Reset", width: 50))
            OfferSaveThenReset(nameof(EditorLevel.PositiveAreas), nameof(EditorLevel.PositiveAreaSpecials));
        CheckButton();
        WindowButton(385, 2, "Back", EditorWindowId.Extras);
    }

    private static void DrawRow(TableRow row, PositiveAreaSettings area)
    {
        row.PositionFields(area);
        row.Field("width", ref area.Width);
        row.Field("height", ref area.Height);
    }
}
