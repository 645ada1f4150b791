using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The menu of the level editor that leads to the windows for single things.</summary>
internal sealed class ExtraWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>
    /// The buttons of the menu, row by row, and the windows that they open. Designers know many things by older names.
    /// </summary>
    private static readonly (string Text, EditorScreen Window)[] Things =
    [
        ("CounterObj", EditorScreen.Counters),
        ("MysteryObj", EditorScreen.Mysteries),
        ("Gift", EditorScreen.GiftBoxes),
        ("Yogurt", EditorScreen.IceCreamMachines),
        ("Double Counter", EditorScreen.DoughnutBoxes),
        ("Spide Object", EditorScreen.Spiders),
        ("Candybag", EditorScreen.CandyBags),
        ("Popsicle", EditorScreen.Popsicles),
        ("ColorRocket", EditorScreen.RocketBoxes),
        ("MovingObj", EditorScreen.JellyMonsters),
        ("HiddenObj", EditorScreen.HiddenObjects),
        ("PowerGenerator", EditorScreen.PowerGenerators),
        ("PositiveArea", EditorScreen.PositiveAreas),
        ("Square Match", EditorScreen.RocketSquares),
        ("Gift Pack", EditorScreen.PartyPacks),
        ("Big Worm", EditorScreen.BigWorms),
        ("Big Bomb", EditorScreen.BigBombs),
        ("ShapedHC", EditorScreen.Honeycombs),
        ("ColorGenerator", EditorScreen.ColourGenerators),
        ("HoneyBee", EditorScreen.HoneyBees),
        ("Jam Slice", EditorScreen.JamSlices),
        ("GingerMan", EditorScreen.Birds),
        ("BugPos", EditorScreen.Bugs),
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

        WindowButton(5, 295, "Global", EditorScreen.Global);
        WindowButton(395, 295, "Menu", EditorScreen.Panel);
    }
}
