using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window that brings levels from the test server into the folder in which levels are made, over those that are
/// there.
/// </summary>
public sealed class LevelDownloadScreen : Component
{
    /// <summary>Where the folders lie on the server, of which one can be chosen.</summary>
    private const string LevelLocation = "/Test-Levels/Pelloria3/";

    /// <summary>The folder with the levels of events. All others have common levels.</summary>
    private const string EventFolder = "events";

    /// <summary>The folder that was chosen last, by its place in the list.</summary>
    private static int chosenFolder;

    /// <summary>The fields, in the order of <see cref="Inputs"/>. Those for levels and for events take turns.</summary>
    private enum Input
    {
        FirstLevel,
        LastLevel,
        FirstSet,
        LastSet,
        FirstTier,
        LastTier,

        /// <summary>How many levels the event has: five or ten.</summary>
        EventSize,
    }

    /// <summary>The number in each field.</summary>
    private readonly Dictionary<Input, int> numbers = new()
    {
        [Input.FirstLevel] = 1,
        [Input.LastLevel] = 5000,
        [Input.FirstSet] = 1,
        [Input.LastSet] = 1,
        [Input.FirstTier] = 1,
        [Input.LastTier] = 1,
        [Input.EventSize] = 5,
    };

    public TextView? MessageText { get; set; }

    public TextView? ReplacedLevelsText { get; set; }

    public Toggle? SelectLevelToggle { get; set; }

    public List<InputField> Inputs { get; set; } = [];

    public SceneObject? LevelFields { get; set; }

    public SceneObject? EventFields { get; set; }

    public DropDown? FolderDropDown { get; set; }

    private string Folder => FolderDropDown!.Options[FolderDropDown.Value];

    protected override void OnEnable()
    {
        FolderDropDown!.Value = chosenFolder;
        OnDropDownValueChanged(chosenFolder);
        SelectLevelToggle!.IsOn = CreatorTab.CanSelectLevel;
        CreatorTab.AllowSelection();
        foreach (var (input, number) in numbers)
            Inputs[(int)input].Text = number.ToString(CultureInfo.InvariantCulture);
    }

    public void OnDropDownValueChanged(int index)
    {
        chosenFolder = index;
        EventFields!.SetActive(Folder == EventFolder);
        LevelFields!.SetActive(Folder != EventFolder);
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.GoBack();

    public void OnToggleValueChanged(bool isOn) => CreatorTab.CanSelectLevel = isOn;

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
        if (TryReadFields())
            StartRoutine(nameof(ReplaceAllLevelsFromRemote));
    }

    public void OnStopButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button))
            StopRoutine(nameof(ReplaceAllLevelsFromRemote));
    }

    /// <summary>Reads what was typed into the fields; an emptied one keeps its last number.</summary>
    /// <returns>False if one of them has something else than a number.</returns>
    private bool TryReadFields()
    {
        foreach (var input in Enum.GetValues<Input>())
        {
            var text = Inputs[(int)input].Text.Trim();
            if (text.Length == 0)
                continue;
            if (!int.TryParse(text, out var number))
            {
                MessageText!.Text = $"ERROR : \"{text}\" is no number";
                return false;
            }

            numbers[input] = number;
        }

        return true;
    }

    /// <summary>One file after the other. What cannot be had leaves the file that is there.</summary>
    private IEnumerator<Wait> ReplaceAllLevelsFromRemote()
    {
        (ReplacedLevelsText!.Text, MessageText!.Text) = ("Replaced : ", "REPLACING...");
        yield return Wait.Frame;
        // Another folder may be chosen during the run.
        var folder = LevelLocation + TestServer.Escape(Folder);
        var separator = "";
        foreach (var name in NamesToDownload())
        {
            var answer = TestServer.Get($"{folder}/Level-{TestServer.Escape(name)}.xml");
            yield return Wait.Until(answer);
            var isSaved = answer.Result is { } level && LevelFiles.TryWrite(name, level);
            MessageText.Text = (isSaved ? "REPLACING : " : "ERROR : ") + name;
            if (!isSaved)
                continue;
            ReplacedLevelsText.Text += separator + name;
            separator = ",";
        }

        MessageText.Text = "REPLACE DONE";
    }

    private IEnumerable<string> NamesToDownload() =>
        Folder == EventFolder
            ? LevelNames.OfEvent(
                numbers[Input.EventSize],
                sets: Range(Input.FirstSet, Input.LastSet),
                tiers: Range(Input.FirstTier, Input.LastTier)
            )
            : LevelNames.InAllForms(Range(Input.FirstLevel, Input.LastLevel));

    /// <summary>All numbers from the one in the first field to that in the last; none if the last is smaller.</summary>
    private IEnumerable<int> Range(Input first, Input last) =>
        Enumerable.Range(numbers[first], Math.Max(numbers[last] - numbers[first] + 1, 0));
}
