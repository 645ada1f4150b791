using System.Text;

namespace Pelloria.Engine;

/// <summary>
/// Files that must survive a crash or an empty battery: written beside the old one, forced to disk, then renamed.
/// The version before stays as a backup (".bak") and is read when the newest one is missing or damaged.
/// </summary>
public static class SafeFile
{
    private const string Fresh = ".new";
    private const string Backup = ".bak";
    private const string Damaged = ".damaged";

    /// <summary>Milliseconds.</summary>
    private const int LockTimeout = 1000, Pause = 10;

    /// <summary>Throws an <see cref="IOException"/> or <see cref="UnauthorizedAccessException"/> if it cannot; the old file stays then.</summary>
    public static void Write(string path, Action<Stream> write)
    {
        WriteFresh(path, write);
        Renew(path);
    }

    /// <summary>The same without a backup, for what can be had again.</summary>
    public static void WriteOver(string path, byte[] data)
    {
        WriteFresh(path, file => file.Write(data));
        Move(path + Fresh, path);
    }

    public static void WriteText(string path, string text) => Write(path, file => file.Write(Encoding.UTF8.GetBytes(text)));

    /// <summary>
    /// Reads a file through a parser that throws on damaged data. A damaged file is kept under another name and its
    /// backup read instead. None if there is nothing to read.
    /// </summary>
    public static T? Read<T>(string path, Func<byte[], T> parse) where T : class =>
        TryRead(path, parse) ?? TryRead(path + Backup, parse);

    public static T? ReadText<T>(string path, Func<string, T> parse) where T : class =>
        Read(path, data => parse(Encoding.UTF8.GetString(data)));

    /// <summary>
    /// Does something with files, and throws if it cannot. Virus scanners and backups read what was just saved, and Windows lets nobody
    /// move or delete it meanwhile: there it is tried again for a moment.
    /// </summary>
    public static void RetryWhileLocked(Action change)
    {
        for (var start = Environment.TickCount64; ; Thread.Sleep(Pause))
            try
            {
                change();
                return;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException && OperatingSystem.IsWindows() && Environment.TickCount64 - start < LockTimeout)
            {
                // Another program still has it open.
            }
    }

    /// <summary>Where the version before lies.</summary>
    public static string BackupOf(string path) => path + Backup;

    /// <summary>Whether there is something to read, if only the backup.</summary>
    public static bool Exists(string path) => File.Exists(path) || File.Exists(path + Backup);

    private static T? TryRead<T>(string path, Func<byte[], T> parse) where T : class
    {
        if (!File.Exists(path)) return null;
        try
        {
            byte[] data = [];
            // Whoever is shut out for a moment must not take the file for a damaged one.
            RetryWhileLocked(() => data = File.ReadAllBytes(path));
            return parse(data);
        }
        catch (Exception e)
        {
            Log.Error($"{path} cannot be used ({e.Message}); {SetAside(path)}");
            return null;
        }
    }

    /// <summary>Gives a damaged file another name, so that it can still be looked at.</summary>
    /// <returns>What became of it, for the log.</returns>
    private static string SetAside(string path)
    {
        var name = path + Damaged;
        for (var i = 2; File.Exists(name); i++) name = $"{path}{Damaged}{i}";
        try
        {
            Move(path, name);
            return $"it is kept as {Path.GetFileName(name)}";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return $"it stays where it is ({e.Message})";
        }
    }

    // ---- Several files at once ----

    /// <summary>Lists the files that are being replaced together, and is only there until all of them are.</summary>
    private const string Together = "saving.txt";

    /// <summary>Marks the names of files to delete. Older versions take it for a part of the name, and find no such file.</summary>
    private const string Goes = "- ";

    /// <summary>
    /// Writes files of one folder so that either all of them are new or none, whenever the program is cut short. Throws like
    /// <see cref="Write"/>.
    /// </summary>
    /// <param name="folder">Where they lie.</param>
    /// <param name="files">What is new.</param>
    /// <param name="gone">Files and folders that go with it, last of all.</param>
    public static void WriteAtomically(string folder, IReadOnlyList<(string Path, Action<Stream> Write)> files, params IReadOnlyCollection<string> gone)
    {
        // First completes a save that a full disk cut short, or it would take these files for its own.
        FinishInterruptedWrite(folder);
        if (files.Count + gone.Count == 0) return;
        if (files.Count == 1 && gone.Count == 0)
        {
            Write(files[0].Path, files[0].Write);
            return;
        }

        foreach (var (path, write) in files) WriteFresh(path, write);
        // From here on they count: whoever starts next ends what is not ended here.
        WriteText(Path.Combine(folder, Together),
            string.Join('\n', files.Select(file => Path.GetRelativePath(folder, file.Path)).Concat(gone.Select(path => Goes + Path.GetRelativePath(folder, path)))));
        End(folder, files.Select(file => file.Path), gone);
    }

    /// <summary>Ends a <see cref="WriteAtomically"/> that was cut short, if there is one.</summary>
    public static void FinishInterruptedWrite(string folder)
    {
        var list = Path.Combine(folder, Together);
        if (!File.Exists(list)) return;
        var lines = File.ReadAllLines(list).ToLookup(line => line.StartsWith(Goes, StringComparison.Ordinal));
        // The folder may come from somebody else, so the names in the list are not trusted.
        End(folder, lines[false].Select(name => PathIn(folder, name)).OfType<string>().Where(path => File.Exists(path + Fresh)),
            lines[true].Select(line => PathIn(folder, line[Goes.Length..])).OfType<string>());
    }

    /// <summary>Puts all new versions in the places of the old ones, deletes what goes, and last of all the list.</summary>
    private static void End(string folder, IEnumerable<string> files, IEnumerable<string> gone)
    {
        foreach (var path in files) Renew(path);
        foreach (var path in gone) Delete(path);
        var list = Path.Combine(folder, Together);
        RetryWhileLocked(() => File.Delete(list));
        RetryWhileLocked(() => File.Delete(list + Backup));
    }

    /// <returns>None if it lies outside the folder, or behind a link.</returns>
    private static string? PathIn(string folder, string name)
    {
        // A failed disk can leave null characters.
        if (name.Contains('\0')) return null;
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        // Trimmed like the folder's, or "./" would be the folder itself.
        var path = Path.TrimEndingDirectorySeparator(Path.GetFullPath(Path.Combine(root, name)));
        if (!path.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal)) return null;
        for (var above = Path.GetDirectoryName(path)!; above.Length > root.Length; above = Path.GetDirectoryName(above)!)
            if (new DirectoryInfo(above).LinkTarget is not null) return null;
        return path;
    }

    /// <summary>What cannot be deleted stays. An exception would keep players from saving, and from starting the game.</summary>
    private static void Delete(string path)
    {
        try
        {
            RetryWhileLocked(() =>
            {
                if (Directory.Exists(path)) Directory.Delete(path, true);
                else File.Delete(path);
            });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{path} is left: {e.Message}");
        }
    }

    /// <summary>Writes the new version beside the old one. Only the player's own account may read it: it says who they are in the cloud.</summary>
    private static void WriteFresh(string path, Action<Stream> write)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        // A link that somebody has put there would lead to a file outside the folder.
        RetryWhileLocked(() => File.Delete(path + Fresh));
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, Share = FileShare.None, BufferSize = 1 << 16 };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path + Fresh, options);
        write(file);
        file.Flush(flushToDisk: true);
    }

    /// <summary>The old version becomes the backup, and the new one takes its place.</summary>
    private static void Renew(string path)
    {
        if (File.Exists(path)) Move(path, path + Backup);
        Move(path + Fresh, path);
    }

    private static void Move(string path, string to) => RetryWhileLocked(() => File.Move(path, to, overwrite: true));
}
