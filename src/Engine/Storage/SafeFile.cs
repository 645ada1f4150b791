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
        File.Move(path + Fresh, path, overwrite: true);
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

    /// <summary>Whether there is something to read, if only the backup.</summary>
    public static bool Exists(string path) => File.Exists(path) || File.Exists(path + Backup);

    private static T? TryRead<T>(string path, Func<byte[], T> parse) where T : class
    {
        if (!File.Exists(path)) return null;
        try
        {
            return parse(File.ReadAllBytes(path));
        }
        catch (Exception e)
        {
            Log.Error($"{path} cannot be used ({e.Message}); {SetAside(path)}");
            return null;
        }
    }

    private static string SetAside(string path)
    {
        var name = path + Damaged;
        for (var i = 2; File.Exists(name); i++) name = $"{path}{Damaged}{i}";
        try
        {
            File.Move(path, name);
            return $"it is kept as {Path.GetFileName(name)}";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return $"it stays where it is ({e.Message})";
        }
    }

    // ---- Several files at once ----

    private const string Together = "saving.txt";

    /// <summary>
    /// Writes files of one folder so that either all of them are new or none, whenever the program is cut short. Throws like
    /// <see cref="Write"/>.
    /// </summary>
    public static void WriteTogether(string folder, IReadOnlyList<(string Path, Action<Stream> Write)> files)
    {
        // One that was cut short by a full disk must not take these files for its own.
        FinishTogether(folder);
        if (files.Count == 1) Write(files[0].Path, files[0].Write);
        if (files.Count < 2) return;
        foreach (var (path, write) in files) WriteFresh(path, write);
        // From here on they count: whoever starts next ends what is not ended here.
        WriteText(Path.Combine(folder, Together), string.Join('\n', files.Select(file => Path.GetRelativePath(folder, file.Path))));
        FinishTogether(folder);
    }

    /// <summary>Ends a <see cref="WriteTogether"/> that was cut short, if there is one.</summary>
    public static void FinishTogether(string folder)
    {
        var list = Path.Combine(folder, Together);
        if (!File.Exists(list)) return;
        foreach (var name in File.ReadAllLines(list))
            if (Path.Combine(folder, name) is var path && File.Exists(path + Fresh)) Renew(path);
        File.Delete(list);
        File.Delete(list + Backup);
    }

    /// <summary>What a player has and who they are in the cloud is nobody else's business.</summary>
    private static void WriteFresh(string path, Action<Stream> write)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None, BufferSize = 1 << 16 };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path + Fresh, options);
        write(file);
        file.Flush(flushToDisk: true);
    }

    private static void Renew(string path)
    {
        if (File.Exists(path)) File.Move(path, path + Backup, overwrite: true);
        File.Move(path + Fresh, path, overwrite: true);
    }
}
