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
    private const float LookAgain = 2;

    private static Color ColorOfOpenTab => Color.Parse("#8a63e8");

    private static Color ColorOfOtherTabs => Color.Parse("#5a4a7a");

    /// <summary>The game was started with <c>--developer</c>: the map also shows its fields for testers.</summary>
    public static bool IsForDevelopers;

    private readonly List<DeveloperSection> sections = [];
    private readonly List<DeveloperLine> lines = [];
    private DeveloperSection? shown;

    public static void Toggle()
    {
        var open = Stage.Current.FindFirst<DeveloperPanel>();
        if (open != null)
            open.OnClose();
        else
            ServiceWindow.OnPlane(Template).SetActive(true);
    }

    protected override void OnCreate()
    {
        sections.AddRange(
            typeof(DeveloperSection)
                .Assembly.GetTypes()
                .Where(type => type.IsSubclassOf(typeof(DeveloperSection)) && !type.IsAbstract)
                .Select(type => (DeveloperSection)Activator.CreateInstance(type)!)
                .OrderBy(section => section.Place)
        );
        var template = Object.Require("tabs/template");
        foreach (var section in sections)
        {
            section.OnChange(() =>
            {
                if (this != null && section == shown)
                    Fill();
            });
            var tab = template.Copy(template.Parent!);
            tab.Name = section.Title;
            tab.Require("label").Require<TextView>().Text = section.Title;
            tab.SetActive(true);
        }

        Choose(sections[0]);
        CallRepeating(nameof(Look), LookAgain, LookAgain);
    }

    /// <summary>It covers the window, so its buttons may work while those of the game must not.</summary>
    protected override void OnFrame()
    {
        var input = Stage.Current.Service<InputService>();
        if (!input.InterfaceEnabled)
            input.InterfaceEnabled = true;
    }

    protected override void OnDisable() =>
        Stage.Current.Service<InputService>().InterfaceEnabled = InputController.IsGateOpen;

    public void OnTab(Button tab) => Choose(sections.Find(section => section.Title == tab.Object.Name)!);

    public void OnPress(Button button)
    {
        lines[button.Object.Parent!.Name.ToIntOrDefault(0)].Press?.Invoke();
        Look();
    }

    public void OnClose() => Destroy(Object);

    public void Look()
    {
        shown!.Look();
        Fill();
    }

    private void Choose(DeveloperSection section)
    {
        shown = section;
        foreach (var tab in Object.Require("tabs").Children)
            tab.Require<ImageView>().Color = tab.Name == section.Title ? ColorOfOpenTab : ColorOfOtherTabs;
        Look();
    }

    private void Fill()
    {
        lines.Clear();
        lines.AddRange(shown!.IsReady ? shown.Lines() : [new DeveloperLine("Nobody plays yet", "look again")]);

        // Rows that were made for an earlier section are used again. OnPress finds a line by the name of its row.
        var template = Object.Require("view/content/template");
        var rows = template.Parent!.Children.Where(row => row.Name != "template").ToList();
        while (rows.Count < lines.Count)
            rows.Add(template.Copy(template.Parent!));
        foreach (var (i, row) in rows.Index())
        {
            row.Name = i.ToString();
            row.SetActive(i < lines.Count);
            if (i < lines.Count)
                Write(lines[i], row);
        }
    }

    private static void Write(DeveloperLine line, SceneObject row)
    {
        row.Require("label").Require<TextView>().Text = line.Text;
        row.Require("press").SetActive(line.Button.Length > 0);
        row.Require("press/label").Require<TextView>().Text = line.Button;
    }
}
