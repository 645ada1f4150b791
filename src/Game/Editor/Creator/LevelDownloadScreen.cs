using System.Globalization;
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
        EventFields!.SetActive(Folder == EventLevels);
        LevelFields!.SetActive(Folder != EventLevels);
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
        if (TakeNumbers())
            StartRoutine(nameof(ReplaceAllLevelsFromRemote));
    }

    public void OnStopButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button))
            StopRoutine(nameof(ReplaceAllLevelsFromRemote));
    }

    /// <summary>Takes what was typed; an emptied field keeps its last value.</summary>
    /// <returns>Whether all of it are numbers.</returns>
    private bool TakeNumbers()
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
        var separator = "";
        foreach (var name in Folder == EventLevels ? EventNames() : LevelNames())
        {
            var file = $"{TestServer.Escape(Folder)}/Level-{TestServer.Escape(name)}.xml";
            var answer = TestServer.Get(LevelLocation + file);
            yield return Wait.Until(answer);
            var isSaved = answer.Result is { } level && GameEditor.TryWrite(name, level);
            MessageText.Text = (isSaved ? "REPLACING : " : "ERROR : ") + name;
            if (!isSaved)
                continue;
            ReplacedLevelsText.Text += separator + name;
            separator = ",";
        }

        MessageText.Text = "REPLACE DONE";
    }

    /// <summary>Levels in all forms: "12", "12_MP" ...</summary>
    private IEnumerable<string> LevelNames() =>
        Range(Input.FirstLevel, Input.LastLevel).SelectMany(level => FormEndings.Select(ending => level + ending));

    /// <summary>Levels of events: "7_10-p2-s5" is level 7 of 10, for set 2 and tier 5.</summary>
    private IEnumerable<string> EventNames()
    {
        var size = numbers[Input.EventSize];
        return from level in Enumerable.Range(1, Math.Max(size, 0))
               from set in Range(Input.FirstSet, Input.LastSet)
               from tier in Range(Input.FirstTier, Input.LastTier)
               from version in (string[])["", "-upper"]
               select $"{level}_{size}-p{set}-s{tier}{version}";
    }

    private IEnumerable<int> Range(Input first, Input last) =>
        Enumerable.Range(numbers[first], Math.Max(numbers[last] - numbers[first] + 1, 0));
}
