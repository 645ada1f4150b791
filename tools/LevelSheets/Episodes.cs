using System.Globalization;
using System.Text;
using System.Xml.Linq;
using Pelloria.Game;
using Pelloria.Tools.LevelWorkshop;

namespace Pelloria.Tools.LevelSheets;

/// <summary>
/// Draws a sheet for each episode of the road, and writes a page with what the plays of the level workshop showed.
/// </summary>
internal sealed class Episodes(Drawings drawings)
{
    private readonly Dictionary<string, ResultRow> results = new ResultTable(WorkshopFiles.Results).Rows.ToDictionary(
        row => row.Level
    );

    internal static int EpisodeOf(int level) => (level - 1) / UserProfile.LevelsPerEpisode + 1;

    /// <summary>How many the road has.</summary>
    internal int Count => EpisodeOf(results.Keys.Max(ToNumber));

    /// <returns>The file name of a sheet, without its ending.</returns>
    internal static string NameOf(int episode) => string.Create(CultureInfo.InvariantCulture, $"episode-{episode:00}");

    internal static int ToNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <param name="episode">From 1 on.</param>
    internal void Save(int episode)
    {
        var folder = Directory.CreateDirectory(WorkshopFiles.Sheets).FullName;
        var file = Path.Combine(folder, NameOf(episode));
        List<SheetEntry> levels =
        [
            .. Enumerable
                .Range((episode - 1) * UserProfile.LevelsPerEpisode + 1, UserProfile.LevelsPerEpisode)
                .Select(level => level.ToString(CultureInfo.InvariantCulture))
                .Select(level => new SheetEntry(level, WorkshopFiles.LevelOf(level)))
                .Where(level => File.Exists(level.File)),
        ];
        Sheet.Save(levels, drawings, file + ".jpg");
        File.WriteAllText(file + ".md", WritePage(episode, levels));
    }

    private string WritePage(int episode, List<SheetEntry> levels)
    {
        var page = new StringBuilder()
            .Append(CultureInfo.InvariantCulture, $"# Episode {episode}\n\n")
            .Append($"![]({NameOf(episode)}.jpg)\n\n")
            .Append("| Level | Moves | Simple player wins | Good one | Stars at | About |\n")
            .Append("|---|---|---|---|---|---|\n");
        foreach (var level in levels)
            if (results.TryGetValue(level.Name, out var row))
                page.Append(WriteRow(row, XElement.Load(level.File)));
        return page.ToString();
    }

    private static string WriteRow(ResultRow row, XElement level)
    {
        var limit = (level.Element("NoOfMoves") ?? level.Element("TotalTime"))?.Value;
        var stars = level.Element("Star")?.Value.Replace(",", ", ");
        return string.Create(
            CultureInfo.InvariantCulture,
            $"| {row.Level} | {limit} | {row.SimpleWins} % | {row.GoodWins} % | {stars} | {row.Things} |\n"
        );
    }
}
