using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Knows with which account of the friends' network the player is logged in: finds it at the start, and logs them out.
/// <c>FacebookManager.Login</c> logs them in.
/// </summary>
public sealed partial class FacebookManager
{
    // ---- The start ----

    protected override void OnCreate()
    {
        base.OnCreate();
        MyId = LastSocialAccount.Id;
        if (LastSocialAccount.BeforeHalfLogin is { } accountBefore)
            UndoHalfLogin(accountBefore);
        MyName = PersonName.Clean(Network.Me?.Name ?? "", LongestName) ?? "";
    }

    /// <summary>
    /// A login in a version before this one has ended before it was complete: the account before it holds.
    /// </summary>
    private void UndoHalfLogin(string accountBefore)
    {
        Network.LogOut();
        LastSocialAccount.ForgetHalfLogin();
        RestoreAccount(accountBefore);
    }

    /// <summary>The game has started: the player's progress is looked for as soon as there is a network.</summary>
    public void StartUp()
    {
        if (!IsLoggedIn())
        {
            Listeners.Call(OnInitCompleted, false);
            if (Constants.IsCloudEnabled && Internet.IsReachable)
                SyncSigns.Instance.ShowProgress();
        }

        CloudGateway.Instance.CatchUp.BeginSession();
    }

    public void LookUpAccount()
    {
        if (!IsLoggedIn())
            return;
        TakeAccount();
        Listeners.Call(OnInitCompleted, true);
    }

    // ---- Logging out, and other changes of the account ----

    public void Logout()
    {
        if (Network.Me is null)
            return;
        LastSocialAccount.NoteLogout();
        Network.LogOut();
        MyName = "";
        MayFetchFriends = false;
        ForgetFriends();
        Listeners.Call(OnLogoutCompleted, true);
    }

    /// <summary>
    /// Logs out, and remembers no account: a player without one has taken over the device, and must not be taken for
    /// its owner.
    /// </summary>
    internal void ForgetAccount()
    {
        Logout();
        RestoreAccount(DefaultId);
    }

    /// <param name="id">The social account of whoever plays here.</param>
    /// <param name="name">Their name; null leaves the stored one.</param>
    internal void RestoreAccount(string id, string? name = null)
    {
        MyId = id;
        if (id == DefaultId)
            LastSocialAccount.Forget();
        else
            LastSocialAccount.Keep(id, name);
    }

    /// <summary>The player's row in the cloud names this account. It is not stored: only a login does that.</summary>
    internal void TakeAccountOfRow(string account) => MyId = account;
}
