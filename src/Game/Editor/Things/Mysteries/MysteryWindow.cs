/*
 * Edits the mysteries of the level in place: each side has a switch, a percentage and a list of
 * surprises, and the last two are drawn only while the switch is on. The two percentages are typed
 * independently, but MysteryDocument writes them only if they add up to 100, such as 70 and 30, or
 * 100 alone if the other side is off.
 */
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for mysteries, which become something good or something bad when they are hit.
/// </summary>
internal sealed class MysteryWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>Good surprises stand on the left side, and bad ones on the right.</summary>
    private const float Left = 0,
        Right = 240;

    private readonly SurpriseList goodSurprises = new(
        editor.Level,
        GoodSurprises.OfMysteries,
        editor.Level.GoodMysterySurprises,
        new GuiArea(X: Left, Y: 25, Width: 236, Height: 258)
    );

    private readonly SurpriseList badSurprises = new(
        editor.Level,
        Obstacles.OfBadMysteries,
        editor.Level.BadMysterySurprises,
        new GuiArea(X: Right, Y: 25, Width: 236, Height: 258)
    );

    internal override void Draw()
    {
        // Switching a side off keeps its percentage, but DoMysteriesAddUp then counts it as 0.
        if (Toggle(Left, 2, $"Positive {ProbabilityText}", ref Level.HasGoodMysteries, width: 165))
        {
            // Three characters are enough for "100".
            Field(Left + 170, 2, ref Level.GoodMysteryChance, width: 50, maxLength: 3);
            goodSurprises.Draw();
        }

        if (Toggle(Right, 2, $"Negative {ProbabilityText}", ref Level.HasBadMysteries, width: 165))
        {
            Field(Right + 170, 2, ref Level.BadMysteryChance, width: 50, maxLength: 3);
            badSurprises.Draw();
        }

        WindowButton(390, 290, "Menu", EditorWindowId.Extras);
        // The fields are reset by name, so a new field for mysteries has to be listed here, too.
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
