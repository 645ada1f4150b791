using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Where a player's files lie unless a start option says otherwise.</summary>
public static class PlayerFolder
{
    public static string Default => Path.Combine(Home, "Pelloria");

    /// <summary>
    /// The editor has a player of its own. Trying out levels takes no powers from the one who plays the game, and opens
    /// no levels for them.
    /// </summary>
    public static string Editor => Path.Combine(Home, "Pelloria Editor");

    /// <summary>
    /// The file of the cloud on this machine, which all players here share. Whoever plays with another folder is
    /// another person in it.
    /// </summary>
    public static string World => Path.Combine(Home, "Pelloria World", "world.db");

    /// <summary>
    /// Finds a file of the player's progress that this user of the computer may not read, such as a backup that an
    /// administrator has put back. The game would take it for a damaged one and begin anew.
    /// </summary>
    public static string? FindUnreadableFile(string folder) =>
        PlayerFileNames
            .Files.Where(name => name == FolderIdentity.FileName || Path.GetExtension(name) is ".xml" or ".json")
            .Select(name => Path.Combine(folder, name))
            .FirstOrDefault(IsForbidden);

    private static bool IsForbidden(string path)
    {
        try
        {
            if (File.Exists(path))
                SafeFile.RetryWhileLocked(() => File.OpenRead(path).Dispose());
            return false;
        }
        catch (UnauthorizedAccessException)
        {
            return true;
        }
        catch (IOException)
        {
            // Whatever else is wrong with it is nothing that the player could mend: the game goes on with its backup.
            return false;
        }
    }

    /// <summary>May be missing: whoever writes there first makes it, and can say why if that fails.</summary>
    private static string Home =>
        Environment.GetFolderPath(
            Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify
        );
}
