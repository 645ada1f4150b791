using System.Globalization;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Where the files of levels lie. The name of a level is a number, often with the ending of a form: "12_SP" is an
/// easier form of level 12, "7_10-p2-s5" a level of an event. Any other word is allowed, too, such as "draft".
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>
    /// The folder in which levels are made, as the program was started with it; null for one beside the player's data.
    /// </summary>
    public static string? LevelsFolder;

    /// <summary>
    /// Whether the levels that come with the game are edited in their place. Then their lessons belong to them.
    /// </summary>
    public static bool EditsGameLevels =>
        LevelsFolder is not null && Path.GetFullPath(LevelsFolder) == Path.GetFullPath(ContentFolder.At("levels"));

    /// <summary>The file of a level; null if the name would lead out of the folder.</summary>
    public static string? PathOf(string name)
    {
        var isGood =
            name.Length > 0
            && !name.Contains("..", StringComparison.Ordinal)
            && !name.AsSpan().ContainsAny('/', '\\')
            && name.AsSpan().IndexOfAny(Path.GetInvalidFileNameChars()) < 0;
        if (!isGood)
        {
            Log.Error($"\"{name}\" is no name of a level");
            return null;
        }

        var folder = LevelsFolder
            ?? Path.Combine(
                Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(Stage.Current.DataFolder ?? "levels")) ?? "",
                "pelloria-levels"
            );
        var own = Path.Combine(folder, FolderOf(name));
        return Path.Combine(Directory.Exists(own) ? own : folder, $"Level-{name}.xml");
    }

    /// <summary>Levels of events and seasons may have folders of their own.</summary>
    private static string FolderOf(string name) =>
        name.Contains("-p", StringComparison.Ordinal) ? "event/"
        : name.Contains("_THM_", StringComparison.Ordinal) ? "theme/"
        : "";

    /// <summary>Whether a level of this name has been saved.</summary>
    public static bool FileExists(string name) => PathOf(name) is { } path && File.Exists(path);

    /// <summary>Puts a level from elsewhere into the folder in which levels are made.</summary>
    /// <param name="level">The text of its file.</param>
    internal static bool TryWrite(string name, string level)
    {
        try
        {
            if (PathOf(name) is not { } path)
                return false;
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // Levels of events begin with a byte-order mark, as their makers' other tools expect.
            File.WriteAllText(path, level, new UTF8Encoding(name.Contains("-p", StringComparison.Ordinal)));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Level {name}: {e.Message}");
            return false;
        }
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
