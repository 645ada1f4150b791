using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Finds the document for a form of a level, such as the easier one for players who have lost often. It may have been
/// downloaded, belong to an episode that was added later, or come with the game.
/// </summary>
internal static class LevelForms
{
    // How the files of each form end. That of the regular form has no ending: "Level-12_SPL.xml", "Level-12.xml".
    private const string RegularEnding = "",
        SpecialEnding = "_SPL",
        SuperEasyEnding = "_SP";

    /// <summary>
    /// Levels that came with the game and could not be played. They are tried again when the game has been started
    /// anew, as an update may have mended them.
    /// </summary>
    private static readonly HashSet<(string Name, string Form)> FaultyForms = [];

    /// <summary>The document for a form of the current level, or else the next best one that can be read.</summary>
    internal static LevelSource Find(LevelType form)
    {
        // A special form that was downloaded comes first, also for players who have not lost yet.
        if (LoadDownload(SpecialEnding) is { } special)
            return special;

        LevelSource? faulty = null;
        foreach (var ending in EndingsToTry(form))
        {
            var source = LoadDownload(ending) ?? LoadFromAddedEpisode(ending) ?? LoadFromGame(ending);
            if (source is null)
                continue;
            if (!FaultyForms.Contains((source.Name, source.Form)))
                return source;
            faulty ??= source;
        }

        // If all of them have turned out to be faulty, the player is told so again.
        return faulty ?? new LevelSource(Document: null, LevelSource.CurrentName);
    }

    /// <summary>
    /// This level turned out to be faulty. The next try gets another form of it, or, in place of a download, the file
    /// that came with the game.
    /// </summary>
    internal static void PassOver(LevelSource source)
    {
        if (source.Download is { } download)
            DownloadNotes.MarkFaulty(download);
        // Levels of events have the same numbers as those of the road.
        else if (UserProfile.PlayedEventName.Length == 0)
            FaultyForms.Add((source.Name, source.Form));
    }

    private static string[] EndingsToTry(LevelType form) =>
        form switch
        {
            LevelType.Special => [SpecialEnding, SuperEasyEnding, RegularEnding],
            LevelType.SuperEasy => [SuperEasyEnding, RegularEnding],
            // Only other editions have files of their own for these.
            LevelType.Alternate or LevelType.MediumPlus => [RegularEnding],
            // If the regular file is damaged, the player can still go on with the special one.
            _ => [RegularEnding, SpecialEnding],
        };

    /// <summary>The form that an ending stands for. The player's records name it.</summary>
    private static LevelType FormOf(string ending) =>
        ending switch
        {
            SpecialEnding => LevelType.Special,
            SuperEasyEnding => LevelType.SuperEasy,
            _ => LevelType.Regular,
        };

    // ---- Where the file of a form may be; each returns null if it isn't there ----

    private static LevelSource? LoadDownload(string ending)
    {
        var level = LevelSource.CurrentName;
        var file = level + ending;
        if (!DownloadNotes.MayBePlayed(file) || DownloadedLevels.Read(file, fromEpisodes: false) is not { } document)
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

    /// <summary>The player's records call the game's own levels by their files, such as "Level-12_SP".</summary>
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
