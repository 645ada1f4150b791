using System.Text.Json;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Remembers in the player's own folder who is logged in to the friends' network of this machine.</summary>
/// <param name="folder">Null if nothing is kept on disk.</param>
internal sealed class SocialIdentity(string? folder)
{
    internal const string FileName = "social.json";

    private Person? person;

    /// <summary>The file has been read, or written.</summary>
    private bool isLoaded;

    /// <summary>Null if nobody is logged in.</summary>
    internal Person? Person
    {
        get
        {
            if (!isLoaded)
                (person, isLoaded) = (Read(), true);
            return person;
        }
    }

    /// <summary>
    /// Saves who is logged in, together with all else that changes in this frame: on disk, too, the device changes
    /// hands wholly or not at all.
    /// </summary>
    internal void Save(Person? newPerson)
    {
        (person, isLoaded) = (newPerson, true);
        // A person never changes, so nothing has to be copied before another thread writes the file.
        PlayerFiles.Current.Save(FileName, () => file => JsonSerializer.Serialize(file, newPerson));
    }

    /// <returns>Null if nobody is logged in, or if the file says nothing of use.</returns>
    private Person? Read()
    {
        var path = folder is null ? null : Path.Combine(folder, FileName);
        if (!File.Exists(path))
            return null;
        try
        {
            var stored = JsonSerializer.Deserialize<Person>(File.ReadAllText(path));
            return stored is { Id.Length: > 0, Name.Length: > 0 } ? stored : null;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{FileName} cannot be read: {e.Message}");
            return null;
        }
    }
}
