using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's id in the cloud, by which all their rows are found.</summary>
public sealed partial class DataBaseManager
{
    /// <summary>Makes sure that the id is known. Tells exactly one status.</summary>
    public void FetchUserCognitoId(Action<RequestStatus> callback)
    {
        if (!Internet.IsReachable || UserProfile.uniqueId.Length > 0)
        {
            callback(Internet.IsReachable ? RequestStatus.Success : RequestStatus.Exception);
            return;
        }

        Online.Ask("learn who plays", services => services.Identity.Get(), answer =>
        {
            if (answer.Value is not { Length: > 0 } id)
            {
                DebugLogs(nameof(FetchUserCognitoId), $": {answer.Outcome}");
                callback(RequestStatus.Exception);
                return;
            }

            // Another account may have taken over meanwhile.
            if (UserProfile.uniqueId.Length == 0) UserProfile.KeepId(id);
            callback(RequestStatus.Success);
        });
    }

    /// <summary>The device forgets its id: the next one is a new player's.</summary>
    /// <returns>False if its file cannot be deleted: whoever is new would get the id of whoever leaves.</returns>
    public bool RemoveCognitoId()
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
        if (UserProfile.uniqueId.Length > 0) return false;
        FetchUserCognitoId(status =>
        {
            if (this == null) return;
            if (status == RequestStatus.Success) again();
            else failed?.Invoke(status);
        });
        return true;
    }
}
