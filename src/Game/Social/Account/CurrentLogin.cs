namespace Pelloria.Game;

/// <summary>
/// Keeps logins apart, by e-mail or with a social account: only the latest one counts, and the player waits for it.
/// </summary>
internal static class CurrentLogin
{
    /// <summary>Seconds that the player waits at most, once they have said who they are.</summary>
    internal const float LookUpTimeout = 15;

    /// <summary>
    /// Each login has a number, and only the latest one counts. Giving up a login takes a number, too.
    /// </summary>
    private static int latestNumber;

    /// <summary>The cloud has yet to say whose account it is. The device may change its player then.</summary>
    private static bool isAccountUnknown;

    /// <summary>A login begins: no answer to an earlier one may log anybody in.</summary>
    internal static void StartNew()
    {
        latestNumber++;
        isAccountUnknown = false;
    }

    /// <summary>
    /// Wraps what takes an answer, so that it is not called if another login has begun since, or another player has
    /// taken over the device.
    /// </summary>
    internal static Action<T> IfStillCurrent<T>(Action<T> callback)
    {
        var ownNumber = latestNumber;
        return DeviceHandover.OnlyForSamePlayer<T>(answer =>
        {
            if (ownNumber == latestNumber)
                callback(answer);
        });
    }

    /// <summary>
    /// To be called before another login begins, and when the player was told that there is no connection: a late
    /// answer must not log anybody in.
    /// </summary>
    internal static void Cancel()
    {
        StartNew();
        CloudWait.Instance.End(CloudWait.Login);
    }

    /// <summary>
    /// Keeps the player from the game once they have said who they are: a level that they began now could be lost with
    /// the answer.
    /// </summary>
    internal static void ShowWait()
    {
        if (!GameSwitches.IsCloudEnabled)
            return;
        isAccountUnknown = true;
        CloudWait.Instance.Begin(CloudWait.Login, LookUpTimeout);
    }

    /// <summary>It is settled who plays from now on. They may still have to wait for a synchronisation.</summary>
    internal static void MarkSettled() => isAccountUnknown = false;

    /// <summary>
    /// A synchronisation has ended or failed, and the player may go on. One that began before the login says nothing
    /// about the account, so the wait goes on then.
    /// </summary>
    internal static void EndWaitForProgress()
    {
        if (!isAccountUnknown)
            CloudWait.Instance.End(CloudWait.Login);
    }
}
