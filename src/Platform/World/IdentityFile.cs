namespace Pelloria.Platform;

/// <summary>
/// The file in a player's folder that holds their id, whoever has given it. Without a folder nothing is kept.
/// </summary>
internal sealed class IdentityFile(string? folder)
{
    /// <summary>
    /// Ids such as "us-west-2:3f9a01bc-..." are twice as long. A shorter text is the rest of one that was not wholly
    /// written.
    /// </summary>
    private const int ShortestIdentity = 21;

    private readonly string? path = folder is null ? null : Path.Combine(folder, FolderIdentity.FileName);

    /// <summary>Null if there is no file, or if it holds no whole id.</summary>
    internal string? Read()
    {
        if (path is null || !File.Exists(path))
            return null;
        var stored = File.ReadAllText(path).Trim();
        return stored.Length >= ShortestIdentity ? stored : null;
    }

    internal void Write(string identity)
    {
        if (path is null)
            return;
        Directory.CreateDirectory(folder!);
        PrivateFiles.Write(path, identity);
    }

    internal void Delete()
    {
        if (path is not null)
            File.Delete(path);
    }
}
