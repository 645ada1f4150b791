namespace Pelloria.Game;

/// <summary>
/// Says into which folder a level belongs, where levels are kept in folders of twenty. Only editions that sort their
/// levels in this way use it; here all lie in one folder.
/// </summary>
public static class LevelFolders
{
    private const int LevelsInFolder = 20;

    /// <param name="file">Its name, like "Level-45_SPL.xml".</param>
    /// <returns>"3/Level-45_SPL.xml"; null for forms other than "_SPL" and the usual one.</returns>
    public static string? PlaceOf(string file)
    {
        var name = file.Split('.')[0];
        if (name.Split('-') is not [_, var level, ..])
            return null;
        if (level.Contains("_SPL", StringComparison.Ordinal))
            level = level.Split('_')[0];
        return level.ToIntOrDefault(0) is > 0 and var number
            ? $"{(number + LevelsInFolder - 1) / LevelsInFolder}/{name}.xml"
            : null;
    }
}
