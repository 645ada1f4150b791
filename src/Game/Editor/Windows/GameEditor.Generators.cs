/*
 * Draws two windows, one for the chances and on-board powers of power generators and one for the
 * spray count of colour generators; both edit the level's values in place and lead back to the
 * extras.
 */
namespace Pelloria.Game;

/// <summary>
/// The windows of the generators, which give specials to the board or spray their colour over sweets.
/// </summary>
public sealed partial class GameEditor
{
    private void PowerGeneratorWindow()
    {
        const float left = 5,
            width = 170,
            chances = 5,
            onBoard = 65,
            buttons = 280;
        Label(left, chances, "Power Generator Probablity", width);
        SpecialToggles(left, chances + RowHeight, ChanceList.PowerGenerators);

        Label(left, onBoard, "On Board Powers", width);
        Field(left, onBoard + RowHeight, ref PowerGeneratorSpecialsOnBoard, width);

        WindowButton(x: 380, buttons, "Back", EditorScreen.Extras);
        // The reset goes by member names. Using nameof keeps them right when a member is renamed,
        // and a new setting in this window has to be added here too.
        if (Button(x: 280, buttons, "Reset"))
            AskAndReset(nameof(PowerGeneratorSpecials), nameof(PowerGeneratorSpecialsOnBoard));
    }

    private void ColourGeneratorWindow()
    {
        const float buttons = 285;
        LabelledField(x: 5, y: 5, "Count :", labelWidth: 75, ref SprayCounts, width: 50);

        if (Button(x: 150, buttons, "Reset"))
            AskAndReset(nameof(SprayCounts));
        WindowButton(x: 250, buttons, "Menu", EditorScreen.Extras);
    }
}
