using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What is fetched when a session begins, and the lists that the player's progress is compared by.</summary>
public sealed partial class DataBaseManager
{
    private const float ProfileLook = 0.5f, EpisodeDelay = 1.5f;

    /// <summary>Set in the main scene: a session begins as soon as the gateway is there.</summary>
    public bool StartsSession;

    /// <summary>The profile's own list.</summary>
    public List<LevelData> lstUserLocalLevelsData = [];

    public List<LevelData> lstUserServerLevelsData = [];

    /// <summary>Whoever has taken over this device has been here before, and goes on with what they left.</summary>
    private bool hasReturned;

    /// <summary>A new session has begun. The one before may still wait for the network.</summary>
    public void CallOnSessionUpdate()
    {
        StopRoutine(nameof(DelayCallOnSessionUpdate));
        StartRoutine(nameof(DelayCallOnSessionUpdate));
    }

    public void UpdateAWSClient()
    {
        if (IpAddressManager.instance.currentUser != IpAddressManager.GameUser.NotDefined) CallOnSessionUpdate();
    }

    public IEnumerator<Wait> DelayCallOnSessionUpdate()
    {
        while (UserProfile.instance == null) yield return Wait.Seconds(ProfileLook);
        if (!Constants.AWSSync) yield break;
        while (!Internet.IsReachable) yield return Wait.Frame;
        if (WaitsForUser(CallOnSessionUpdate)) yield break;
        FirebaseController.Instance.remoteConfig.FetchDataAsync();
        GetAllConstantsValues();
        userlevelupdateversion = Settings.GetInt("UserLevelVersion", Constants.LastXMLVersion);
        CallLater(nameof(CheckForUnlockedLevelAndEpsiodeSync), EpisodeDelay);
        CheckIfDirectoryExists();
    }

    /// <summary>Everything that is compared carries the player's ids.</summary>
    public void FillListOnStartUp()
    {
        lstUserLocalLevelsData = UserProfile.LevelDetails;
        var social = FacebookManager.instance;
        var known = social.lstFriendsLevelData.Where(one => one.FB_Id == social.MeId).Select(one => one.LevelNo).ToHashSet();
        foreach (var record in lstUserLocalLevelsData)
        {
            if (record.Unique_Id != UserProfile.uniqueId || record.FB_Id != social.MeId)
            {
                (record.Unique_Id, record.FB_Id) = (UserProfile.uniqueId, social.MeId);
                UserProfile.instance.UpdateXmlData(record, false, "");
            }

            if (known.Add(record.LevelNo)) FriendsProgress.AddScore(record);
        }
    }

    /// <summary>
    /// Another account takes over this device. What the one that leaves has is kept aside by now; whoever has been here before finds theirs
    /// again, and all others begin anew.
    /// </summary>
    public void ClearAllLists(string uniqueId, int gold)
    {
        playerSwitches++;
        StopRoutine(comparing);
        EndEvents();
        EpisodeScreenManager.ForgetEntries(static _ => true);
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.Resetdata();
        lstUserLocalLevelsData = [];
        lstUserServerLevelsData.Clear();
        unsentLevels.Clear();
        isProfileUnsent = false;
        (lstUserIAPHistory, lstUserInAppTypes) = ([], []);
        DateForOfferTableRangeKey = "";
        var kept = PlayerArchive.Find(uniqueId);
        hasReturned = kept is not null;
        PlayerArchive.TakeSettings(kept?.Settings);
        UserProfile.KeepId(uniqueId);
        if (kept is not null)
        {
            UserProfile.instance.RestoreFiles(kept.Files);
        }
        else
        {
            UserProfile.ResetCurrency(gold, false);
            UserProfile.instance.DeleteUserData();
            UserProfile.instance.DeleteLevelData();
        }

        UserProfile.instance.ReloadForPlayer();
        if (kept is not null) PlayerArchive.Forget(uniqueId);
        PlayerArchive.ForgetBackups();
    }

    public long GetCurrentTimeStamp() => UnixTime.Now;
}
