using System.Globalization;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window that brings levels from the test server into the folder in which levels are made, over those that are
/// there.
/// </summary>
public sealed class LevelDownloadScreen : Component
{
    /// <summary>The folder of event levels, whose names are made in another way.</summary>
    private const string EventLevels = "events";

    /// <summary>The folders on the server, of which one can be chosen.</summary>
    private const string LevelLocation = "/Test-Levels/Pelloria3/";

    /// <summary>Endings of the forms that a level may have.</summary>
    private static readonly string[] FormEndings =
    [
        "",
        "_MP",
        "_M",
        "_H",
        "_1",
        "_SP",
        "_SPL",
        "_THM_1",
        "_THM_2",
        "_THM_3",
    ];

    /// <summary>The folder that was chosen last, by its place in the list.</summary>
    private static int chosenFolder;

    /// <summary>
    /// What stands in the fields: first and last level; of events first and last set, first and last tier, and how many
    /// levels they have.
    /// </summary>
    private readonly int[] values = [1, 5000, 1, 1, 1, 1, 5];

    public TextView? MessageText { get; set; }

    public TextView? ReplacedLevelsText { get; set; }

    public Toggle? SelectLevelToggle { get; set; }

    /// <summary>A field for each of the values, in their order.</summary>
    public List<InputField> Inputs { get; set; } = [];

    public SceneObject? LevelFields { get; set; }

    public SceneObject? EventFields { get; set; }

    public DropDown? FolderDropDown { get; set; }

    private string Folder => FolderDropDown!.Options[FolderDropDown.Value];

    protected override void OnEnable()
    {
        FolderDropDown!.Value = chosenFolder;
        OnDropDownValueChanged(chosenFolder);
        SelectLevelToggle!.IsOn = CanSelectLevel;
        AllowSelection();
        for (var i = 0; i < values.Length; i++)
            Inputs[i].Text = values[i].ToString(CultureInfo.InvariantCulture);
    }

    public void OnDropDownValueChanged(int index)
    {
        chosenFolder = index;
        EventFields!.SetActive(Folder == EventLevels);
        LevelFields!.SetActive(Folder != EventLevels);
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.GoBack();

    // ---- Whether levels can be selected ----

    /// <summary>Whether the <see cref="CreatorTab"/> has its button for the level selector.</summary>
    internal static bool CanSelectLevel { get; private set; } = true;

    public void OnToggleValueChanged(bool isOn) => CanSelectLevel = isOn;

    /// <summary>Makers of levels always get the button back when one of its windows is shown.</summary>
    internal static void AllowSelection() => CanSelectLevel |= GameEditor.IsMakingLevels;

    // ---- The download ----

    public void OnReplaceButtonPressed(Button button)
    {
        if (!WindowTaps.TryTap(button))
            return;
        if (!TestServer.IsNamed)
        {
            MessageText!.Text = TestServer.Unnamed;
            return;
        }

        // A run that is under way goes on beside it.
        if (TakeValues())
            StartRoutine(nameof(ReplaceAllLevelsFromRemote));
    }

    public void OnStopButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button))
            StopRoutine(nameof(ReplaceAllLevelsFromRemote));
    }

    /// <summary>Takes what was typed; an emptied field keeps its last value.</summary>
    /// <returns>Whether all of it are numbers.</returns>
    private bool TakeValues()
    {
        for (var i = 0; i < values.Length; i++)
        {
            var text = Inputs[i].Text.Trim();
            if (text.Length == 0 || int.TryParse(text, out values[i]))
                continue;
            MessageText!.Text = $"ERROR : \"{text}\" is no number";
            return false;
        }

        return true;
    }

    /// <summary>One file after the other. What cannot be had leaves the file that is there.</summary>
    private IEnumerator<Wait> ReplaceAllLevelsFromRemote()
    {
        (ReplacedLevelsText!.Text, MessageText!.Text) = ("Replaced : ", "REPLACING...");
        yield return Wait.Frame;
        var separator = "";
        foreach (var name in Folder == EventLevels ? EventNames() : LevelNames())
        {
            var answer = TestServer.Get(
                $"{LevelLocation}{TestServer.Escape(Folder)}/Level-{TestServer.Escape(name)}.xml"
            );
            yield return Wait.Until(answer);
            var isSaved = answer.Result is { } level && TrySave(name, level);
            MessageText.Text = (isSaved ? "REPLACING : " : "ERROR : ") + name;
            if (!isSaved)
                continue;
            ReplacedLevelsText.Text += separator + name;
            separator = ",";
        }

        MessageText.Text = "REPLACE DONE";
    }

    private IEnumerable<string> LevelNames() =>
        Range(values[0], values[1]).SelectMany(level => FormEndings.Select(ending => level + ending));

    private IEnumerable<string> EventNames() =>
        from level in Range(1, values[6])
        from part in Range(values[2], values[3])
        from slot in Range(values[4], values[5])
        from version in (string[])["", "-upper"]
        select $"{level}_{values[6]}-p{part}-s{slot}{version}";

    private static IEnumerable<int> Range(int first, int last) =>
        Enumerable.Range(first, Math.Max(last - first + 1, 0));

    /// <summary>Puts a level into the folder in which levels are made.</summary>
    internal static bool TrySave(string name, string level)
    {
        try
        {
            if (GameEditor.PathOf(name) is not { } path)
                return false;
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
