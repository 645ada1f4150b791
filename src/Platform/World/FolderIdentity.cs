namespace Pelloria.Platform;

/// <summary>
/// A player's id in the world, kept in their own folder; without one it lasts as long as the program.
/// </summary>
public sealed class FolderIdentity(string? folder) : IPlayerIdentity
{
    public const string FileName = "identity";

    private readonly Lock gate = new();
    private string? known;

    private string? FilePath => folder is null ? null : Path.Combine(folder, FileName);

    /// <summary>Asked by requests and by the game itself at the same time: both must hear the same.</summary>
    public Task<string> Get()
    {
        lock (gate)
            return Task.FromResult(known ??= Read());
    }

    private string Read()
    {
        if (FilePath is { } path && File.Exists(path) && File.ReadAllText(path).Trim() is { Length: > 20 } stored)
            return stored;
        var made = $"home:{Guid.NewGuid()}";
        if (FilePath is { } target)
        {
            Directory.CreateDirectory(folder!);
            PrivateFiles.Write(target, made);
        }

        return made;
    }

    public void Forget()
    {
        lock (gate)
        {
            known = null;
            if (FilePath is { } path)
                File.Delete(path);
        }
    }
}
