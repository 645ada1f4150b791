using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Where a player's files lie unless a start option says otherwise.</summary>
public static class PlayerFolder
{
    public static string Default => Path.Combine(Home, "Pelloria");

    /// <summary>
    /// Whoever tries levels out is another player: that takes no power from the one who plays the game, and opens no
    /// level.
    /// </summary>
    public static string Editor => Path.Combine(Home, "Pelloria Editor");

    /// <summary>The world is nobody's own: two players' folders are two people in it.</summary>
    public static string World => Path.Combine(Home, "Pelloria World", "world.db");

    /// <summary>
    /// A file that belongs to the player's progress and that they may not read, such as a backup that an administrator
    /// has put back. The game would take it for a damaged one and begin anew.
    /// </summary>
    public static string? FindForbidden(string folder) =>
        PlayerErasure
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
