using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small window of the level editor that copies the first levels from the test server into the folder in
/// which levels are made. They are the common ones, or those of a designer.
/// </summary>
public sealed class LevelCopyWindow : Component
{
    private const int LevelCount = 1000;

    /// <summary>The folder of the test server from which this window copies.</summary>
    private const string Location = "/Test-Levels/Gelvora/";

    /// <summary>The folder with the common levels. Each designer has another one.</summary>
    private const string CommonFolder = "RemoteLevels";

    /// <summary>What the button for the copy says as long as nothing is copied.</summary>
    private const string CopyText = "REPLACE LEVELS";

    private static readonly GuiArea WindowArea = new(X: 10, Y: 40, Width: 220, Height: 220),
        OpenButtonArea = new(X: 240, Y: 285, Width: 100, Height: 20);

    // These count from the corner of the window.
    private static readonly GuiArea CommonLevelsArea = new(X: 10, Y: 20, Width: 200, Height: 30),
        DesignerLabelArea = new(X: 20, Y: 50, Width: 200, Height: 20),
        DesignerArea = new(X: 10, Y: 70, Width: 180, Height: 40);

    /// <summary>The box is ticked, and nobody can type a designer.</summary>
    private bool copiesCommonLevels = true;

    /// <summary>
    /// Whose levels are copied, by the name that was typed. <see cref="CommonFolder"/>, with which the field begins,
    /// and an empty one stand for the common levels.
    /// </summary>
    private string designer = CommonFolder;

    private bool isOpen,
        isCopying;

    /// <summary><see cref="CopyText"/>, how far the copy is, or why it couldn't begin.</summary>
    private string copyButtonText = CopyText;

    /// <summary>The editor. This window and its button are there only while its main panel is open.</summary>
    public GameEditor? Editor { get; set; }

    /// <summary>The folder of the test server that is copied.</summary>
    private string Folder =>
        designer is "" or CommonFolder
            ? Location + CommonFolder
            : $"{Location}creatorsTestingLevels/{TestServer.Escape(designer)}/Levels";

    protected override void OnCreate() => Object.GetOrAdd<GuiLayer>();

    public void OnGui()
    {
        if (!GameEditor.IsMakingLevels || Editor == null || !Editor.IsPanelOpen)
            return;
        if (isOpen)
            Gui.Window(id: 0, WindowArea, "Update Levels", DrawWindow);
        else
            isOpen = Gui.Button(OpenButtonArea, "Update Levels");
        // When the window has just closed, a second click would press what lay behind it.
        Editor.ClickGuard.Protect(EditorWindows.WholeScreen);
    }

    private void DrawWindow()
    {
        copiesCommonLevels = Gui.Toggle(CommonLevelsArea, copiesCommonLevels, " LoadFrom RemoteLevels?");
        if (copiesCommonLevels)
        {
            designer = CommonFolder;
            DrawButtons(y: 50);
        }
        else
        {
            Gui.Label(DesignerLabelArea, "Load Level From : " + designer);
            designer = Gui.TextField(DesignerArea, designer);
            DrawButtons(y: 115);
        }
    }

    private void DrawButtons(float y)
    {
        var isCopyPressed = Gui.Button(ButtonArea(y), copyButtonText);
        if (isCopyPressed && !isCopying)
            StartRoutine(nameof(CopyLevels));
        if (Gui.Button(ButtonArea(y + 50), isCopying ? "STOP" : "CANCEL"))
        {
            StopRoutine(nameof(CopyLevels));
            Close();
        }
    }

    private static GuiArea ButtonArea(float y) => new(X: 10, y, Width: 180, Height: 40);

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
        // Held here, for another name may be typed during the copy.
        var folder = Folder;
        foreach (var name in LevelNamesToCopy())
        {
            var answer = TestServer.Get($"{folder}/Level-{name}.xml");
            yield return Wait.Until(answer);
            var isSaved = answer.Result is { } level && LevelFiles.TryWrite(name, level);
            copyButtonText = (isSaved ? "REPLACING : " : "ERROR : ") + name;
        }

        Close();
    }

    /// <summary>The usual form of each level, and the one with the ending "_1".</summary>
    private static IEnumerable<string> LevelNamesToCopy()
    {
        for (var level = 1; level <= LevelCount; level++)
        {
            yield return $"{level}";
            yield return $"{level}_1";
        }
    }

    private void Close()
    {
        isOpen = isCopying = false;
        copyButtonText = CopyText;
        // A copy may also end while another window of the editor is open, where nobody has clicked on this one.
        if (Editor!.IsPanelOpen)
            Editor.ClickGuard.Start();
    }
}
