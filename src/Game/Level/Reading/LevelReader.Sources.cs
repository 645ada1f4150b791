using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the document from which the level is read. A level can have several forms, such as an easier one for players
/// who have lost often. The document of a form may have been downloaded, belong to an episode that was added later, or
/// come with the game.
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

    /// <summary>
    /// Name and text of a document that is played whatever level is chosen. <see cref="LevelScene"/> and tests set it.
    /// While a player plays, there is none.
    /// </summary>
    public static (string Name, string Text)? GivenDocument { get; set; }

    /// <summary>The board is not that of the level's number, so the lesson of that level doesn't fit.</summary>
    public static bool IsForeignLevel =>
        (GivenDocument is { } given && given.Name != LevelName)
        || (GameEditor.IsMakingLevels && !GameEditor.EditsGameLevels);

    private static string LevelName => string.Create(CultureInfo.InvariantCulture, $"Level-{UserProfile.CurrentLevel}");

    /// <summary>Where the document of this level comes from. Null until it has been chosen.</summary>
    private LevelSource? source;

    private void OpenDocument()
    {
        var found = LoadDocument();
        if (found is not { Root: not null })
            throw new LevelException(
                GameEditor.IsMakingLevels ? $"Level-{EditedLevel.FullName}" : LevelName,
                "there is no document that can be read"
            );
        Board.Document = document = new LevelDocument(found);
    }

    /// <summary>
    /// Finds the document of the current level, and tells the screen its name and form, which the player's records
    /// need.
    /// </summary>
    /// <returns>Null if there is none that can be read.</returns>
    public XDocument? LoadDocument()
    {
        source = ChooseSource();
        Screen.NoteSource(source);
        return source.Document;
    }

    /// <summary>Chooses and changes nothing, so it can be asked before a level starts, too.</summary>
    public static LevelSource ChooseSource()
    {
        if (GivenDocument is { } given)
            return new LevelSource(DocumentStorage.Parse(given.Text), given.Name);
        if (GameEditor.IsMakingLevels)
            return new LevelSource(ReadEditedLevel(), LevelName);
        if (LevelScreen.IsSeasonLevel)
            return new LevelSource(MapContentLoader.Instance.LoadThemeLevel(LevelName + "_THM_1"), LevelName + "_THM");
        var playedEvent = UserProfile.PlayedEventName;
        if (playedEvent.Length > 0)
            return new LevelSource(EventLevel(playedEvent), LevelName);
        var record = UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, "");
        var hasLostOften =
            record is not null && record.LevelRetry >= GetRetriesNeeded(UserProfile.CurrentLevel, LevelType.Special);
        return FindSource(hasLostOften ? LevelType.Special : LevelType.Regular);
    }

    /// <summary>The document for a form of the current level, or else the next best one that can be read.</summary>
    public static LevelSource FindSource(LevelType levelType)
    {
        // A special form that was downloaded comes first, also for players who have not lost yet.
        if (ReadDownload(LevelName + SpecialEnding) is { } special)
            return new LevelSource(special, LevelName, "Server_Special", LevelName + SpecialEnding);

        string[] forms = levelType switch
        {
            LevelType.Special => [SpecialEnding, EasyEnding, AlternateEnding, ""],
            LevelType.SuperEasy => [EasyEnding, AlternateEnding, ""],
            LevelType.Alternate or LevelType.MediumPlus => [AlternateEnding, ""],
            // If the regular file is damaged, the player can still go on with the special one.
            _ => ["", SpecialEnding],
        };
        var found = forms
            .Where(form => form != AlternateEnding || !Constants.UsesNewLevelConditions)
            .Select(LoadForm)
            .Where(source => source.Document is not null);
        // If all of them have turned out to be faulty, the player is told so again.
        return found.FirstOrDefault(source => !Faulty.Contains((source.Name, source.Form)))
            ?? found.FirstOrDefault()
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
        if (IsOfAddedEpisode && UserProfile.ReadStoredLevel(name, true) is { } added)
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
        UserProfile.Instance.GetEpisodeNumber(UserProfile.CurrentLevel, "") > UserProfile.Instance.BuiltInEpisodeCount;

    // ---- Which form is due ----

    /// <summary>After how many lost tries the level gets a form. -1 if the form doesn't depend on that.</summary>
    public static int GetRetriesNeeded(int levelNumber, LevelType levelType)
    {
        if (levelType != LevelType.Special)
            return -1;
        var remote = FirebaseController.Instance.Config;
        return remote
            .EasierFormRetriesByLevel.Split(';')
            .Select(ReadRetries)
            .OfType<SpecialFormRetries>()
            .FirstOrDefault(range => levelNumber >= range.Min && levelNumber <= range.Max)
            ?.Retries
            ?? remote.EasierFormRetries;
    }

    /// <summary>
    /// Reads "1-30=3": levels 1 to 30 get their special form after three lost tries. Null for a text of any other form.
    /// </summary>
    private static SpecialFormRetries? ReadRetries(string text)
    {
        var parts = text.Split('-', '=');
        return
            parts.Length == 3
            && int.TryParse(parts[0], CultureInfo.InvariantCulture, out var min)
            && int.TryParse(parts[1], CultureInfo.InvariantCulture, out var max)
            && int.TryParse(parts[2], CultureInfo.InvariantCulture, out var retries)
            ? new SpecialFormRetries(min, max, retries)
            : null;
    }

    // ---- Levels of events, and of the editor ----

    /// <summary>
    /// A level of a tournament, such as "Level-3_5-p1-s2": the third of five, from set 1, for players of tier 2.
    /// </summary>
    /// <param name="theme">The name of the tournament, such as "Level_5".</param>
    private static XDocument? EventLevel(string theme)
    {
        const string repeatEnding = "-upper";
        var tournaments = TournamentManager.Instance;
        var events = LevelTournamentManager.Instance;
        var number = tournaments.LevelOrder.GetValueOrDefault(UserProfile.CurrentLevel, UserProfile.CurrentLevel);
        events.KeepToSetWithLevels();
        var size = theme[(theme.IndexOf('_') + 1)..];
        var name = string.Create(
            CultureInfo.InvariantCulture,
            $"Level-{number}_{size}-p{events.CurrentSet}-s{events.CurrentTier}"
        );
        // Who plays the tournament once more gets other levels, as far as there are any.
        var (wanted, other) = tournaments.IsRepeat ? (name + repeatEnding, name) : (name, name + repeatEnding);
        return MapContentLoader.Instance.LoadEventLevel(wanted) ?? MapContentLoader.Instance.LoadEventLevel(other);
    }

    /// <summary>The file that the level editor has just written.</summary>
    private static XDocument? ReadEditedLevel()
    {
        if (EditedLevel.Name.Length == 0)
            return null;
        return GameEditor.PathOf(EditedLevel.FullName) is { } path && File.Exists(path)
            ? DocumentStorage.LoadAsync(path).GetAwaiter().GetResult()
            : null;
    }
}

/// <summary>Where a level is read from.</summary>
/// <param name="Document">Null if no document can be read.</param>
/// <param name="Name">The name of the level, such as "Level-12".</param>
/// <param name="Form">What the player's records call the form, such as "Regular" or "Server_Special".</param>
/// <param name="Download">The name of the file, if it was downloaded.</param>
public sealed record LevelSource(
    XDocument? Document,
    string Name,
    string Form = nameof(LevelType.Regular),
    string? Download = null
);
