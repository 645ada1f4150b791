using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the document from which the level is read: that of the level editor, of an event, or one of the forms that a
/// level of the road has.
/// </summary>
public partial class LevelReader
{
    /// <summary>
    /// Name and text of a document that is played whatever level is chosen. <see cref="LevelScene"/> and tests set it.
    /// While a player plays, there is none.
    /// </summary>
    public static (string Name, string Text)? GivenDocument { get; set; }

    /// <summary>The board is not that of the level's number, so the lesson of that level doesn't fit.</summary>
    public static bool IsForeignLevel =>
        (GivenDocument is { } given && given.Name != LevelName)
        || (GameEditor.IsMakingLevels && !LevelFiles.AreThoseOfGame);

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

    /// <summary>The file that the level editor has just written.</summary>
    private static XDocument? ReadEditedLevel()
    {
        if (EditedLevel.Name.Length == 0)
            return null;
        return LevelFiles.PathOf(EditedLevel.FullName) is { } path && File.Exists(path)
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
