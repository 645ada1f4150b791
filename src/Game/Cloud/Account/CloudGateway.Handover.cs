namespace Pelloria.Game;

/// <summary>Hands this device over to another player.</summary>
public sealed partial class CloudGateway
{
    private readonly DeviceHandover handover = new();

    /// <summary>
    /// Another player takes over this device. The files of the one who leaves have been put aside by now. Whoever has
    /// been here before gets back the files that they had left, and all others begin anew.
    /// </summary>
    /// <param name="playerId">Who comes.</param>
    /// <param name="gold">Their coins, as far as the cloud has told, if they begin anew.</param>
    public void LoadPlayer(string playerId, int gold)
    {
        var kept = PlayerArchive.Find(playerId);
        handover.Begin(hasReturned: kept is not null);
        // Before the settings change hands: this ends events in them, and must not end those of whoever comes.
        ForgetLastPlayer();

        // Before the files: CoinLedger copies the id and some settings into them, to know later whose they are.
        PlayerArchive.TakeSettings(kept?.Settings);
        UserProfile.KeepId(playerId);
        if (kept is not null)
            UserProfile.Instance.RestoreFiles(kept.Files);
        else
            BeginAnew(gold);
        UserProfile.Instance.ReloadForPlayer();

        // What lies in the archive is the player's own again.
        if (kept is not null)
            PlayerArchive.Forget(playerId);
        PlayerArchive.ForgetBackups();
    }

    private static void BeginAnew(int gold)
    {
        // DeleteUserData makes a new file, and writes this balance into it.
        UserProfile.SetCoins(gold, false);
        UserProfile.Instance.DeleteUserData();
        UserProfile.Instance.DeleteLevelRecords();
    }

    /// <summary>Ends all that runs for the player who leaves.</summary>
    private void ForgetLastPlayer()
    {
        StopRoutine(comparing);
        EndEvents();
        MapQueue.RemoveAll(static _ => true);
        if (MapController.Instance != null)
            MapController.Instance.State.ForgetLastLevel();
        unsent.Clear();
        PurchasedKinds = [];
        OwnOffer.ForgetDate();
    }

    /// <summary>Ends the events of this device. Those of the next player, or of an account, take their place.</summary>
    private static void EndEvents()
    {
        LevelGiftEventController.Instance.ForgetEvent();
        LevelGiftEventClock.Instance.StopTimer();
        BlastTournamentController.Instance.ResetTournament();
        StarTournamentController.Instance.ResetTournament();
        GhostTournamentController.Instance.ResetTournament();
        LevelTournamentManager.Instance.End();
        TrophyTournamentManager.Instance.Forget();
    }
}
