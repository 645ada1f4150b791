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

    /// <summary>A new session has begun.</summary>
    public void CallOnSessionUpdate() => StartRoutine(nameof(DelayCallOnSessionUpdate));

    public void UpdateAWSClient()
    {
        if (IpAddressManager.instance.currentUser != IpAddressManager.GameUser.NotDefined) StartRoutine(nameof(DelayCallOnSessionUpdate));
    }

    public IEnumerator<Wait> DelayCallOnSessionUpdate()
    {
        while (UserProfile.instance == null) yield return Wait.Seconds(ProfileLook);
        if (!Constants.AWSSync || !Internet.IsReachable) yield break;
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
    /// Another account takes over this device. The files of the one that leaves are kept aside; those of one that has been here before
    /// come back.
    /// </summary>
    public void ClearAllLists(string uniqueId, int gold)
    {
        StopRoutine(comparing);
        LeavingPlayer.KeepFiles(UserProfile.uniqueId);
        lstUserLocalLevelsData = [];
        lstUserServerLevelsData.Clear();
        UserProfile.KeepId(uniqueId);
        UserProfile.ResetCurrency(gold, false);
        UserProfile.ResetPurchasedGold(0, false);
        UserProfile.ResetFreeGold(0, false);
        UserProfile.ResetSpentGold(0, false);
        Settings.SetInt(GameProcess.MultiRescuesKey, 0);
        Settings.SetInt(GameProcess.RescuesKey, 0);
        Settings.Delete(RowsToInherit, InheritedRows);
        if (LeavingPlayer.FilesOf(uniqueId) is { } files && UserProfile.instance.TakeBack(files))
        {
            LeavingPlayer.Forget(uniqueId);
            return;
        }

        UserProfile.instance.DeleteUserData();
        UserProfile.instance.DeleteLevelData();
    }

    public long GetCurrentTimeStamp() => UnixTime.Now;
}
