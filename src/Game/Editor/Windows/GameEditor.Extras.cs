using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The menu of the windows for single things, and the two windows about the editor itself.</summary>
public sealed partial class GameEditor
{
    /// <summary>The buttons of the menu, and the windows that they open.</summary>
    private static readonly (float X, float Y, string Text, EditorScreen Screen)[] Extras =
    [
        (5, 5, "CounterObj", EditorScreen.Counters), (160, 5, "MysteryObj", EditorScreen.Mysteries), (315, 5, "Gift", EditorScreen.GiftBoxes),
        (315, 30, "Spide Object", EditorScreen.Spiders), (315, 55, "ColorRocket", EditorScreen.RocketBoxes), (5, 30, "Yogurt", EditorScreen.IceCreamMachines),
        (5, 55, "Candybag", EditorScreen.CandyBags), (5, 80, "MovingObj", EditorScreen.JellyMonsters), (5, 105, "PositiveArea", EditorScreen.PositiveAreas),
        (5, 130, "Big Worm", EditorScreen.BigWorms), (160, 130, "Big Bomb", EditorScreen.BigBombs), (315, 130, "ShapedHC", EditorScreen.Honeycombs),
        (315, 80, "PowerGenerator", EditorScreen.PowerGenerators), (160, 30, "Double Counter", EditorScreen.DoughnutBoxes), (160, 55, "Popsicle", EditorScreen.Popsicles),
        (160, 80, "HiddenObj", EditorScreen.HiddenObjects), (160, 105, "Square Match", EditorScreen.RocketSquares), (315, 105, "Gift Pack", EditorScreen.PartyPacks),
        (5, 155, "ColorGenerator", EditorScreen.ColourGenerators), (5, 180, "GingerMan", EditorScreen.Birds), (160, 180, "BugPos", EditorScreen.Bugs),
        (160, 155, "HoneyBee", EditorScreen.HoneyBees), (315, 155, "Jam Slice", EditorScreen.JamSlices),
    ];

    private void ExtraWindow()
    {
        foreach (var (x, y, text, next) in Extras)
            if (Press(x, y, 150, text))
                Open(next);
        if (Press(5, 295, 80, "Global"))
            Open(EditorScreen.Global);
        if (Press(395, 295, 80, "Menu"))
            OpenPanel();
    }

    /// <summary>A button that leads back to another window.</summary>
    private void Back(float x, float y, string text, EditorScreen to = EditorScreen.Extras)
    {
        if (Press(x, y, 80, text))
            Open(to);
    }

    /// <summary>
    /// Whether a tap on a special fires it, as the box shows it. The game goes by the setting, which "Save Global"
    /// stores.
    /// </summary>
    private bool isTapToFireOn;

    private void GlobalWindow()
    {
        Toggle(5, 5, 100, ref isTapToFireOn, "TapOnPower");
        if (Press(270, 295, 120, "Save Global"))
            Settings.SetInt(PieceTaps.TapToFireKey, isTapToFireOn ? 1 : 0);
        Back(395, 295, "Back");
    }

    /// <summary>
    /// Chooses where levels are read from: a designer's folder on the test server, the game, or the folder in which
    /// they are made.
    /// </summary>
    private void SourceWindow()
    {
        Label(5, 5, 200, "Path Of Levels : ");
        var y = 30;
        foreach (var designer in TestServer.Designers)
            SourceChoice(designer, designer);
        SourceChoice("Other", "Other");
        SourceChoice("Resource", BuiltIn);
        if (Choice(5, y, 140, ReadsOwnFolder, "Local"))
            ReadsOwnFolder = true;
        if (Press(150, 285, 80, "Reset"))
            ReadsOwnFolder = true;
        if (Press(250, 285, 80, "Menu"))
            OpenPanel();

        void SourceChoice(string text, string source)
        {
            if (Choice(5, y, 140, !ReadsOwnFolder && SourceName == source, text))
                (ReadsOwnFolder, SourceName) = (false, source);
            y += 20;
        }
    }
}
