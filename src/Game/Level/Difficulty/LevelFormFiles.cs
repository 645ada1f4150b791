namespace Pelloria.Game;

/// <summary>
/// Loads the file of one form of the current level. It may have been downloaded, belong to an episode that was added
/// later, or come with the game. The player's records note which of these was played.
/// </summary>
internal static class LevelFormFiles
{
    /// <summary>
    /// How the files of each form end, before ".xml": "Level-12_SPL", "Level-12_SP", and just "Level-12" for the
    /// regular form.
    /// </summary>
    internal const string SpecialEnding = "_SPL",
        SuperEasyEnding = "_SP",
        RegularEnding = "";

    /// <summary>The newest file of a form; null if the level has no such form.</summary>
    internal static LevelSource? Load(string ending) =>
        LoadDownload(ending) ?? LoadFromAddedEpisode(ending) ?? LoadFromGame(ending);

    /// <summary>The form that an ending stands for. The player's records keep its name for good.</summary>
    private static LevelType FormOf(string ending) =>
        ending switch
        {
            SpecialEnding => LevelType.Special,
            SuperEasyEnding => LevelType.SuperEasy,
            _ => LevelType.Regular,
        };

    // ---- Where the file of a form may be; each returns null if it isn't there ----

    internal static LevelSource? LoadDownload(string ending)
    {
        var level = LevelSource.CurrentName;
        var file = level + ending;
        if (!DownloadHistory.MayBePlayed(file) || DownloadedLevels.Read(file, fromEpisodes: false) is not { } document)
            return null;
        return new LevelSource(document, level, Form: $"Server_{FormOf(ending)}", Download: file);
    }

    private static LevelSource? LoadFromAddedEpisode(string ending)
    {
        var level = LevelSource.CurrentName;
        if (!IsOfAddedEpisode || DownloadedLevels.Read(level + ending, fromEpisodes: true) is not { } document)
            return null;
        return new LevelSource(document, level, Form: $"Runtime_Episode_{FormOf(ending)}");
    }

    /// <summary>Messages call the game's own levels by their files, such as "Level-12_SPL".</summary>
    private static LevelSource? LoadFromGame(string ending)
    {
        var file = LevelSource.CurrentName + ending;
        return MapContentLoader.Instance.LoadNormalLevel(file) is { } document
            ? new LevelSource(document, Name: file, Form: $"{FormOf(ending)}")
            : null;
    }

    /// <summary>
    /// The level belongs to an episode that doesn't come with the game. Once an update brings the episode, its levels
    /// there are newer than those that were fetched before.
    /// </summary>
    private static bool IsOfAddedEpisode =>
        UserProfile.Instance.Episodes.NumberOf(UserProfile.CurrentLevel, "")
        > UserProfile.Instance.Episodes.BuiltInCount;
}
