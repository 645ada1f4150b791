using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small window of the level editor that copies the first thousand levels from the test server into the folder in
/// which levels are made. They are the common ones, or those of a designer.
/// </summary>
public sealed class LevelCopyWindow : Component
{
    private const int LevelCount = 1000;

    /// <summary>The folder of the test server in which all levels lie.</summary>
    private const string Location = "/Test-Levels/Gelvora/";

    /// <summary>The folder with the common levels. Each designer has another one.</summary>
    private const string CommonFolder = "RemoteLevels";

    /// <summary>What the button for the copy says as long as nothing is copied.</summary>
    private const string CopyText = "REPLACE LEVELS";

    private static readonly GuiArea WindowArea = new(X: 10, Y: 40, Width: 220, Height: 220),
        OpenButtonArea = new(X: 240, Y: 285, Width: 100, Height: 20);

    private bool isOpen,
        isCopying;

    /// <summary><see cref="CopyText"/>, how far the copy is, or why it couldn't begin.</summary>
    private string copyButtonText = CopyText;

    /// <summary>Whether the box for the common levels is ticked. Without it there is a field for a designer.</summary>
    private bool copiesCommonLevels = true;

    /// <summary>The name of a designer, or <see cref="CommonFolder"/>.</summary>
    private string owner = CommonFolder;

    /// <summary>The editor, whose main panel has the button that opens this window.</summary>
    public GameEditor? Editor { get; set; }

    /// <summary>The folder of the test server that is copied.</summary>
    private string Folder =>
        owner == CommonFolder
            ? Location + CommonFolder
            : $"{Location}creatorsTestingLevels/{TestServer.Escape(owner)}/Levels";

    protected override void OnCreate() => Object.GetOrAdd<GuiLayer>();

    public void OnGui()
    {
        if (!GameEditor.IsMakingLevels || Editor == null || !Editor.IsPanelOpen)
            return;
        if (isOpen)
            Gui.Window(id: 0, WindowArea, "Update Levels", DrawWindow);
        else
            isOpen = Gui.Button(OpenButtonArea, "Update Levels");
        Editor.Clicks.Protect(EditorWindows.WholeScreen);
    }

    private void DrawWindow()
    {
        copiesCommonLevels = Gui.Toggle(new GuiArea(10, 20, 200, 30), copiesCommonLevels, " LoadFrom RemoteLevels?");
        if (copiesCommonLevels)
        {
            owner = CommonFolder;
            DrawButtons(y: 50);
        }
        else
        {
            Gui.Label(new GuiArea(20, 50, 200, 20), "Load Level From : " + owner);
            owner = Gui.TextField(new GuiArea(10, 70, 180, 40), owner);
            DrawButtons(y: 115);
        }
    }

    private void DrawButtons(float y)
    {
        // Each press begins another copy, even if one is under way.
        if (Gui.Button(new GuiArea(10, y, 180, 40), copyButtonText))
            StartRoutine(nameof(CopyLevels));
        if (Gui.Button(new GuiArea(10, y + 50, 180, 40), isCopying ? "STOP" : "CANCEL"))
        {
            StopRoutine(nameof(CopyLevels));
            Close();
        }
    }

    private IEnumerator<Wait> CopyLevels()
    {
        if (!TestServer.HasAddress)
        {
            copyButtonText = TestServer.NoAddressMessage;
            yield break;
        }

        isCopying = true;
        copyButtonText = "REPLACING...";
        yield return Wait.Frame;
        var folder = Folder;
        // The usual form of each level, and the one with the ending "_1".
        var names = Enumerable.Range(1, LevelCount).SelectMany(level => new[] { $"{level}", $"{level}_1" });
        foreach (var name in names)
        {
            var answer = TestServer.Get($"{folder}/Level-{name}.xml");
            yield return Wait.Until(answer);
            var isSaved = answer.Result is { } level && LevelFiles.TryWrite(name, level);
            copyButtonText = (isSaved ? "REPLACING : " : "ERROR : ") + name;
        }

        Close();
    }

    private void Close()
    {
        isOpen = isCopying = false;
        copyButtonText = CopyText;
        // A copy may also end while another window of the editor is open, where nobody has clicked on this one.
        if (Editor!.IsPanelOpen)
            Editor.Clicks.Begin();
    }
}
