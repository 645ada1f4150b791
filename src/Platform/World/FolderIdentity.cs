namespace Pelloria.Platform;

/// <summary>A player's id in the world, kept in their own folder; without one it lasts as long as the program.</summary>
public sealed class FolderIdentity(string? folder) : IIdentity
{
    public const string FileName = "identity";

    private string? known;

    private string? FilePath => folder is null ? null : Path.Combine(folder, FileName);

    public Task<string> Get()
    {
        if (known is not null) return Task.FromResult(known);
        if (FilePath is { } path && File.Exists(path) && File.ReadAllText(path).Trim() is { Length: > 20 } stored) return Task.FromResult(known = stored);
        var made = $"home:{Guid.NewGuid()}";
        if (FilePath is { } target)
        {
            Directory.CreateDirectory(folder!);
            PrivateFiles.Write(target, made);
        }

        return Task.FromResult(known = made);
    }

    public void Forget()
    {
        known = null;
        if (FilePath is { } path) File.Delete(path);
    }
}
