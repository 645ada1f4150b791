namespace Pelloria.Game;

/// <summary>
/// Keeps logins apart, by e-mail or with a social account: only the latest one counts, and the player waits for it.
/// </summary>
public sealed partial class CloudGateway
{
    private const float LookUpTimeout = 15;

    /// <summary>How many logins have begun or were given up since the start, by any kind of account.</summary>
    private int loginCount;

    /// <summary>A login begins: no answer to an earlier one may log anybody in.</summary>
    private void DropEarlierLogins() => loginCount++;

    /// <summary>
    /// Wraps what takes an answer, so that it is not called if another login has begun since, or another player has
    /// taken over the device.
    /// </summary>
    internal Action<T> IfSameLogin<T>(Action<T> callback)
    {
        var countBefore = loginCount;
        return IfSamePlayer<T>(answer =>
        {
            if (countBefore == loginCount)
                callback(answer);
        });
    }

    /// <summary>
    /// To be called before another login begins, and when the player was told that there is no connection: a late
    /// answer must not log anybody in.
    /// </summary>
    internal void GiveUpLogin()
    {
        DropEarlierLogins();
        EndWait(LoginWait);
    }

    /// <summary>
    /// Keeps the player from the game once they have said who they are: a level that they began now could be lost with
    /// the answer.
    /// </summary>
    internal void WaitForLogin()
    {
        if (Constants.IsCloudEnabled)
            BeginWait(LoginWait, endsByItself: true, LookUpTimeout);
    }
}
