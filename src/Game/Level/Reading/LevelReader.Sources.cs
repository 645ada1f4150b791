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

    // ---- Opening the document of the current level ----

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

    // ---- Choosing a document ----

    /// <summary>
    /// The document from which the current level would be read now. Windows ask for it before the level starts, too.
    /// </summary>
    public static LevelSource ChooseSource()
    {
        if (GivenDocument is { } given)
            return new LevelSource(DocumentStorage.Parse(given.Text), given.Name);
        if (GameEditor.IsMakingLevels)
            return new LevelSource(ReadEditedLevel(), LevelName);
        if (LevelScreen.IsSeasonLevel)
            return new LevelSource(MapContentLoader.Instance.LoadSeasonLevel(LevelName + "_THM_1"), LevelName + "_THM");
        var playedEvent = UserProfile.PlayedEventName;
        if (playedEvent.Length > 0)
            return new LevelSource(ReadTournamentLevel(playedEvent), LevelName);
        return FindSource(HasLostOften ? LevelType.Special : LevelType.Regular);
    }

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
        if (IsOfAddedEpisode && UserProfile.ReadStoredLevel(name, fromEpisodes: true) is { } added)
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
