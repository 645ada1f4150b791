using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The menu of the windows for single things, and the two windows about the editor itself.</summary>
public sealed partial class GameEditor
{
    /// <summary>The buttons of the menu, row by row, and the windows that they open.</summary>
    private static readonly (string Text, EditorScreen Window)[] Extras =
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

    private void ExtraWindow()
    {
        const int inRow = 3;
        const float columnWidth = 155;
        foreach (var (i, (text, window)) in Extras.Index())
        {
            var (row, column) = Math.DivRem(i, inRow);
            if (Press(5 + column * columnWidth, 5 + row * RowHeight, text, width: columnWidth - 5))
                Open(window);
        }

        if (Press(5, 295, "Global"))
            Open(EditorScreen.Global);
        if (Press(395, 295, "Menu"))
            OpenPanel();
    }

    private void OpenPanel() => Open(EditorScreen.Panel);

    /// <summary>A button that leads back to another window.</summary>
    private void Back(float x, float y, string text, EditorScreen to = EditorScreen.Extras)
    {
        if (Press(x, y, text))
            Open(to);
    }

    /// <summary>
    /// Whether a tap on a special fires it, as the box shows it. The game goes by the setting, which "Save Global"
    /// stores.
    /// </summary>
    private bool isTapToFireOn;

    private void GlobalWindow()
    {
        Toggle(5, 5, "TapOnPower", ref isTapToFireOn, width: 100);
        if (Press(270, 295, "Save Global", width: 120))
            Settings.SetInt(PieceTaps.TapToFireKey, isTapToFireOn ? 1 : 0);
        Back(395, 295, "Back");
    }

    /// <summary>
    /// Chooses where levels are read from: a designer's folder on the test server, the game, or the folder in which
    /// they are made.
    /// </summary>
    private void SourceWindow()
    {
        Label(5, 5, "Path Of Levels : ", width: 200);
        var y = 30;
        foreach (var designer in TestServer.Designers)
            SourceChoice(designer, designer);
        SourceChoice("Other", "Other");
        SourceChoice("Resource", BuiltIn);
        if (Choice(5, y, "Local", ReadsOwnFolder, width: 140))
            ReadsOwnFolder = true;
        if (Press(150, 285, "Reset"))
            ReadsOwnFolder = true;
        if (Press(250, 285, "Menu"))
            OpenPanel();

        void SourceChoice(string text, string source)
        {
            if (Choice(5, y, text, !ReadsOwnFolder && SourceName == source, width: 140))
                (ReadsOwnFolder, SourceName) = (false, source);
            y += 20;
        }
    }
}
