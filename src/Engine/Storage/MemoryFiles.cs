using System.Text;

namespace Pelloria.Engine;

/// <summary>The player's files of a stage without a data folder. They are gone with it.</summary>
internal sealed class MemoryFiles
{
    /// <summary>
    /// What writes each file, by its path. It is only run when somebody reads the file: many are never read.
    /// </summary>
    private readonly Dictionary<string, Action<Stream>> files = [];

    internal static bool IsIn(string folder, string file) => file.StartsWith(folder + "/", StringComparison.Ordinal);

    internal bool Exists(string path) => files.ContainsKey(path);

    internal bool FolderExists(string path) => files.Keys.Any(file => IsIn(path, file));

    internal void Save(FileChanges changes)
    {
        foreach (var (path, takeContents) in changes.Saved)
            files[path] = takeContents();
    }

    /// <returns>None if there is no such file, or if it is damaged.</returns>
    internal T? Read<T>(string path, Func<string, T> parse)
        where T : class
    {
        if (!files.TryGetValue(path, out var write))
            return null;
        try
        {
            using var text = new MemoryStream();
            write(text);
            return parse(Encoding.UTF8.GetString(text.ToArray()));
        }
        catch (Exception e)
        {
            Log.Error($"{path} cannot be used ({e.Message})");
            return null;
        }
    }
}
