using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for honey bees: a table with what it takes to free each of them, and what it does
/// then. It throws honey jars onto the board. Designers call them "H_Comb".
/// </summary>
internal sealed class HoneyBeeWindow(GameEditor editor) : EditorWindow(editor)
{
    private readonly EditorTable table = new(left: 20, top: 25, height: 260);

    internal override void Draw()
    {
        if (Button(0, 0, "Back", width: 50, height: 17))
            Editor.Open(EditorWindowId.Extras);
        Label(70, 2, "Enter Total HoneyBee Count  --> ", width: 200);
        Field(270, 2, ref Level.HoneyBeeCount, width: 40, maxLength: 2);
        Label(340, 2, "Use \"/\" For Interval", width: 130);
        table.Draw(Level.HoneyBeesOfLevel, DrawRow);
    }

    private void DrawRow(TableRow row, HoneyBeeSettings bee)
    {
        var number = Level.HoneyBees.IndexOf(bee) + 1;
        row.Number(number);
        row.Field("HoneyBee", ref bee.Hits, width: 50);
        // How many jars it throws, how many sweets each of them needs, and where they land.
        row.Field("Throw H_Comb", ref bee.Jars, width: 70);
        row.Field("On H_Comb", ref bee.JarNeeds, maxLength: 20, width: 110);
        row.Field("HCombColumns", ref bee.JarColumns, maxLength: 20, width: 110);
    }
}
