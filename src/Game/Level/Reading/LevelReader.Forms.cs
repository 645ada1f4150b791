using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds the document for a form of a level, such as the easier one for players who have lost often. It may have been
/// downloaded, belong to an episode that was added later, or come with the game.
/// </summary>
public partial class LevelReader
{
    // How the files of each form end. That of the regular form has no ending: "Level-12_SPL.xml", "Level-12.xml".
    private const string SpecialEnding = "_SPL";
    private const string EasyEnding = "_SP";
    private const string AlternateEnding = "_1";

    /// <summary>The form that each ending stands for. The player's records name it.</summary>
    private static readonly Dictionary<string, LevelType> Endings = new()
    {
        [SpecialEnding] = LevelType.Special,
        [EasyEnding] = LevelType.SuperEasy,
        [AlternateEnding] = LevelType.Alternate,
        ["_MP"] = LevelType.MediumPlus,
    };

    /// <summary>The document for a form of the current level, or else the next best one that can be read.</summary>
    public static LevelSource FindSource(LevelType levelType)
    {
        // A special form that was downloaded comes first, also for players who have not lost yet.
        if (ReadDownload(LevelName + SpecialEnding) is { } special)
            return new LevelSource(special, LevelName, "Server_Special", LevelName + SpecialEnding);

        string[] endings = levelType switch
        {
            LevelType.Special => [SpecialEnding, EasyEnding, AlternateEnding, ""],
            LevelType.SuperEasy => [EasyEnding, AlternateEnding, ""],
            LevelType.Alternate or LevelType.MediumPlus => [AlternateEnding, ""],
            // If the regular file is damaged, the player can still go on with the special one.
            _ => ["", SpecialEnding],
        };
        var readable = endings
            .Where(ending => ending != AlternateEnding || !Constants.UsesNewLevelConditions)
            .Select(LoadForm)
            .Where(source => source.Document is not null);
        // If all of them have turned out to be faulty, the player is told so again.
        return readable.FirstOrDefault(source => !FaultyForms.Contains((source.Name, source.Form)))
            ?? readable.FirstOrDefault()
            ?? new LevelSource(null, LevelName);
    }

    /// <summary>The document of one form: a downloaded one, that of an added episode, or that of the game.</summary>
    /// <param name="ending">How the files of this form end.</param>
    public static LevelSource LoadForm(string ending)
    {
        var name = LevelName + ending;
        var form = Endings.GetValueOrDefault(ending, LevelType.Regular);
        if (ReadDownload(name) is { } downloaded)
            return new LevelSource(downloaded, LevelName, "Server_" + form, name);
        if (IsOfAddedEpisode && StoredLevels.Read(name, fromEpisodes: true) is { } added)
            return new LevelSource(added, LevelName, "Runtime_Episode_" + form);
        return new LevelSource(
            MapContentLoader.Instance.LoadNormalLevel(name),
            Endings.ContainsKey(ending) ? name : LevelName,
            form.ToString()
        );
    }

    /// <summary>
    /// The level belongs to an episode that doesn't come with the game. Once an update brings the episode, its levels
    /// there are newer than those that were fetched before.
    /// </summary>
    private static bool IsOfAddedEpisode =>
        UserProfile.Instance.Episodes.NumberOf(UserProfile.CurrentLevel, "")
        > UserProfile.Instance.Episodes.BuiltInCount;
}
