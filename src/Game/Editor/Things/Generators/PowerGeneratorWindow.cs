/*
 * Edits the level directly: the toggles get its list of chances and the text field its string by
 * reference, so there is no separate step to apply changes.
 */
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for power generators, which give specials to the board.</summary>
internal sealed class PowerGeneratorWindow(GameEditor editor) : EditorWindow(editor)
{
    internal override void Draw()
    {
        Label(5, 5, $"Power Generator {ProbabilityText}", width: 170);
        SpecialToggles.Draw(5, 30, Level.PowerGeneratorSpecials);
        Label(5, 65, "On Board Powers", width: 170);
        Field(5, 90, ref Level.PowerGeneratorSpecialsOnBoard, width: 170);

        WindowButton(380, 280, "Back", EditorWindowId.Extras);
        // Names both settings edited above; a further one would need its name here to be reset
        // too.
        if (Button(280, 280, "Reset"))
            OfferSaveThenReset(
                nameof(EditorLevel.PowerGeneratorSpecials),
                nameof(EditorLevel.PowerGeneratorSpecialsOnBoard)
            );
    }
}
