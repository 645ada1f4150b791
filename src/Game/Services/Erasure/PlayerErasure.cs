using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Deletes everything that belongs to a player from this device. First it only writes a mark and ends the program; the
/// next start deletes before it reads anything. So nothing that is still in memory can be saved again, and the mark
/// stays until all is gone.
/// </summary>
public static class PlayerErasure
{
    /// <summary>
    /// Ends the program and starts it again; set by a program that can. With any other, the player's data goes when
    /// they start it next.
    /// </summary>
    public static Action? RestartGame;

    public static void Start()
    {
        if (Stage.Current.DataFolder is { } folder)
        {
            try
            {
                ErasureMark.Write(folder, KnownRows.Current);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"The player's data cannot be erased now: {e.Message}");
                return;
            }
        }

        RestartGame?.Invoke();
    }

    /// <summary>
    /// To be called at every start, before anything reads the folder. False if something could not be deleted; the next
    /// start tries again.
    /// </summary>
    public static bool DeleteMarkedData(string folder)
    {
        if (!ErasureMark.IsIn(folder))
            return true;
        try
        {
            var mark = ErasureMark.Read(folder);
            FolderSweep.DeleteFiles(folder, PlayerFileNames.IsPlayerFile);
            ArchiveErasure.Delete(folder, mark);
            ShareOutbox.Empty(folder);
            PictureErasure.DeleteOtherGames(folder);
            // Last: as long as the mark is there, the next start deletes again.
            ErasureMark.Delete(folder);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The player's data could not be erased: {e.Message}");
            return false;
        }
    }
}
