/*
 * Lists the level's worms in a table while their toggle is on, with a legend of shapes below it
 * and the healing percentages beside that, taken from WormEscape.
 */
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for worms, which heal the boss.</summary>
internal sealed class WormWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 22, height: 200);

    /// <summary>
    /// Rockets are shown along with worms, even while worms are switched off, because both lie
    /// under the sweets and designers must see which cells are taken.
    /// </summary>
    internal override LargeObjectKind[] KindsOnGrid => [LargeObjectKinds.BossRockets, LargeObjectKinds.Worms];

    internal override void Draw()
    {
        if (Toggle(5, 0, "Worms", ref Level.HasWorms, width: 90))
        {
            table.Draw(Level.Worms, DrawRow);
            StripShapeLegend.Draw("worm");
            Label(250, 285, $"3 x 3 worm - {WormEscape.HealthFromThree} %", width: 200);
            Label(250, 298, $"2 x 2 worm - {WormEscape.HealthFromTwo} %", width: 200);
        }

        CheckButton();
        WindowButton(385, 2, "Back", EditorWindowId.Bosses);
    }

    private static void DrawRow(TableRow row, WormSettings worm)
    {
        row.PositionFields(worm);
        row.ShapeField(worm);
    }
}
