namespace Pelloria.Game;

/// <summary>
/// Sorts level files into folders of twenty: "Level-45.xml" belongs into folder 3. This is for makers of levels whose
/// tools keep them in that way; the game's own levels are not sorted.
/// </summary>
public static class LevelFolders
{
    private const int LevelsInFolder = 20;

    /// <param name="file">Its name, like "Level-45_SPL.xml".</param>
    /// <returns>"3/Level-45_SPL.xml"; null for forms other than "_SPL" and the usual one.</returns>
    public static string? PathOf(string file)
    {
        var name = file.Split('.')[0];
        if (name.Split('-') is not [_, var level, ..])
            return null;
        if (level.Contains("_SPL", StringComparison.Ordinal))
            level = level.Split('_')[0];

        // With any other ending this is no number.
        var number = level.ToIntOrDefault(0);
        if (number <= 0)
            return null;
        // Levels 1 to 20 lie in folder 1, 21 to 40 in folder 2.
        var folder = (number - 1) / LevelsInFolder + 1;
        return $"{folder}/{name}.xml";
    }
}
