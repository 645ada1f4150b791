using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads what belongs to a player who takes over this device from another one. Whoever has played here before gets back
/// the files and settings that they had left, and all others begin anew.
/// </summary>
internal static class PlayerLoading
{
    /// <summary>To be called when the files of the last player have been put aside.</summary>
    /// <param name="playerId">Who comes.</param>
    /// <param name="coins">Their coins, as far as the cloud has told, if they begin anew.</param>
    internal static void Load(string playerId, int coins)
    {
        var kept = ArchivedPlayer.Find(playerId);

        // In this order: what ends still reads the old settings, the files are written for the player whom the new ones
        // name, and what begins then reads both.
        ClearLastPlayer();
        // Events that end there send their last reports. The answers must not reach whoever comes.
        DeviceHandover.Begin(hasReturned: kept is not null);
        ChangeSettings(playerId, kept);
        ChangeFiles(coins, kept);
        ProfileSwitch.ReloadPlayerData();

        // What lies in the archive is the player's own again.
        if (kept is not null)
            PlayerArchive.DeleteFilesAtFrameEnd(playerId);
        DropBackups();
    }

    /// <summary>Ends all that runs for the player who leaves.</summary>
    private static void ClearLastPlayer()
    {
        TimeSlicedWork.Stop();
        EventReset.EndAll();
        if (MapController.Instance != null)
            MapController.Instance.State.ClearLastLevel();
        OfferPhases.EndOfferOfLastPlayer();
        PlayerMemory.Clear();
    }

    private static void ChangeSettings(string playerId, ArchivedPlayer? kept)
    {
        ReplaceSettings(kept?.Settings);
        UserProfile.SetPlayerId(playerId);
    }

    /// <summary>Replaces the settings of the last player. Those of the device stay.</summary>
    /// <param name="kept">What the player has left; null for whoever is new here, and has none.</param>
    internal static void ReplaceSettings(IReadOnlyDictionary<string, object>? kept) =>
        Settings.Replace(
            DeviceSettings.BelongsToPlayer,
            kept?.Where(one => DeviceSettings.BelongsToPlayer(one.Key)) ?? []
        );

    private static void ChangeFiles(int coins, ArchivedPlayer? kept)
    {
        if (kept is not null)
        {
            ProfileSwitch.UseArchivedFiles(kept.Files);
            return;
        }

        ProfileSwitch.UseNewFiles(coins);
        LevelRecords.DeleteRoad();
    }

    /// <summary>
    /// Deletes the backups of the files that were replaced: they are still those of the last player, and would come
    /// back if a file is ever damaged.
    /// </summary>
    private static void DropBackups()
    {
        string[] files = [.. PlayerArchive.Files, PlayerArchive.SettingsFile, SocialIdentity.FileName];
        foreach (var file in files)
            PlayerFiles.Current.DeleteBackup(file);
    }
}
