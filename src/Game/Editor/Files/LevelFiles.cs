using System.Text;
using System.Xml;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The folder in which levels are made, with a file for each. The name of a level is a number, often with the ending of
/// a form: "12_SP" is an easier form of level 12, "7_10-p2-s5" a level of an event. Any other word is allowed, too,
/// such as "draft".
/// </summary>
public static class LevelFiles
{
    /// <summary>
    /// The folder that was named when the program was started; null for one beside the player's data.
    /// </summary>
    public static string? Folder;

    /// <summary>
    /// Whether designers edit the very files that come with the game. Only these levels begin with the lessons of their
    /// numbers; a lesson would not fit another level 12.
    /// </summary>
    public static bool IsGameFolder =>
        Folder is not null && Path.GetFullPath(Folder) == Path.GetFullPath(ContentFolder.At("levels"));

    private static string DefaultFolder
    {
        get
        {
            var data = Path.TrimEndingDirectorySeparator(Stage.Current.DataFolder ?? "levels");
            return Path.Combine(Path.GetDirectoryName(data) ?? "", "pelloria-levels");
        }
    }

    /// <returns>Where the file of a level is or would be; null, with an error in the log, if it can be no
    /// name.</returns>
    public static string? PathOf(string name)
    {
        if (!IsValidFileName(name))
        {
            Log.Error($"\"{name}\" is no name of a level");
            return null;
        }

        var folder = Folder ?? DefaultFolder;
        var subfolder = Path.Combine(folder, SubfolderOf(name));
        return Path.Combine(Directory.Exists(subfolder) ? subfolder : folder, $"Level-{name}.xml");
    }

    /// <summary>Throws if <see cref="PathOf"/> would find no place for a level of this name.</summary>
    internal static void RequireValidName(string name)
    {
        if (!IsValidFileName(name))
            throw new LevelException(name, "is no name of a level");
    }

    private static bool IsValidFileName(string name) =>
        name.Length > 0
        && !name.Contains("..", StringComparison.Ordinal)
        && !name.AsSpan().ContainsAny('/', '\\')
        && name.AsSpan().IndexOfAny(Path.GetInvalidFileNameChars()) < 0;

    /// <summary>
    /// Where levels of events and seasons lie: "event/", "theme/", or "" for all others. A designer's folder need not
    /// have these two.
    /// </summary>
    internal static string SubfolderOf(string name)
    {
        if (IsEventLevel(name))
            return "event/";
        return name.Contains("_THM_", StringComparison.Ordinal) ? "theme/" : "";
    }

    /// <summary>
    /// Levels of events have their set in their names: "7_10-p2-s5". Words such as "my-plan" are taken for one, too,
    /// which does no harm: their files lie with those of events.
    /// </summary>
    private static bool IsEventLevel(string name) => name.Contains("-p", StringComparison.Ordinal);

    /// <summary>
    /// Whether an exception says that a level can't be read or written. Designers are told these; all others are faults
    /// of the editor.
    /// </summary>
    internal static bool IsFileError(Exception e) =>
        e is LevelException or XmlException or IOException or UnauthorizedAccessException;

    internal static bool Exists(string name) => PathOf(name) is { } path && File.Exists(path);

    /// <summary>Puts a level from elsewhere into the folder.</summary>
    /// <param name="level">The text of its file.</param>
    internal static bool TryWrite(string name, string level)
    {
        try
        {
            if (PathOf(name) is not { } path)
                return false;
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // Levels of events get a byte-order mark here. Those that the editor saves have none.
            File.WriteAllText(path, level, new UTF8Encoding(encoderShouldEmitUTF8Identifier: IsEventLevel(name)));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Level {name}: {e.Message}");
            return false;
        }
    }
}
