/*
 * Draws the window for jelly monsters that enter from the top, enter from the bottom or go up from
 * the board. JellyMonsterWindow places two lists side by side, each behind its own switch. Both go
 * through MonsterList, which scrolls one MonsterRow per colour. The controls edit the level's
 * values by ref while they are drawn.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for jelly monsters.</summary>
public sealed partial class GameEditor
{
    private void JellyMonsterWindow()
    {
        // The left half pairs entering at the top with exits at the bottom, and the right half the
        // reverse. Each list has its own scroll offset, so they move independently.
        if (Toggle(5, 5, "MovingObjectFromTop", ref HasMonstersFromTop, width: 200))
            MonsterList(0, MonstersFromTop, ref leftScroll);
        if (Toggle(245, 5, "MovingObjectFromBottom", ref HasMonstersFromBottom, width: 200))
            MonsterList(240, MonstersFromBottom, ref rightScroll);
        Label(10, 222, "Exit At Bottom", width: 120);
        Field(10, 240, ref MonsterBottomExits, width: 170);
        Label(250, 222, "Exit At Top", width: 110);
        Field(250, 240, ref MonsterTopExits, width: 170);
        if (Toggle(5, 268, "On Board Moving Up", ref HasMonstersGoingUp, width: 150))
        {
            LabelledField(15, 290, "Ids", labelWidth: 30, ref MonstersGoingUp, width: 170);
        }

        if (Button(300, 290, "Reset"))
            AskAndReset(
                nameof(HasMonstersFromTop),
                nameof(HasMonstersFromBottom),
                nameof(HasMonstersGoingUp),
                nameof(MonsterTopExits),
                nameof(MonsterBottomExits)
            );
        WindowButton(390, 290, "Menu", EditorScreen.Extras);
    }

    /// <summary>
    /// The content is 480 wide in a view of 238, so a list scrolls sideways as well as down. Index
    /// counts from 0 but colours from 1, hence i + 1.
    /// </summary>
    private static void MonsterList(float x, List<EnteringMonsters> ofColours, ref Vector2 offset) =>
        Scroll(new GuiArea(x, 30, 238, 190), new Vector2(480, ofColours.Count * RowHeight), ref offset, () =>
        {
            foreach (var (i, monsters) in ofColours.Index())
                MonsterRow(i * RowHeight, colour: i + 1, monsters);
        });

    private static void MonsterRow(float y, int colour, EnteringMonsters monsters)
    {
        Picture(88, y, $"monster-body{colour}");
        // A colour that is switched off shows only its name and picture.
        if (!Toggle(0, y, SweetNames[colour], ref monsters.IsOn, width: 85))
            return;
        LabelledField(113, y, "Count", labelWidth: 37, ref monsters.Count, width: 25, most: 3);
        LabelledField(185, y, "Interval", labelWidth: 50, ref monsters.Interval, width: 125);
        LabelledField(370, y, "AddMove", labelWidth: 60, ref monsters.Delay, width: 25, most: 3);
    }
}
