using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Where a level is read from: the level editor, an event, or one of the forms that a level of the road has.
/// </summary>
/// <param name="Document">Null if no document can be read.</param>
/// <param name="Name">What messages call the level, such as "Level-12".</param>
/// <param name="Form">What the player's records call the form, such as "Regular" or "Server_Special".</param>
/// <param name="Download">The name of the file, if it was downloaded in place of one of the game.</param>
public sealed record LevelSource(
    XDocument? Document,
    string Name,
    string Form = nameof(LevelType.Regular),
    string? Download = null
)
{
    /// <summary>
    /// What levels of a season have behind their usual name: "Level-12_THM" in messages, and "Level-12_THM_1" as a
    /// file.
    /// </summary>
    private const string SeasonEnding = "_THM",
        SeasonFileEnding = SeasonEnding + "_1";

    /// <summary>
    /// Name and text of a document that is played whatever level is chosen. <see cref="LevelScene"/>,
    /// <see cref="LevelTrial"/> and tests set it. While a player plays, there is none.
    /// </summary>
    public static (string Name, string Text)? OverrideDocument { get; set; }

    internal static string CurrentName =>
        string.Create(CultureInfo.InvariantCulture, $"Level-{UserProfile.CurrentLevel}");

    /// <summary>The board is not that of the level's number, so the lesson of that level doesn't fit.</summary>
    internal static bool IsForeignLevel =>
        (OverrideDocument is { } given && given.Name != CurrentName)
        || (GameEditor.IsMakingLevels && !LevelFiles.IsGameFolder);

    /// <summary>
    /// The source from which the current level would be read now. Windows ask for it before the level starts, too.
    /// </summary>
    public static LevelSource ForCurrentLevel()
    {
        if (OverrideDocument is { } given)
            return new LevelSource(DocumentStorage.Parse(given.Text), given.Name);
        if (GameEditor.IsMakingLevels)
            return new LevelSource(ReadEditedLevel(), CurrentName);
        if (LevelScreen.IsSeasonLevel)
            return new LevelSource(ReadSeasonLevel(), CurrentName + SeasonEnding);
        if (UserProfile.PlayedEventName.Length > 0)
            return new LevelSource(TournamentLevels.Read(UserProfile.PlayedEventName), CurrentName);
        return LevelForms.Find(SpecialForm.IsDue ? LevelType.Special : LevelType.Regular);
    }

    private static XDocument? ReadSeasonLevel() =>
        MapContentLoader.Instance.LoadSeasonLevel(CurrentName + SeasonFileEnding);

    /// <summary>The file that the level editor has just written.</summary>
    private static XDocument? ReadEditedLevel()
    {
        if (EditedLevel.Name.Length == 0)
            return null;
        return LevelFiles.PathOf(EditedLevel.FullName) is { } path && File.Exists(path)
            ? DocumentStorage.LoadFile(path)
            : null;
    }
}
