namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for the rockets that hurt a boss. Both bosses have the same ones. Only the button
/// "Attacks Prob." opens another window for each.
/// </summary>
/// <param name="attacks">The window with what this boss throws.</param>
internal sealed class BossRocketWindow(GameEditor editor, EditorWindowId attacks) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 22, height: 200);

    /// <summary>Worms lie under the sweets, too: designers see which cells these have taken.</summary>
    internal override LargeObjectKind[]? KindsOnGrid =>
        Level.HasBossRockets ? [LargeObjectKinds.BossRockets, LargeObjectKinds.Worms] : null;

    internal override void Draw()
    {
        if (GridToggle(0, "Rockets", ref Level.HasBossRockets, width: 90))
        {
            table.Draw(Level.BossRockets, DrawRow);
            StripShapeLegend.Draw("rockets");
        }

        WindowButton(250, 2, "Attacks Prob.", attacks, width: 65);
        CheckButton();
        WindowButton(385, 2, "Back", EditorWindowId.Bosses);
    }

    private static void DrawRow(TableRow row, BossRocketSettings rocket)
    {
        row.PositionFields(rocket);
        row.ShapeField(rocket);
        row.Toggle("", "Flip", ref rocket.IsFlipped, width: 45);
    }
}
