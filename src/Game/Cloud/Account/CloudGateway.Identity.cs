using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's id in the cloud, by which all their rows are found.</summary>
public sealed partial class CloudGateway
{
    /// <summary>Makes sure that the id is known. Tells exactly one status.</summary>
    public void FetchPlayerId(Action<RequestStatus> callback)
    {
        if (!Internet.IsReachable || UserProfile.PlayerId.Length > 0)
        {
            callback(Internet.IsReachable ? RequestStatus.Success : RequestStatus.Failure);
            return;
        }

        Online.Ask(
            "learn who plays",
            services => services.Identity.Get(),
            answer =>
            {
                if (answer.Value is not { Length: > 0 } id)
                {
                    WriteLog(nameof(FetchPlayerId), $": {answer.Outcome}");
                    callback(RequestStatus.Failure);
                    return;
                }

                // Another account may have taken over meanwhile.
                if (UserProfile.PlayerId.Length == 0)
                    UserProfile.KeepId(id);
                callback(RequestStatus.Success);
            }
        );
    }

    /// <summary>The device forgets its id: the next one is a new player's.</summary>
    /// <returns>False if its file cannot be deleted: whoever is new would get the id of whoever leaves.</returns>
    public bool ForgetPlayerId()
    {
        try
        {
            SafeFile.RetryWhileLocked(Credentials.Forget);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The id of the player who leaves cannot be forgotten: {e.Message}");
            return false;
        }
    }

    /// <summary>For requests about the player: calls again once their id is known.</summary>
    private bool WaitsForId(Action again, Action<RequestStatus>? failed = null)
    {
        if (UserProfile.PlayerId.Length > 0)
            return false;
        FetchPlayerId(status =>
        {
            if (this == null)
                return;
            if (status == RequestStatus.Success)
                again();
            else
                failed?.Invoke(status);
        });
        return true;
    }

    // ---- In the records of levels on this device ----

    /// <summary>Writes the player's ids into all their records of levels, as they may have got new ones.</summary>
    public void PrepareLocalLevels()
    {
        var socialId = FacebookManager.Instance.MyId;
        foreach (var record in UserProfile.LevelRecords)
        {
            var isUpToDate = record.Unique_Id == UserProfile.PlayerId && record.FB_Id == socialId;
            if (!isUpToDate)
                StoreIds(record, socialId);
        }
    }

    /// <summary>The levels of this device belong to a social account now.</summary>
    public void SetFacebookIdOfLevels(string fbId)
    {
        foreach (var record in UserProfile.LevelRecords)
            StoreIds(record, fbId);
    }

    private static void StoreIds(LevelRecord record, string socialId)
    {
        (record.Unique_Id, record.FB_Id) = (UserProfile.PlayerId, socialId);
        UserProfile.Instance.StoreRecord(record, savesNow: false);
    }
}
