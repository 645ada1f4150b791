using static Pelloria.Game.LevelFormFiles;

namespace Pelloria.Game;

/// <summary>
/// Chooses the document for a form of a level, such as the easier one for players who have lost often. Where there is
/// none, or it has turned out to be faulty, the next best form is taken. <see cref="LevelFormFiles"/> loads them.
/// </summary>
internal static class LevelForms
{
    /// <summary>
    /// Levels that could not be played, and came with the game or with an episode that was added later. They are tried
    /// again when the game has been started anew, as an update may have mended them.
    /// </summary>
    private static readonly HashSet<(string Name, string Form)> FaultyForms = [];

    /// <summary>The document for a form of the current level, or else the next best one that can be read.</summary>
    internal static LevelSource Find(LevelType form)
    {
        // A special form that was downloaded comes first, also for players who have not lost yet. A faulty one counts
        // as missing here.
        if (LoadDownload(SpecialEnding) is { } special)
            return special;

        LevelSource? faulty = null;
        foreach (var ending in EndingsToTry(form))
        {
            var source = Load(ending);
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
    internal static void MarkFaulty(LevelSource source)
    {
        if (source.Download is { } download)
            DownloadHistory.MarkFaulty(download);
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
}
