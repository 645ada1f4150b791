using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses which document describes the level. A level has several forms, and each may have been downloaded, belong to an
/// episode added later, or come with the game; the first that can be read is played.
/// </summary>
public partial class LevelReader
{
    private const string SpecialEnding = "_SPL";
    private const string EasyEnding = "_SP";
    private const string AlternateEnding = "_1";
    private const string UpperEnding = "-upper";
    private const int LastEventPart = 2;

    /// <summary>What each form is called in the player's records.</summary>
    private static readonly Dictionary<string, LevelType> Endings = new()
    {
        [SpecialEnding] = LevelType.Special,
        [EasyEnding] = LevelType.SuperEasy,
        [AlternateEnding] = LevelType.Alternate,
        ["_MP"] = LevelType.MediumPlus,
    };

    /// <summary>A document to play instead of the chosen one: for looking at a level that is no part of the game yet.</summary>
    public static (string Name, string Text)? GivenDocument { get; set; }

    /// <summary>A given document that does not belong to the level's number: the lesson of that level is not for its board.</summary>
    public static bool IsForeignLevel => (GivenDocument is { } given && given.Name != LevelName) || (GameEditor.IsMakingLevels && !GameEditor.EditsGameLevels);

    private static string LevelName => string.Create(CultureInfo.InvariantCulture, $"Level-{UserProfile.CurrentLevel}");

    /// <summary>What the level is read from; none before that.</summary>
    private LevelSource? source;

    private void OpenDocument()
    {
        var found = LoadDocument();
        if (found is not { Root: not null }) throw new LevelException(GameEditor.IsMakingLevels ? $"Level-{EditedLevel.FullName}" : LevelName, "there is no document that can be read");
        Board.Document = document = new LevelDocument(found);
    }

    /// <summary>The document of the current level. The screen keeps its name and form for the player's records.</summary>
    public XDocument? LoadDocument()
    {
        source = ChooseSource();
        Screen.NoteSource(source);
        return source.Document;
    }

    /// <summary>Has no side effects: the window before a level calls it, too.</summary>
    public static LevelSource ChooseSource()
    {
        if (GivenDocument is { } given) return new LevelSource(DocumentStorage.Parse(given.Text), given.Name);
        if (GameEditor.IsMakingLevels) return new LevelSource(ReadEditedLevel(), LevelName);
        if (LevelScreen.IsThemeLevel)
            return new LevelSource(MapContentLoader.Instance.LoadThemeLevel(LevelName + "_THM_1"), LevelName + "_THM");
        var theme = UserProfile.PlayedEventName;
        if (theme.Length > 0) return new LevelSource(EventLevel(theme), LevelName);
        var record = UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, theme);
        var isSpecial = record is not null && record.LevelRetry >= GetRetriesNeeded(UserProfile.CurrentLevel, LevelType.Special);
        return FindSource(isSpecial ? LevelType.Special : LevelType.Regular);
    }

    public static LevelSource FindSource(LevelType levelType)
    {
        // A downloaded special form goes before everything else, however often the player has tried.
        if (ReadDownload(LevelName + SpecialEnding) is { } special)
            return new LevelSource(special, LevelName, "Server_Special", LevelName + SpecialEnding);

        string[] forms = levelType switch
        {
            LevelType.Special => [SpecialEnding, EasyEnding, AlternateEnding, ""],
            LevelType.SuperEasy => [EasyEnding, AlternateEnding, ""],
            LevelType.Alternate or LevelType.MediumPlus => [AlternateEnding, ""],
            // One damaged file must not end the road.
            _ => ["", SpecialEnding],
        };
        var found = forms.Where(form => form != AlternateEnding || !Constants.UsesNewLevelConditions)
            .Select(LoadForm).Where(source => source.Document is not null);
        return found.FirstOrDefault(source => !Faulty.Contains((source.Name, source.Form))) ?? found.FirstOrDefault() ?? new LevelSource(null, LevelName);
    }

    /// <param name="ending">The ending of the form's name.</param>
    public static LevelSource LoadForm(string ending)
    {
        var name = LevelName + ending;
        var form = Endings.GetValueOrDefault(ending, LevelType.Regular);
        if (ReadDownload(name) is { } downloaded) return new LevelSource(downloaded, LevelName, "Server_" + form, name);
        if (IsOfAddedEpisode && UserProfile.ReadStoredLevel(name, true) is { } added) return new LevelSource(added, LevelName, "Runtime_Episode_" + form);
        return new LevelSource(MapContentLoader.Instance.LoadNormalLevel(name), Endings.ContainsKey(ending) ? name : LevelName, form.ToString());
    }

    /// <summary>Once an episode comes with the game, its levels there are the newer ones: they may have been mended since it was fetched.</summary>
    private static bool IsOfAddedEpisode => UserProfile.Instance.GetEpisodeNumber(UserProfile.CurrentLevel, "") > UserProfile.Instance.BuiltInEpisodeCount;

    // ---- Levels that are not played ----

    /// <summary>Names and forms of levels that came with the game and could not be played. The next start tries them again: the game may have been mended.</summary>
    private static readonly HashSet<(string Name, string Form)> Faulty = [];

    /// <summary>The version of downloads that have none noted.</summary>
    private const int FirstNoted = 12;

    /// <summary>
    /// A level that turned out to be faulty is passed over from now on, so that the player can go on with another form of it, a downloaded
    /// one with that which came with the game. Deleted, it would only be fetched again.
    /// </summary>
    public void PassOver()
    {
        if (source?.Download is { } name) Settings.SetInt(FaultKey(StoredName(name)), 1);
        // Levels of events have the same numbers as those of the road.
        else if (source is not null && UserProfile.PlayedEventName.Length == 0) Faulty.Add((source.Name, source.Form));
    }

    /// <summary>Another file has taken its place.</summary>
    /// <param name="version">The last <see cref="Constants.LastLevelFileVersion"/> whose own levels are older than this file.</param>
    public static void TryDownloadAgain(string storedName, int version)
    {
        Settings.Delete(FaultKey(storedName));
        Settings.SetInt(VersionKey(storedName), version);
    }

    private static string StoredName(string name) => DataEncryptor.GetStoredName(name + ".xml");

    private static string FaultKey(string storedName) => "FaultyLevel_" + storedName;

    /// <summary>Begins like <see cref="FaultKey"/>: downloads stay with the device, and so must all that is noted about them.</summary>
    private static string VersionKey(string storedName) => FaultKey("Version_" + storedName);

    private static XDocument? ReadDownload(string name) =>
        Settings.Has(FaultKey(StoredName(name))) || IsOutdated(name) ? null : UserProfile.ReadStoredLevel(name, false);

    /// <summary>The game has been updated since, and with it its own levels.</summary>
    internal static bool IsOutdated(string name) => Settings.GetInt(VersionKey(StoredName(name)), FirstNoted) < Constants.LastLevelFileVersion;

    /// <summary>Lost tries after which the level gets that form; -1 for forms that do not depend on it.</summary>
    public static int GetRetriesNeeded(int levelNumber, LevelType levelType)
    {
        if (levelType != LevelType.Special) return -1;
        var remote = FirebaseController.Instance.Config;
        return remote.spl_level_retries.Split(';').Select(ReadRetries).OfType<SpecialFormRetries>()
            .FirstOrDefault(range => levelNumber >= range.Min && levelNumber <= range.Max)?.Retries ?? remote.spl_default_retries;
    }

    /// <summary>"1-30=3"; none for anything else.</summary>
    private static SpecialFormRetries? ReadRetries(string text)
    {
        var parts = text.Split('-', '=');
        return parts.Length == 3 && int.TryParse(parts[0], CultureInfo.InvariantCulture, out var min)
            && int.TryParse(parts[1], CultureInfo.InvariantCulture, out var max)
            && int.TryParse(parts[2], CultureInfo.InvariantCulture, out var retries)
            ? new SpecialFormRetries(min, max, retries)
            : null;
    }

    private static XDocument? EventLevel(string theme)
    {
        var tournaments = TournamentManager.Instance;
        var events = LevelTournamentManager.Instance;
        var number = tournaments.LevelOrder.GetValueOrDefault(UserProfile.CurrentLevel, UserProfile.CurrentLevel);
        var set = Math.Min(events.CurrentSet, LastEventPart);
        var size = theme[(theme.IndexOf('_') + 1)..];
        var name = string.Create(CultureInfo.InvariantCulture, $"Level-{number}_{size}-p{set}-s{events.CurrentTier}");
        var (wanted, other) = tournaments.IsRepeat ? (name + UpperEnding, name) : (name, name + UpperEnding);
        return MapContentLoader.Instance.LoadEventLevel(wanted) ?? MapContentLoader.Instance.LoadEventLevel(other);
    }

    /// <summary>The level editor plays the file that it has just written.</summary>
    private static XDocument? ReadEditedLevel()
    {
        if (EditedLevel.Name.Length == 0) return null;
        return GameEditor.PathOf(EditedLevel.FullName) is { } path && File.Exists(path) ? DocumentStorage.LoadAsync(path).GetAwaiter().GetResult() : null;
    }
}

/// <summary>The document of a level, if there is one, its name, and what the player's records call its form.</summary>
/// <param name="Download">Its file, if it came from the server after the game.</param>
public sealed record LevelSource(XDocument? Document, string Name, string Form = nameof(LevelType.Regular), string? Download = null);
