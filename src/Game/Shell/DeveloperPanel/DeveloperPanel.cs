using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window for those who make the game: shows and changes what the cloud, the store and the player's account say.
/// Opened by the start option <c>--developer</c>, and from then on by F9. The game goes on below it.
/// </summary>
public sealed class DeveloperPanel : Component
{
    private const string Template = "Developer";

    /// <summary>Seconds after which the open section asks for its news again.</summary>
    private const float NewsInterval = 2;

    /// <summary>The game was started with <c>--developer</c>: the map also shows its fields for testers.</summary>
    public static bool IsForDevelopers;

    private readonly List<DeveloperTab> tabs = [];
    private readonly List<DeveloperRow> rows = [];
    private DeveloperSection? openSection;

    public static void Toggle()
    {
        var panel = Stage.Current.FindFirst<DeveloperPanel>();
        if (panel != null)
            panel.OnClose();
        else
            ServicePlane.Spawn(Template).SetActive(true);
    }

    protected override void OnCreate()
    {
        foreach (var section in MakeSections())
            AddTab(section);
        Open(tabs[0].Section);
        CallRepeating(nameof(AskForNews), NewsInterval, NewsInterval);
    }

    /// <summary>Makes one of each kind that the game has.</summary>
    private static IEnumerable<DeveloperSection> MakeSections() =>
        typeof(DeveloperSection)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(DeveloperSection)) && !type.IsAbstract)
            .Select(type => (DeveloperSection)Activator.CreateInstance(type)!)
            .OrderBy(section => section.SortOrder);

    private void AddTab(DeveloperSection section)
    {
        var template = Object.Require("tabs/template");
        var tab = new DeveloperTab(section, template.Copy(template.Parent!));
        tab.Show();
        tabs.Add(tab);
        section.Changed = () =>
        {
            // The answer of the cloud may come when the panel has closed.
            var isClosed = this == null;
            if (!isClosed && section == openSection)
                ShowLines();
        };
    }

    // ---- Called by the template ----

    public void OnTab(Button button) => Open(tabs.First(tab => tab.IsButton(button)).Section);

    public void OnPress(Button button)
    {
        rows.First(row => row.Has(button)).Press();
        AskForNews();
    }

    public void OnClose() => Destroy(Object);

    // ---- The open section ----

    private void Open(DeveloperSection section)
    {
        openSection = section;
        foreach (var tab in tabs)
            tab.Mark(isOpen: tab.Section == section);
        AskForNews();
    }

    public void AskForNews()
    {
        openSection!.Refresh();
        ShowLines();
    }

    private void ShowLines()
    {
        DeveloperLine[] lines = openSection!.IsReady
            ? [.. openSection.Lines()]
            : [new DeveloperLine("Nobody plays yet", "look again")];
        var template = Object.Require("view/content/template");
        while (rows.Count < lines.Length)
            rows.Add(new DeveloperRow(template.Copy(template.Parent!)));

        foreach (var (i, row) in rows.Index())
        {
            if (i < lines.Length)
                row.Show(lines[i]);
            else
                row.Hide();
        }
    }

    // ---- Input ----

    /// <summary>The panel covers the window, so its buttons may work while those of the game must not.</summary>
    protected override void OnFrame()
    {
        var input = Stage.Current.Service<InputService>();
        if (!input.InterfaceEnabled)
            input.InterfaceEnabled = true;
    }

    protected override void OnDisable() =>
        Stage.Current.Service<InputService>().InterfaceEnabled = InputController.IsGateOpen;
}
