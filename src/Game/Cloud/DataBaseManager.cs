namespace Pelloria.Game;

/// <summary>The one way to the cloud. Every request is answered through its callback or an event, on a later frame.</summary>
public sealed class DataBaseManager : QuietService<DataBaseManager>
{
    public enum RequestStatus
    {
        Success = 1,
        Exception = 2,
    }

    /// <summary>Whether the board takes touches; off while the player waits for the cloud.</summary>
    public static bool allowTouch = true;

    public static DataBaseManager instance => Instance;

    public void EnableAllowTouch() => allowTouch = true;

    public void DisableAllowTouch()
    {
        CancelCalls(nameof(EnableAllowTouch));
        allowTouch = false;
    }

    public void EnableCommonSync(bool ShouldCallDisableLoading, float delay) => Note(nameof(EnableCommonSync));

    public void DisableCommonSync(bool DisableForcefully) => Note(nameof(DisableCommonSync));

    public void FillListOnStartUp() => Note(nameof(FillListOnStartUp));

    public void UpdateUserLevelData(LevelData data) => Note($"{nameof(UpdateUserLevelData)} {data.LevelNo}");

    /// <summary>Levels added after release have been looked for.</summary>
    public bool CheckedForRuntimeEpisodeData;

    public void CheckForUnlockedLevelAndEpsiodeSync() => Note(nameof(CheckForUnlockedLevelAndEpsiodeSync));

    public void UpdateUserProfileData(bool shouldUpdateRequest, Action<RequestStatus>? callback, bool updateLastUnlockedLevelForcefully)
    {
        Note(nameof(UpdateUserProfileData));
        Refuse(callback);
    }

    public void UpdateLevelLoadConditionsTable(string condition, bool shouldUpdateAffectedUsers) =>
        Note($"{nameof(UpdateLevelLoadConditionsTable)} {condition}");

    public void UpdateAdViewData(AdResponse response) => Note($"{nameof(UpdateAdViewData)} {response}");

    /// <summary>What players share, and where.</summary>
    public void InsertSharingData(string sharingFrom, string sharingTo, bool isRewardGiven, bool isShareDone) =>
        Note($"{nameof(InsertSharingData)} {sharingFrom} {sharingTo} {isShareDone}");

    public void InsertSupportData(string email, string message, string queryType, Action<RequestStatus>? callback)
    {
        Note(nameof(InsertSupportData));
        Refuse(callback);
    }

    // There is no cloud to reach, and callers must not be told otherwise.
    private void Refuse(Action<RequestStatus>? callback)
    {
        if (callback is not null) AnswerLater(() => callback(RequestStatus.Exception));
    }
}

/// <summary>How a clip with a reward has ended.</summary>
public enum AdResponse
{
    Completed = 0,
    Failed = 1,
}
