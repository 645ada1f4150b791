using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Gets the player's id from the cloud. All their rows are found by it.</summary>
internal static class PlayerIdentity
{
    /// <summary>The request's name, for testers.</summary>
    private const string RequestName = "learn who plays";

    /// <summary>
    /// Makes sure that the id is known. The callback always hears a status, and once: without a network a failure, even
    /// if the id is known. It also hears a failure if somebody else has taken over the device meanwhile: they must not
    /// get what is asked for the last player.
    /// </summary>
    internal static void Fetch(Action<RequestStatus> callback)
    {
        if (!Internet.IsReachable)
        {
            callback(RequestStatus.Failure);
            return;
        }

        if (UserProfile.PlayerId.Length > 0)
        {
            callback(RequestStatus.Success);
            return;
        }

        var handoversBefore = DeviceHandover.Count;
        Online.Send(
            RequestName,
            services => services.Identity.Get(),
            answer =>
            {
                var isSamePlayer = DeviceHandover.Count == handoversBefore;
                if (!isSamePlayer)
                {
                    callback(RequestStatus.Failure);
                    return;
                }

                if (answer.Value is not { Length: > 0 } id)
                {
                    CloudLog.WriteFailure(RequestName, answer.Outcome);
                    callback(RequestStatus.Failure);
                    return;
                }

                // An earlier request may have brought it already.
                if (UserProfile.PlayerId.Length == 0)
                    UserProfile.SetPlayerId(id);
                callback(RequestStatus.Success);
            }
        );
    }

    /// <summary>The device forgets its id: the next one is a new player's.</summary>
    /// <returns>False if its file cannot be deleted: whoever is new would get the id of whoever leaves.</returns>
    internal static bool Reset()
    {
        try
        {
            SafeFile.RetryWhileLocked(Online.Current.Services.Identity.Reset);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The id of the player who leaves cannot be forgotten: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// Whether a request about the player comes too early, as their id is not known yet. If so, the id is fetched, and
    /// the request made again after that: <c>if (DeferUntilIdKnown(GetThis)) return;</c>
    /// </summary>
    /// <param name="again">Makes the request. Not called if the id cannot be had.</param>
    internal static bool DeferUntilIdKnown(Action again)
    {
        if (UserProfile.PlayerId.Length > 0)
            return false;
        Fetch(status =>
        {
            if (status == RequestStatus.Success)
                again();
        });
        return true;
    }
}
