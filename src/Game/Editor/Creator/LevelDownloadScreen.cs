using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Brings levels from the test server into the folder in which levels are made, over those that are there.</summary>
public sealed class LevelDownloadScreen : Component
{
    private const string EventLevels = "events", LevelLocation = "/Test-Levels/Pelloria3/";

    private static readonly string[] LevelForms = ["_MP", "_M", "_H", "_1", "_SP", "_SPL", "_THM_1", "_THM_2", "_THM_3"];

    /// <summary>The folder that was chosen last.</summary>
    private static int chosenFolder;

    private readonly int[] values = [1, 5000, 1, 1, 1, 1, 5];

    public TextView? MessageText { get; set; }

    public TextView? ReplacedLevelsText { get; set; }

    public Toggle? SelectLevelToggle { get; set; }

    /// <summary>First and last level, set and tier, and the kind of event, which is also the number of its levels.</summary>
    public List<InputField> Inputs { get; set; } = [];

    public SceneObject? LevelFields { get; set; }

    public SceneObject? EventFields { get; set; }

    public DropDown? FolderDropDown { get; set; }

    private string Folder => FolderDropDown!.Options[FolderDropDown.Value];

    protected override void OnEnable()
    {
        FolderDropDown!.Value = chosenFolder;
        OnDropDownValueChanged(chosenFolder);
        SelectLevelToggle!.IsOn = GameEditor.CanSelectLevel;
        if (GameEditor.IsMakingLevels) GameEditor.CanSelectLevel = true;
        for (var i = 0; i < values.Length; i++) Inputs[i].Text = values[i].ToString(System.Globalization.CultureInfo.InvariantCulture);
    }

    public void OnDropDownValueChanged(int index)
    {
        chosenFolder = index;
        EventFields!.SetActive(Folder == EventLevels);
        LevelFields!.SetActive(Folder != EventLevels);
    }

    public void OnToggleValueChanged(bool isOn) => GameEditor.CanSelectLevel = isOn;

    public void OnReplaceButtonPressed(Button button)
    {
        if (!WindowTaps.TryTap(button)) return;
        if (!TestServer.IsNamed)
        {
            MessageText!.Text = TestServer.Unnamed;
            return;
        }

        for (var i = 0; i < values.Length; i++)
        {
            if (Inputs[i].Text.Trim() is not { Length: > 0 } text) continue;
            if (!int.TryParse(text, out values[i]))
            {
                MessageText!.Text = $"ERROR : \"{text}\" is no number";
                return;
            }
        }

        // A run that is under way goes on beside it.
        StartRoutine(nameof(ReplaceAllLevelsFromRemote));
    }

    public void OnStopButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button)) StopRoutine(nameof(ReplaceAllLevelsFromRemote));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.OnBackButtonPressed(true);

    /// <summary>One file after the other. What cannot be had leaves the file that is there.</summary>
    private IEnumerator<Wait> ReplaceAllLevelsFromRemote()
    {
        (ReplacedLevelsText!.Text, MessageText!.Text) = ("Replaced : ", "REPLACING...");
        yield return Wait.Frame;
        var separator = "";
        foreach (var name in Folder == EventLevels ? EventNames() : LevelNames())
        {
            var answer = TestServer.Get($"{LevelLocation}{TestServer.Escape(Folder)}/Level-{TestServer.Escape(name)}.xml");
            yield return Wait.Until(answer);
            MessageText.Text = answer.Result is { } level && TrySave(name, level) ? "REPLACING : " + name : "ERROR : " + name;
            if (!MessageText.Text.StartsWith("REPL", StringComparison.Ordinal)) continue;
            ReplacedLevelsText.Text += separator + name;
            separator = ",";
        }

        MessageText.Text = "REPLACE DONE";
    }

    private IEnumerable<string> LevelNames() =>
        Enumerable.Range(values[0], Math.Max(values[1] - values[0] + 1, 0)).SelectMany(level => LevelForms.Prepend("").Select(form => level + form));

    private IEnumerable<string> EventNames() =>
        from level in Enumerable.Range(1, Math.Max(values[6], 0))
        from part in Enumerable.Range(values[2], Math.Max(values[3] - values[2] + 1, 0))
        from slot in Enumerable.Range(values[4], Math.Max(values[5] - values[4] + 1, 0))
        from version in (string[])["", "-upper"]
        select $"{level}_{values[6]}-p{part}-s{slot}{version}";

    internal static bool TrySave(string name, string level)
    {
        try
        {
            if (GameEditor.PathOf(name) is not { } path) return false;
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // Levels of events begin with a byte-order mark, as their makers' other tools expect.
            File.WriteAllText(path, level, new UTF8Encoding(name.Contains("-p", StringComparison.Ordinal)));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Level {name}: {e.Message}");
            return false;
        }
    }
}
