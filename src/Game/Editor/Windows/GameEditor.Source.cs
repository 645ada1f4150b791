using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The two windows about the editor itself: where it reads levels from, and a setting of its play.</summary>
public sealed partial class GameEditor
{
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
