using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Logs players in with an account by e-mail. The device goes on with the progress to which the account leads.
/// </summary>
internal static class MailLogin
{
    internal static event Action<MailAccountResult>? OnCompleted;

    private static void NotifyCompleted(MailAccountResult result) => Listeners.Call(OnCompleted, result);

    internal static void LogIn(string address, string password)
    {
        // MailAccountScreen has made sure that there is a network. If the cloud is switched off, the window waits until
        // its timeout.
        if (!CloudAccess.IsAvailable || address == CloudRow.MissingText)
            return;
        PlayerIdentity.Fetch(status =>
        {
            if (status == RequestStatus.Success)
                FindAccount(address, password);
            else
                NotifyCompleted(MailAccountResult.ConnectionError);
        });
    }

    private static void FindAccount(string address, string password)
    {
        CurrentLogin.StartNew();
        var here = DevicePlayers.Capture();
        Online.Send(
            "log in by e-mail",
            services => MailLoginCheck.Run(services, address, password, here),
            CurrentLogin.IfStillCurrent<Answer<CheckedLogin>>(answer =>
            {
                if (answer.Value is not { } login)
                    NotifyCompleted(MailAccountResult.ConnectionError);
                else if (login.Found is { } found)
                    TakeAccount(address, found);
                else
                    NotifyCompleted(login.Result);
            })
        );
    }

    private static void TakeAccount(string address, FoundAccount found)
    {
        // Unless a guest plays here, an account without progress is somebody else's: one that the present player makes
        // has theirs from the start.
        var next = NextPlayerChoice.Choose(found.State, canAddNewAccount: false);
        if (next != NextPlayer.AccountOwner)
            GiveToCurrentPlayer(address, found, joinsAccount: next == NextPlayer.CurrentPlayerJoinsAccount);
        else if (!TrySwitchToOwner(address, found))
            return;

        // Told first: the window of the login closes, and a sign covers the game until the progress is here.
        NotifyCompleted(MailAccountResult.Success);
        FetchProgress();
    }

    /// <param name="joinsAccount">The account has progress in the cloud, of which that on this device becomes a
    /// part.</param>
    private static void GiveToCurrentPlayer(string address, FoundAccount found, bool joinsAccount)
    {
        var wasGuest = NextPlayerChoice.IsGuest;
        MailAccount.StoreLogin(address);
        if (wasGuest)
            FirstAccount.BeginTakeover();
        if (joinsAccount)
            KnownRowStore.AddRowToMerge(found.PlayerId);
    }

    /// <returns>False if the owner could not take over the device. <see cref="PlayerSwitch"/> has told that.</returns>
    private static bool TrySwitchToOwner(string address, FoundAccount found)
    {
        if (!PlayerSwitch.Switch(found, coins: 0, NoteLogin))
            return false;
        SyncSigns.Instance.ShowProgress();
        return true;

        void NoteLogin()
        {
            MailAccount.StoreLogin(address);
            FacebookManager.Instance.Logout();
            SocialAccount.Clear();
        }
    }

    private static void FetchProgress()
    {
        CloudWait.Instance.Begin(CloudWait.Login, CloudWait.CommonTimeout);
        // The synchronisation uploads this.
        MailAccount.LinkToPlayer();
        ProfileSync.Begin();
        CloudGateway.Instance.CatchUp.WatchLogin();
    }
}
