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

    private DownloadFields? fields;

    public TextView? MessageText { get; set; }

    public TextView? ReplacedLevelsText { get; set; }

    /// <summary>See <see cref="DownloadFields"/>.</summary>
    public List<InputField> Inputs { get; set; } = [];

    public SceneObject? LevelFields { get; set; }

    public SceneObject? EventFields { get; set; }

    public DropDown? FolderDropDown { get; set; }

    private DownloadFields Fields => fields ??= new DownloadFields(Inputs);

    private string Folder => FolderDropDown!.Options[FolderDropDown.Value];

    protected override void OnEnable()
    {
        FolderDropDown!.Value = chosenFolder;
        OnDropDownValueChanged(chosenFolder);
        Fields.Show();
    }

    public void OnDropDownValueChanged(int index)
    {
        chosenFolder = index;
        EventFields!.SetActive(Folder == EventFolder);
        LevelFields!.SetActive(Folder != EventFolder);
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.RequestCloseTop();

    // ---- The download ----

    public void OnReplaceButtonPressed(Button button)
    {
        if (!ButtonTaps.TryTap(button))
            return;
        if (!TestServer.HasAddress)
        {
            MessageText!.Text = TestServer.NoAddressMessage;
            return;
        }

        if (!Fields.TryRead(out var wrongText))
        {
            MessageText!.Text = $"ERROR : \"{wrongText}\" is no number";
            return;
        }

        // A download that is under way goes on beside it.
        StartRoutine(nameof(DownloadLevels));
    }

    public void OnStopButtonPressed(Button button)
    {
        if (ButtonTaps.TryTap(button))
            StopRoutine(nameof(DownloadLevels));
    }

    /// <summary>
    /// Replaces one file after the other. If the server doesn't have a level, the file that is there stays.
    /// </summary>
    private IEnumerator<Wait> DownloadLevels()
    {
        ReplacedLevelsText!.Text = "Replaced : ";
        MessageText!.Text = "REPLACING...";
        yield return Wait.Frame;
        // Held here, for another folder may be chosen during the download.
        var folder = LevelLocation + TestServer.Escape(Folder);
        var names = Folder == EventFolder ? Fields.EventLevels : Fields.CommonLevels;
        var separator = "";
        foreach (var name in names)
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
}
