using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What is fetched when a session begins, and the lists that the player's progress is compared by.</summary>
public sealed partial class CloudGateway
{
    private const float ProfileLook = 0.5f, EpisodeDelay = 1.5f;

    /// <summary>Set in the main scene: a session begins as soon as the gateway is there.</summary>
    public bool StartsSession;

    /// <summary>Another account than before plays on this device; until the first synchronisation has ended.</summary>
    private bool hasPlayerChanged;

    /// <summary>Whoever has taken over this device has been here before, and goes on with what they left.</summary>
    private bool hasReturned;

    /// <summary>A new session has begun. The one before may still wait for the network.</summary>
    public void BeginSession()
    {
        StopRoutine(nameof(BeginSessionOnceOnline));
        StartRoutine(nameof(BeginSessionOnceOnline));
    }

    public void BeginSessionIfUserKnown()
    {
        if (CloudSession.Instance.UserKind != CloudSession.CloudUserKind.NotDefined) BeginSession();
    }

    public IEnumerator<Wait> BeginSessionOnceOnline()
    {
        while (UserProfile.Instance == null) yield return Wait.Seconds(ProfileLook);
        if (!Constants.IsCloudEnabled) yield break;
        while (!Internet.IsReachable) yield return Wait.Frame;
        if (WaitsForUser(BeginSession)) yield break;
        FirebaseController.Instance.Config.Fetch();
        FetchConstants();
        CallLater(nameof(AskForNewEpisodes), EpisodeDelay);
        LookForMendedLevels();
    }

    /// <summary>Everything that is compared carries the player's ids.</summary>
    public void PrepareLocalLevels()
    {
        var social = FacebookManager.Instance;
        foreach (var record in UserProfile.LevelRecords)
        {
            if (record.Unique_Id == UserProfile.PlayerId && record.FB_Id == social.MyId) continue;
            (record.Unique_Id, record.FB_Id) = (UserProfile.PlayerId, social.MyId);
            UserProfile.Instance.StoreRecord(record, false, "");
        }
    }

    /// <summary>
    /// Another account takes over this device. What the one that leaves has is kept aside by now; whoever has been here before finds theirs
    /// again, and all others begin anew.
    /// </summary>
    public void LoadPlayer(string playerId, int gold)
    {
        playerSwitches++;
        hasPlayerChanged = true;
        StopRoutine(comparing);
        EndEvents();
        MapController.ForgetEntries(static _ => true);
        if (MapController.Instance != null) MapController.Instance.State.ForgetLastLevel();
        unsentLevels.Clear();
        isProfileUnsent = false;
        PurchasedKinds = [];
        OwnOffer.ForgetDate();
        var kept = PlayerArchive.Find(playerId);
        hasReturned = kept is not null;
        PlayerArchive.TakeSettings(kept?.Settings);
        UserProfile.KeepId(playerId);
        if (kept is not null)
        {
            UserProfile.Instance.RestoreFiles(kept.Files);
        }
        else
        {
            UserProfile.SetCoins(gold, false);
            UserProfile.Instance.DeleteUserData();
            UserProfile.Instance.DeleteLevelRecords();
        }

        UserProfile.Instance.ReloadForPlayer();
        if (kept is not null) PlayerArchive.Forget(playerId);
        PlayerArchive.ForgetBackups();
    }

    public long GetCurrentTimestamp() => UnixTime.Now;
}
