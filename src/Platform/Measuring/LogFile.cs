namespace Pelloria.Platform;

/// <summary>A file of lines. When it gets long a new one begins, and the one before it is kept.</summary>
internal sealed class LogFile(string folder, string name, string olderName, Action<string> log)
{
    private readonly string path = Path.Combine(folder, name);

    /// <summary>The file could not be written: callers then write nothing more until the next start.</summary>
    internal bool IsBroken { get; private set; }

    /// <param name="maxBytes">At this length a new file begins.</param>
    internal void Append(string[] lines, long maxBytes)
    {
        try
        {
            PrivateFiles.DeleteIfLink(path);
            if (File.Exists(path) && new FileInfo(path).Length >= maxBytes)
                File.Move(path, Path.Combine(folder, olderName), overwrite: true);
            if (!File.Exists(path))
                PrivateFiles.Create(path).Dispose();
            File.AppendAllLines(path, lines);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            IsBroken = true;
            log($"{name} cannot be written: {e.Message}");
        }
    }
}
