using Pelloria.Engine;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Where the workshop's files and the levels of the game lie.</summary>
public static class WorkshopFiles
{
    private static string Project => Path.Combine(ContentFolder.Root, "..");

    private static string Home => Path.Combine(Project, "tools", "LevelWorkshop");

    public static string Plan => Path.Combine(Home, "plan.txt");

    public static string EventPlan => Path.Combine(Home, "events.txt");

    /// <summary>Of the levels of the road, see <see cref="ResultTable"/>.</summary>
    public static string Results => Path.Combine(Home, "results.csv");

    /// <summary>Of the levels of tournaments and feasts.</summary>
    public static string EventResults => Path.Combine(Home, "events.csv");

    /// <summary>The folder with the lists of the game.</summary>
    public static string Data => ContentFolder.At("data");

    /// <summary>The folder with the sheets of all levels.</summary>
    public static string Sheets => Path.Combine(Project, "docs", "levels");

    /// <summary>The file of a level of the road, or of its easier form: "12", "12_SPL".</summary>
    public static string LevelOf(string name) => ContentFolder.At($"levels/Level-{name}.xml");

    internal static string LevelOf(PlannedLevel level) =>
        Path.Combine(ContentFolder.At("levels"), level.Folder, $"Level-{level.Name}.xml");

    /// <summary>
    /// The file of a board that was dealt out without plays. It lies there until it is played, or somebody deletes it.
    /// </summary>
    internal static string DraftOf(PlannedLevel level)
    {
        var drafts = Directory.CreateDirectory(Path.Combine(Project, "out", "drafts"));
        return Path.Combine(drafts.FullName, $"Level-{level.Name}.xml");
    }
}
