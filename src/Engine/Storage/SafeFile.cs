using System.Text;

namespace Pelloria.Engine;

/// <summary>
/// Files that must survive a crash or an empty battery: written beside the old one, forced to disk, then renamed.
/// The version before stays as a backup (".bak") and is read when the newest one is missing or damaged.
/// </summary>
public static partial class SafeFile
{
    private const string NewSuffix = ".new";
    private const string BackupSuffix = ".bak";
    private const string DamagedSuffix = ".damaged";

    /// <summary>Milliseconds.</summary>
    private const int LockTimeout = 1000,
        RetryPause = 10;

    /// <summary>
    /// Throws an <see cref="IOException"/> or <see cref="UnauthorizedAccessException"/> if it cannot; the old file
    /// stays then.
    /// </summary>
    public static void Write(string path, Action<Stream> write)
    {
        WriteNew(path, write);
        ReplaceWithNew(path);
    }

    /// <summary>The same without a backup, for what can be had again.</summary>
    public static void WriteWithoutBackup(string path, byte[] data)
    {
        WriteNew(path, file => file.Write(data));
        Move(path + NewSuffix, path);
    }

    public static void WriteText(string path, string text) =>
        Write(path, file => file.Write(Encoding.UTF8.GetBytes(text)));

    /// <summary>
    /// Reads a file through a parser that throws on damaged data. A damaged file is kept under another name and its
    /// backup read instead. None if there is nothing to read.
    /// </summary>
    public static T? Read<T>(string path, Func<byte[], T> parse)
        where T : class => TryRead(path, parse) ?? TryRead(path + BackupSuffix, parse);

    public static T? ReadText<T>(string path, Func<string, T> parse)
        where T : class => Read(path, data => parse(Encoding.UTF8.GetString(data)));

    /// <summary>
    /// Does something with files, and throws if it cannot. Virus scanners and backups read what was just saved, and
    /// Windows lets nobody move or delete it meanwhile: there it is tried again for a moment.
    /// </summary>
    public static void RetryWhileLocked(Action change)
    {
        var start = Environment.TickCount64;
        while (true)
        {
            try
            {
                change();
                return;
            }
            catch (Exception e) when (MayBeLocked(e) && Environment.TickCount64 - start < LockTimeout)
            {
                // Another program still has it open.
            }

            Thread.Sleep(RetryPause);
        }
    }

    private static bool MayBeLocked(Exception fault) =>
        OperatingSystem.IsWindows() && (fault is IOException or UnauthorizedAccessException);

    /// <summary>Where the version before lies.</summary>
    public static string BackupOf(string path) => path + BackupSuffix;

    /// <summary>Whether there is something to read, if only the backup.</summary>
    public static bool Exists(string path) => File.Exists(path) || File.Exists(path + BackupSuffix);

    private static T? TryRead<T>(string path, Func<byte[], T> parse)
        where T : class
    {
        if (!File.Exists(path))
            return null;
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
        var name = path + DamagedSuffix;
        for (var i = 2; File.Exists(name); i++)
            name = $"{path}{DamagedSuffix}{i}";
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

    /// <summary>
    /// Writes the new version beside the old one. Only the player's own account may read it: it says who they are in
    /// the cloud.
    /// </summary>
    private static void WriteNew(string path, Action<Stream> write)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
        // A link that somebody has put there would lead to a file outside the folder.
        RetryWhileLocked(() => File.Delete(path + NewSuffix));
        var options = new FileStreamOptions
        {
            Mode = FileMode.CreateNew,
            Access = FileAccess.Write,
            Share = FileShare.None,
            BufferSize = 1 << 16,
        };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path + NewSuffix, options);
        write(file);
        file.Flush(flushToDisk: true);
    }

    /// <summary>
    /// The old version becomes the backup, and the new one takes its place. For a moment only the backup is there,
    /// which <see cref="Read"/> and <see cref="Exists"/> make do with.
    /// </summary>
    private static void ReplaceWithNew(string path)
    {
        if (File.Exists(path))
            Move(path, path + BackupSuffix);
        Move(path + NewSuffix, path);
    }

    private static void Move(string path, string to) => RetryWhileLocked(() => File.Move(path, to, overwrite: true));
}
