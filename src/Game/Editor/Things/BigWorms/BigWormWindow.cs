/*
 * Draws the controls for big worms, which change the level directly. The switch for worms decides
 * whether the table appears, and the one for cages whether its rows offer "IsOpen". DrawRow lays
 * out one worm and leaves its health to HealthButtons.
 */
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for big worms, which may sit in cages.</summary>
internal sealed class BigWormWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 5, top: 25, height: 265);

    internal override void Draw()
    {
        if (Toggle(5, 2, "Big Worm", ref Level.HasBigWorms, width: 90))
        {
            // As long as this is off, each drawing of the table is preceded by closing all cages,
            // so ticks don't come back when it is switched on again.
            if (!Toggle(350, 5, "With Cage", ref Level.HasCagedBigWorms, width: 100))
                CloseCages();
            table.Draw(Level.BigWorms, DrawRow);
        }

        WindowButton(345, 295, "Back", EditorWindowId.Extras);
        if (Button(350, 50, "Reset"))
            OfferSaveThenReset(nameof(EditorLevel.BigWorms));
    }

    /// <summary>Without cages there is none that could be open at the start.</summary>
    private void CloseCages()
    {
        foreach (var worm in Level.BigWorms)
            worm.IsOpen = false;
    }

    private void DrawRow(TableRow row, BigWormSettings worm)
    {
        row.PositionFields(worm);
        if (row.NextColumn("Health", width: 56) is { } x)
            HealthButtons(worm, x, row.Top);
        if (Level.HasCagedBigWorms)
            row.Toggle("IsOpen", "", ref worm.IsOpen, width: 14);
    }

    private static void HealthButtons(BigWormSettings worm, float x, float y)
    {
        // A health from a file that is neither number lights "Strong" if it is above Weak,
        // otherwise "Weak", and stays as it is until a click.
        if (RadioButton(x, y, BigWormSettings.Weak, !worm.IsStrong, width: 28))
            worm.Health = BigWormSettings.Weak;
        if (RadioButton(x + 30, y, BigWormSettings.Strong, worm.IsStrong, width: 28))
            worm.Health = BigWormSettings.Strong;
    }
}
