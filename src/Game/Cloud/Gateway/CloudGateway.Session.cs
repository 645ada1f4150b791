using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The beginning of a session, for which the newest values and level files are fetched, and the change to another
/// player.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Seconds between two looks whether the player's profile is there.</summary>
    private const float ProfileLookInterval = 0.5f;

    /// <summary>Seconds until new episodes are asked for, after all else.</summary>
    private const float EpisodeDelay = 1.5f;

    /// <summary>A session begins as soon as the gateway is there. Set by the template MainScene.</summary>
    public bool StartsSession;

    // ---- Beginning a session ----

    /// <summary>Begins a session as soon as there is a network. One that still waits for it is given up.</summary>
    public void BeginSession()
    {
        StopRoutine(nameof(BeginSessionOnceOnline));
        StartRoutine(nameof(BeginSessionOnceOnline));
    }

    public void BeginSessionIfUserKnown()
    {
        if (CloudSession.Instance.UserKind != CloudSession.CloudUserKind.NotDefined)
            BeginSession();
    }

    public IEnumerator<Wait> BeginSessionOnceOnline()
    {
        while (UserProfile.Instance == null)
            yield return Wait.Seconds(ProfileLookInterval);
        if (!Constants.IsCloudEnabled)
            yield break;
        while (!Internet.IsReachable)
            yield return Wait.Frame;
        if (WaitsForUser(BeginSession))
            yield break;

        FirebaseController.Instance.Config.Fetch();
        FetchConstants();
        CallLater(nameof(AskForNewEpisodes), EpisodeDelay);
        LookForMendedLevels();
    }

    /// <summary>Writes the player's ids into all their records of levels, as they may have got new ones.</summary>
    public void PrepareLocalLevels()
    {
        var social = FacebookManager.Instance;
        foreach (var record in UserProfile.LevelRecords)
        {
            if (record.Unique_Id == UserProfile.PlayerId && record.FB_Id == social.MyId)
                continue;
            (record.Unique_Id, record.FB_Id) = (UserProfile.PlayerId, social.MyId);
            UserProfile.Instance.StoreRecord(record, false, "");
        }
    }

    // ---- Another player ----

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
        MapController.ForgetEntries(static _ => true);
        if (MapController.Instance != null)
            MapController.Instance.State.ForgetLastLevel();
        unsent.Clear();
        PurchasedKinds = [];
        OwnOffer.ForgetDate();
    }

    public long GetCurrentTimestamp() => UnixTime.Now;
}
