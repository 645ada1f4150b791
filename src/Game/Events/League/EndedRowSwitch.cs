using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Switches this device to the player's other id, after their row in the cloud has ended because two accounts became
/// one.
/// </summary>
internal static class EndedRowSwitch
{
    /// <summary>The player has logged in on another device, which has ended the row that this one goes by.</summary>
    internal static async Task<bool> HasRowEnded(ITables tables, string player)
    {
        var presentId = await new AccountFinder(tables).Find(player).ConfigureAwait(false);
        return presentId is not null && presentId != player;
    }

    /// <summary>Synchronises this device with the account that has taken over a row.</summary>
    /// <param name="endedRow">The id by which this device has known the player so far.</param>
    /// <param name="callback">Hears whether the device knows the player by the new id now.</param>
    internal static void Switch(string endedRow, Action<bool> callback)
    {
        var tell = DeviceHandover.IfSamePlayer(callback);
        ProfileSync.Begin(endedRow);
        CloudGateway.Instance.StartRoutine(WaitForSync());

        IEnumerator<Wait> WaitForSync()
        {
            var end = Clock.Now + CurrentLogin.LookUpTimeout;
            while (!HasSwitched() && Clock.Now < end)
                yield return Wait.Frame;
            tell(HasSwitched());
        }

        bool HasSwitched() => UserProfile.PlayerId != endedRow && KnownRows.Current.Ended.Count == 0;
    }
}
