using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A login on another device can make one account out of two that the player had: the id of one ends, and all rows go
/// on under that of the other. If this device still uses the ended id, it is switched to the other one here.
/// </summary>
internal static class MergedAccount
{
    /// <summary>Whether the row with an id has ended, so that the player has another id now.</summary>
    internal static async Task<bool> HasEnded(ITables tables, string playerId)
    {
        var currentId = await new AccountFinder(tables).FindId(playerId).ConfigureAwait(false);
        return currentId is not null && currentId != playerId;
    }

    /// <summary>Synchronises this device, which gives the player their present id.</summary>
    /// <param name="endedId">The id by which this device has known the player so far.</param>
    /// <param name="callback">Is told whether the device knows the player by the new id now.</param>
    internal static void SwitchFrom(string endedId, Action<bool> callback)
    {
        ProfileSync.Begin();
        CloudGateway.Instance.StartRoutine(WaitForSwitch(endedId, DeviceHandover.OnlyForSamePlayer(callback)));
    }

    /// <summary>The synchronisation takes over the other id. If it can't, this gives up after a while.</summary>
    private static IEnumerator<Wait> WaitForSwitch(string endedId, Action<bool> callback)
    {
        var end = Clock.GameTime + CurrentLogin.LookUpTimeout;
        while (!HasSwitchedFrom(endedId) && Clock.GameTime < end)
            yield return Wait.Frame;
        callback(HasSwitchedFrom(endedId));
    }

    /// <summary>
    /// The player has another id here, and this device has brought along all that belonged to the ended one.
    /// </summary>
    private static bool HasSwitchedFrom(string endedId) =>
        UserProfile.PlayerId != endedId && KnownRows.Current.ToInherit.Count == 0;
}
