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
            .ToList();
        if (levels.Count == 0)
            throw Arguments.Refuse($"There is no level in {folder}");

        // Only levels of the road have a number for a name.
        var ofRoad = levels.FindAll(level => int.TryParse(level.Name, out _));
        foreach (var episode in ofRoad.GroupBy(EpisodeOf))
            Save(Episodes.NameOf(episode.Key), episode.OrderBy(level => Episodes.ToNumber(level.Name)));
        foreach (var group in levels.Except(ofRoad).GroupBy(GroupOf))
            Save($"events-{group.Key}", group.OrderBy(level => level.Name, StringComparer.Ordinal));

        void Save(string name, IEnumerable<SheetEntry> entries) =>
            Sheet.Save([.. entries], drawings, Path.Combine(folder, name + ".jpg"));
    }

    private static int EpisodeOf(SheetEntry level) => Episodes.EpisodeOf(Episodes.ToNumber(level.Name));

    /// <summary>
    /// Levels of tournaments have their tier at the end: "s1" for "3_10-p2-s1-upper". Feasts have a "1".
    /// </summary>
    private static string GroupOf(SheetEntry level) =>
        level.Name.Replace(PlannedLevel.UpperEnding, "").Split('-', '_')[^1];
}
