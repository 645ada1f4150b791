namespace Pelloria.Platform;

/// <summary>
/// The id of a player whom no real cloud knows. It is made here, and kept in the player's folder; without a folder it
/// lasts as long as the program.
/// </summary>
public sealed class FolderIdentity(string? folder) : IPlayerIdentity
{
    public const string FileName = "identity";

    private readonly Lock gate = new();
    private readonly IdentityFile file = new(folder);
    private string? known;

    /// <summary>Asked by requests and by the game itself at the same time: both must hear the same.</summary>
    public Task<string> Get()
    {
        lock (gate)
            return Task.FromResult(known ??= Read());
    }

    private string Read()
    {
        if (file.Read() is { } stored)
            return stored;
        // In a real cloud its region stands before the colon.
        var made = $"home:{Guid.NewGuid()}";
        file.Write(made);
        return made;
    }

    public void Reset()
    {
        lock (gate)
        {
            known = null;
            file.Delete();
        }
    }
}
