/*
 * Draws two halves side by side, good surprises on the left and bad ones on the right, which edit
 * the same level. Each half has a toggle, and its chance field and surprise list are drawn only
 * while that toggle returns true. The two lists are built once with the window and then drawn
 * again on each call of Draw.
 */
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for mysteries, which become something good or something bad when they are hit.
/// </summary>
internal sealed class MysteryWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly SurpriseList goodSurprises = new(
        editor.Level,
        GoodSurprises.OfMysteries,
        editor.Level.GoodMysterySurprises,
        new GuiArea(X: 0, Y: 25, Width: 236, Height: 258)
    );

    /// <summary>
    /// Starts at X 240 because the left list ends at 236, which leaves a gap of 4.
    /// </summary>
    private readonly SurpriseList badSurprises = new(
        editor.Level,
        Obstacles.OfBadMysteries,
        editor.Level.BadMysterySurprises,
        new GuiArea(X: 240, Y: 25, Width: 236, Height: 258)
    );

    internal override void Draw()
    {
        if (Toggle(0, 2, $"Positive {Probability}", ref Level.HasGoodMysteries, width: 165))
        {
            Field(170, 2, ref Level.GoodMysteryChance, width: 50, most: 3);
            goodSurprises.Draw();
        }

        if (Toggle(240, 2, $"Negative {Probability}", ref Level.HasBadMysteries, width: 165))
        {
            Field(410, 2, ref Level.BadMysteryChance, width: 50, most: 3);
            badSurprises.Draw();
        }

        WindowButton(390, 290, "Menu", EditorScreen.Extras);
        // Resets both halves, even one whose toggle is off and whose values are hidden. A setting
        // added to this window must be named here too, or "Reset" passes it by.
        if (Button(300, 290, "Reset"))
            OfferSaveThenReset(
                nameof(EditorLevel.HasGoodMysteries),
                nameof(EditorLevel.GoodMysteryChance),
                nameof(EditorLevel.GoodMysterySurprises),
                nameof(EditorLevel.HasBadMysteries),
                nameof(EditorLevel.BadMysteryChance),
                nameof(EditorLevel.BadMysterySurprises)
            );
    }
}
