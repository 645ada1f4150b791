using Pelloria.Tools.LevelWorkshop;

namespace Pelloria.Tools.LevelSheets;

/// <summary>
/// Draws the levels of any folder, such as boards that the workshop has dealt out. The sheets lie beside them.
/// </summary>
internal static class FolderSheets
{
    internal static void Save(string folder, Drawings drawings)
    {
        var levels = Directory
            .GetFiles(folder, "Level-*.xml")
            .Select(file => new SheetEntry(Path.GetFileNameWithoutExtension(file)["Level-".Length..], file))
            .ToLookup(level => int.TryParse(level.Name, out _));
        if (levels.Count == 0)
            throw Arguments.Refuse($"There is no level in {folder}");

        // Levels of the road have a number for a name.
        foreach (
            var episode in levels[true]
                .OrderBy(level => Episodes.ToNumber(level.Name))
                .GroupBy(level => Episodes.EpisodeOf(Episodes.ToNumber(level.Name)))
        )
            Sheet.Save([.. episode], drawings, Path.Combine(folder, Episodes.NameOf(episode.Key) + ".jpg"));
        foreach (var group in levels[false].GroupBy(GroupOf))
            Sheet.Save(
                [.. group.OrderBy(level => level.Name, StringComparer.Ordinal)],
                drawings,
                Path.Combine(folder, $"events-{group.Key}.jpg")
            );
    }

    /// <summary>
    /// Levels of tournaments have their tier at the end: "s1" for "3_10-p2-s1-upper". Feasts have a "1".
    /// </summary>
    private static string GroupOf(SheetEntry level) =>
        level.Name.Replace(PlannedLevel.UpperEnding, "").Split('-', '_')[^1];
}
