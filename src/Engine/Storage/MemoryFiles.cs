using System.Text;

namespace Pelloria.Engine;

/// <summary>The player's files of a stage without a data folder. They are gone with it.</summary>
/// <param name="forgetsFiles">Nobody will read them, so they are not even kept in memory.</param>
internal sealed class MemoryFiles(bool forgetsFiles) : IFileStore
{
    /// <summary>
    /// What writes each file, by its path. It is only run when somebody reads the file: many are never read.
    /// </summary>
    private readonly Dictionary<string, Action<Stream>> files = [];

    internal static bool IsIn(string folder, string file) => file.StartsWith(folder + "/", StringComparison.Ordinal);

    public bool HasFailed => false;

    public bool IsPending(Predicate<string> isAsked) => false;

    public bool Exists(string path) => files.ContainsKey(path);

    public bool FolderExists(string path) => files.Keys.Any(file => IsIn(path, file));

    public void Save(FileChanges changes)
    {
        if (!forgetsFiles)
            foreach (var (path, takeSnapshot) in changes.ToSave)
                files[path] = takeSnapshot();
        // Nothing is deleted: only backups and files of players who have left ever are, and memory holds neither.
        changes.NotifyWaiting(isSaved: true);
    }

    public bool Flush() => true;

    public T? Read<T>(string path, Func<string, T> parse)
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
