namespace Pelloria.Platform;

/// <summary>
/// Files and folders that only their owner may read. On Windows they have the rights of the folder above.
/// </summary>
public static class PrivateFiles
{
    private const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, Owner | UnixFileMode.UserExecute);
    }

    public static FileStream Create(string path) => Create(path, FileShare.Read);

    /// <summary>
    /// Deletes a link, so that nothing is written to where it leads: a player's folder may come from somebody else,
    /// with links to files outside.
    /// </summary>
    public static void DeleteIfLink(string path)
    {
        if (new FileInfo(path).LinkTarget is not null)
            File.Delete(path);
    }

    /// <summary>
    /// Writes a new file beside the old one, and then puts it in its place: whoever reads it finds a whole one.
    /// </summary>
    public static void Write(string path, string text)
    {
        var fresh = $"{path}.{Environment.ProcessId}.new";
        // Moved while it is still open here, which this share allows. Once it is closed a virus scanner may read it,
        // and Windows moves nothing that another program has open.
        using var file = Create(fresh, FileShare.Delete);
        try
        {
            file.Write(System.Text.Encoding.UTF8.GetBytes(text));
            file.Flush(flushToDisk: true);
            File.Move(fresh, path, overwrite: true);
        }
        catch
        {
            // What it holds is private, and nobody would ever delete it.
            File.Delete(fresh);
            throw;
        }
    }

    private static FileStream Create(string path, FileShare share)
    {
        DeleteIfLink(path);
        var options = new FileStreamOptions
        {
            Mode = FileMode.Create,
            Access = FileAccess.Write,
            Share = share,
        };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = Owner;
        return new FileStream(path, options);
    }
}
