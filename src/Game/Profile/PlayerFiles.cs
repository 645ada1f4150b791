using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's files in the data folder. All changes of a frame become one write for each file; the text is taken at
/// the end of the frame, and another thread puts it to disk, so that saving is never felt. Without a data folder the
/// files live in memory.
/// </summary>
public sealed class PlayerFiles : StageService
{
    private readonly Lock queueLock = new();
    private readonly Dictionary<string, (Func<string> Text, Func<string, string>? Cipher)> changed = [];
    private readonly Dictionary<string, (string Text, Func<string, string>? Cipher)> queued = [];
    private readonly Dictionary<string, string> memory = [];
    private Task writer = Task.CompletedTask;
    private bool isWriting;

    public static PlayerFiles Current => Stage.Current.Service<PlayerFiles>();

    public bool Exists(string path)
    {
        Flush();
        return Stage.DataFolder is null ? memory.ContainsKey(path) : Locate(path) is { } file && SafeFile.Exists(file);
    }

    public bool FolderExists(string path)
    {
        Flush();
        return Stage.DataFolder is null
            ? memory.Keys.Any(file => file.StartsWith(path + "/", StringComparison.Ordinal))
            : Locate(path) is { } folder && Directory.Exists(folder);
    }

    /// <summary>
    /// Reads a text through a parser that throws on damaged data; none if there is nothing to read. A damaged file is
    /// kept under another name, and the version before it is read.
    /// </summary>
    public T? Read<T>(string path, Func<string, T> parse) where T : class
    {
        Flush();
        if (Stage.DataFolder is not null) return Locate(path) is { } file ? SafeFile.ReadText(file, parse) : null;
        if (!memory.TryGetValue(path, out var text)) return null;
        try
        {
            return parse(text);
        }
        catch (Exception e)
        {
            Log.Error($"{path} cannot be used ({e.Message})");
            return null;
        }
    }

    /// <summary>Writes the file with what the text is at the end of this frame. The cipher runs on another thread.</summary>
    public void Save(string path, Func<string> text, Func<string, string>? cipher = null) => changed[path] = (text, cipher);

    public void DeleteFolder(string path)
    {
        Flush();
        foreach (var file in memory.Keys.Where(f => f.StartsWith(path + "/", StringComparison.Ordinal)).ToArray()) memory.Remove(file);
        if (Stage.DataFolder is null || Locate(path) is not { } folder || !Directory.Exists(folder)) return;
        try
        {
            Directory.Delete(folder, true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} cannot be deleted: {e.Message}");
        }
    }

    /// <summary>Returns when everything is on disk. False if something could not be written; it is tried again later.</summary>
    public bool Flush()
    {
        TakeTexts();
        StartWriter();
        writer.Wait();
        lock (queueLock) return queued.Count == 0;
    }

    protected override void OnLayout()
    {
        if (changed.Count == 0) return;
        TakeTexts();
        StartWriter();
    }

    /// <summary>No frame ends while the game is away, and it may be closed there.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused) return;
        TakeTexts();
        StartWriter();
    }

    protected override void OnEnd() => Flush();

    private void TakeTexts()
    {
        foreach (var (path, (makeText, cipher)) in changed)
        {
            var text = makeText();
            if (Stage.DataFolder is null) memory[path] = cipher is null ? text : cipher(text);
            else
                lock (queueLock) queued[path] = (text, cipher);
        }

        changed.Clear();
    }

    private void StartWriter()
    {
        lock (queueLock)
        {
            if (queued.Count == 0 || isWriting) return;
            isWriting = true;
            writer = Task.Run(WriteQueued);
        }
    }

    private void WriteQueued()
    {
        List<(string Path, (string, Func<string, string>?) File)> failed = [];
        while (true)
        {
            string path;
            (string Text, Func<string, string>? Cipher) file;
            lock (queueLock)
            {
                if (queued.Count == 0)
                {
                    foreach (var again in failed) queued.Add(again.Path, again.File);
                    isWriting = false;
                    return;
                }

                (path, file) = queued.First();
                queued.Remove(path);
                failed.RemoveAll(older => older.Path == path);
            }

            try
            {
                if (Locate(path) is { } place) SafeFile.WriteText(place, file.Cipher is null ? file.Text : file.Cipher(file.Text));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"{path} could not be saved: {e.Message}");
                failed.Add((path, file));
            }
        }
    }

    // Names of downloaded files come from outside and must not lead out of the folder.
    private string? Locate(string path)
    {
        var root = Path.GetFullPath(Stage.DataFolder!);
        var full = Path.GetFullPath(Path.Combine(root, path));
        if (full.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal)) return full;
        Log.Error($"\"{path}\" lies outside the data folder");
        return null;
    }
}
