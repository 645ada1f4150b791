using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A small window of the editor that copies the first thousand levels from the test server, or from a designer's folder on it.</summary>
public sealed class LevelCopyWindow : Component
{
    private const int TotalLevels = 1000;
    private const string Location = "/Test-Levels/Gelvora/", Remote = "RemoteLevels", Idle = "REPLACE LEVELS";

    private bool isOpen, isRunning, loadsRemoteLevels = true;
    private string text = Idle, folderName = Remote;

    /// <summary>Its main panel has the button that opens the window.</summary>
    public GameEditor? Editor { get; set; }

    protected override void OnCreate() => Object.GetOrAdd<GuiLayer>();

    public void OnGui()
    {
        if (!GameEditor.IsMakingLevels || Editor == null || !Editor.IsPanelOpen) return;
        if (isOpen) Gui.Window(0, new GuiArea(10, 40, 220, 220), "Update Levels", DrawWindow);
        else isOpen = Gui.Button(new GuiArea(240, 285, 100, 20), "Update Levels");
        if (Editor.IsShut) GameEditor.Cover(Color.Clear);
    }

    private void DrawWindow()
    {
        loadsRemoteLevels = Gui.Toggle(new GuiArea(10, 20, 200, 30), loadsRemoteLevels, " LoadFrom RemoteLevels?");
        if (loadsRemoteLevels)
        {
            folderName = Remote;
        }
        else
        {
            Gui.Label(new GuiArea(20, 50, 200, 20), "Load Level From : " + folderName);
            folderName = Gui.TextField(new GuiArea(10, 70, 180, 40), folderName);
        }

        // Each press begins another run.
        if (Gui.Button(new GuiArea(10, loadsRemoteLevels ? 50 : 115, 180, 40), text)) StartRoutine(nameof(ReplaceAllLevelsFromRemote));
        if (!Gui.Button(new GuiArea(10, loadsRemoteLevels ? 100 : 165, 180, 40), isRunning ? "STOP" : "CANCEL")) return;
        StopRoutine(nameof(ReplaceAllLevelsFromRemote));
        End();
    }

    private IEnumerator<Wait> ReplaceAllLevelsFromRemote()
    {
        if (!TestServer.IsNamed)
        {
            text = TestServer.Unnamed;
            yield break;
        }

        text = "REPLACING...";
        yield return Wait.Frame;
        isRunning = true;
        var folder = folderName == Remote ? Location + Remote : $"{Location}creatorsTestingLevels/{TestServer.Escape(folderName)}/Levels";
        foreach (var name in Enumerable.Range(1, TotalLevels).SelectMany(level => new[] { $"{level}", $"{level}_1" }))
        {
            var answer = TestServer.Get($"{folder}/Level-{name}.xml");
            yield return Wait.Until(answer);
            text = answer.Result is { } level && LevelDownloadScreen.TrySave(name, level) ? "REPLACING : " + name : "ERROR : " + name;
        }

        End();
    }

    private void End()
    {
        (isOpen, isRunning, text) = (false, false, Idle);
        // It may also end while another window is open.
        if (Editor!.IsPanelOpen) Editor.Shut();
    }
}

/// <summary>Where a level belongs when levels are kept in folders of twenty.</summary>
public static class LevelFolders
{
    private const int LevelsInFolder = 20;

    /// <param name="file">Its name, like "Level-45_SPL.xml".</param>
    /// <returns>"3/Level-45_SPL.xml"; none for other forms of levels.</returns>
    public static string? PlaceOf(string file)
    {
        var name = file.Split('.')[0];
        if (name.Split('-') is not [_, var level, ..]) return null;
        if (level.Contains("_SPL", StringComparison.Ordinal)) level = level.Split('_')[0];
        return level.ToIntOrDefault(0) is > 0 and var number ? $"{(number + LevelsInFolder - 1) / LevelsInFolder}/{name}.xml" : null;
    }
}
