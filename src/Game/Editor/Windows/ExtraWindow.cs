using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The menu of the level editor that leads to the windows for single things.</summary>
internal sealed class ExtraWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>
    /// The buttons of the menu, row by row, and the windows that they open. Designers know many things by older names,
    /// in this spelling.
    /// </summary>
    private static readonly (string Text, EditorWindowId Window)[] Things =
    [
        ("CounterObj", EditorWindowId.Counters),
        ("MysteryObj", EditorWindowId.Mysteries),
        ("Gift", EditorWindowId.GiftBoxes),
        ("Yogurt", EditorWindowId.IceCreamMachines),
        ("Double Counter", EditorWindowId.DoughnutBoxes),
        ("Spide Object", EditorWindowId.Spiders),
        ("Candybag", EditorWindowId.CandyBags),
        ("Popsicle", EditorWindowId.Popsicles),
        ("ColorRocket", EditorWindowId.RocketBoxes),
        ("MovingObj", EditorWindowId.JellyMonsters),
        ("HiddenObj", EditorWindowId.HiddenObjects),
        ("PowerGenerator", EditorWindowId.PowerGenerators),
        ("PositiveArea", EditorWindowId.PositiveAreas),
        ("Square Match", EditorWindowId.RocketSquares),
        ("Gift Pack", EditorWindowId.PartyPacks),
        ("Big Worm", EditorWindowId.BigWorms),
        ("Big Bomb", EditorWindowId.BigBombs),
        ("ShapedHC", EditorWindowId.Honeycombs),
        ("ColorGenerator", EditorWindowId.ColourGenerators),
        ("HoneyBee", EditorWindowId.HoneyBees),
        ("Jam Slice", EditorWindowId.JamPlates),
        ("GingerMan", EditorWindowId.Birds),
        ("BugPos", EditorWindowId.Bugs),
    ];

    internal override void Draw()
    {
        const int inRow = 3;
        const float columnWidth = 155;
        foreach (var (i, (text, window)) in Things.Index())
        {
            var (row, column) = Math.DivRem(i, inRow);
            WindowButton(5 + column * columnWidth, 5 + row * RowHeight, text, window, width: columnWidth - 5);
        }

        WindowButton(5, 295, "Global", EditorWindowId.Global);
        WindowButton(395, 295, "Menu", EditorWindowId.Panel);
    }
}
