namespace Pelloria.Game;

/// <summary>Loads the files of a player who takes over this device from another one.</summary>
internal static class PlayerLoading
{
    /// <summary>
    /// Whoever has played here before gets back the files that they had left, and all others begin anew. To be called
    /// when the files of the last player have been put aside.
    /// </summary>
    /// <param name="playerId">Who comes.</param>
    /// <param name="gold">Their coins, as far as the cloud has told, if they begin anew.</param>
    internal static void Load(string playerId, int gold)
    {
        var kept = ArchivedPlayer.Find(playerId);
        DeviceHandover.Begin(hasReturned: kept is not null);
        // Before the settings change hands: this ends events in them, and must not end those of whoever comes.
        ForgetLastPlayer();

        // Before the files: CoinLedger copies the id and some settings into them, to know later whose they are.
        PlayerArchive.TakeSettings(kept?.Settings);
        UserProfile.KeepId(playerId);
        if (kept is not null)
            ProfileSwitch.UseKeptFiles(kept.Files);
        else
            BeginAnew(gold);
        ProfileSwitch.RepeatStart();

        // What lies in the archive is the player's own again.
        if (kept is not null)
            PlayerArchive.DropFilesOf(playerId);
        PlayerArchive.DropBackups();
    }

    private static void BeginAnew(int gold)
    {
        // ProfileSwitch makes a new file, and writes this balance into it.
        Wallet.SetBalance(gold, savesNow: false);
        ProfileSwitch.UseNewFiles();
        LevelRecords.DeleteRoad();
    }

    /// <summary>Ends all that runs for the player who leaves.</summary>
    private static void ForgetLastPlayer()
    {
        WorkInFrames.Stop();
        EventReset.EndAll();
        MapQueue.RemoveAll(static _ => true);
        if (MapController.Instance != null)
            MapController.Instance.State.ForgetLastLevel();
        UnsentProgress.Clear();
        CloudPurchases.Forget();
        CloudOffer.Own.ForgetDate();
    }
}
