using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small window of the editor that copies the first thousand levels from the test server into the folder in which
/// levels are made: the common ones, or those of a designer.
/// </summary>
public sealed class LevelCopyWindow : Component
{
    private const int TotalLevels = 1000;

    /// <summary>Folders on the test server: that of all levels, and in it the common ones.</summary>
    private const string Location = "/Test-Levels/Gelvora/",
        CommonFolder = "RemoteLevels";

    private static readonly GuiArea WindowArea = new(X: 10, Y: 40, Width: 220, Height: 220),
        OpenButtonArea = new(X: 240, Y: 285, Width: 100, Height: 20);

    private bool isOpen,
        isRunning;

    /// <summary>How far the run is, or why it didn't begin. null before the first run.</summary>
    private string? progress;

    /// <summary>Whether the common levels are copied; otherwise those of the designer whose name was typed.</summary>
    private bool copiesCommonLevels = true;

    private string designer = CommonFolder;

    /// <summary>The editor, whose main panel has the button that opens this window.</summary>
    public GameEditor? Editor { get; set; }

    /// <summary>The folder of the test server that is copied.</summary>
    private string Folder =>
        designer == CommonFolder
            ? Location + CommonFolder
            : $"{Location}creatorsTestingLevels/{TestServer.Escape(designer)}/Levels";

    protected override void OnCreate() => Object.GetOrAdd<GuiLayer>();

    public void OnGui()
    {
        if (!GameEditor.IsMakingLevels || Editor == null || !Editor.IsPanelOpen)
            return;
        if (isOpen)
            Gui.Window(0, WindowArea, "Update Levels", DrawWindow);
        else
            isOpen = Gui.Button(OpenButtonArea, "Update Levels");
        Editor.Clicks.Protect(EditorWindows.WholeScreen);
    }

    private void DrawWindow()
    {
        copiesCommonLevels = Gui.Toggle(new GuiArea(10, 20, 200, 30), copiesCommonLevels, " LoadFrom RemoteLevels?");
        if (copiesCommonLevels)
        {
            designer = CommonFolder;
            CopyButtons(y: 50);
        }
        else
        {
            Gui.Label(new GuiArea(20, 50, 200, 20), "Load Level From : " + designer);
            designer = Gui.TextField(new GuiArea(10, 70, 180, 40), designer);
            CopyButtons(y: 115);
        }
    }

    private void CopyButtons(float y)
    {
        // Each press begins another run.
        if (Gui.Button(new GuiArea(10, y, 180, 40), progress ?? "REPLACE LEVELS"))
            StartRoutine(nameof(ReplaceAllLevelsFromRemote));
        if (!Gui.Button(new GuiArea(10, y + 50, 180, 40), isRunning ? "STOP" : "CANCEL"))
            return;
        StopRoutine(nameof(ReplaceAllLevelsFromRemote));
        Close();
    }

    private IEnumerator<Wait> ReplaceAllLevelsFromRemote()
    {
        if (!TestServer.IsNamed)
        {
            progress = TestServer.Unnamed;
            yield break;
        }

        isRunning = true;
        progress = "REPLACING...";
        yield return Wait.Frame;
        var folder = Folder;
        // The usual form of each level, and the one with the ending "_1".
        var names = Enumerable.Range(1, TotalLevels).SelectMany(level => new[] { $"{level}", $"{level}_1" });
        foreach (var name in names)
        {
            var answer = TestServer.Get($"{folder}/Level-{name}.xml");
            yield return Wait.Until(answer);
            var isSaved = answer.Result is { } level && LevelFiles.TryWrite(name, level);
            progress = (isSaved ? "REPLACING : " : "ERROR : ") + name;
        }

        Close();
    }

    private void Close()
    {
        isOpen = isRunning = false;
        progress = null;
        // It may also end while another window is open.
        if (Editor!.IsPanelOpen)
            Editor.Clicks.Begin();
    }
}
