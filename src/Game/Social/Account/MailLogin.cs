using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Logs players in with an account by e-mail. The device goes on with the progress to which the account leads.
/// </summary>
internal static class MailLogin
{
    internal static event Action<MailAccountResult>? OnCompleted;

    private static void TellCompleted(MailAccountResult result) => Listeners.Call(OnCompleted, result);

    internal static void LogIn(string address, string password)
    {
        if (!CloudAccess.IsAvailable || address == CloudRow.MissingText)
            return;
        PlayerIdentity.Fetch(status =>
        {
            if (status == RequestStatus.Success)
                FindAccount(address, password);
            else
                TellCompleted(MailAccountResult.ConnectionError);
        });
    }

    private static void FindAccount(string address, string password)
    {
        CurrentLogin.IgnoreEarlier();
        var here = DevicePlayers.Copy();
        Online.Ask(
            "log in by e-mail",
            services => MailLoginCheck.Run(services, address, password, here),
            CurrentLogin.IfStillCurrent<Answer<CheckedLogin>>(answer =>
            {
                if (answer.Value is not { } login)
                    TellCompleted(MailAccountResult.ConnectionError);
                else if (login.Found is { } found)
                    TakeAccount(address, found);
                else
                    TellCompleted(login.Result);
            })
        );
    }

    private static void TakeAccount(string address, FoundAccount found)
    {
        var next = NextPlayers.After(found.State);
        // Signing up lets an account lead to whoever plays here, if it is for them. So one that leads to nobody is
        // somebody else's.
        var isSomebodyElse = next is NextPlayer.AccountOwner or NextPlayer.Unclear;
        if (!isSomebodyElse)
            GiveToPresentPlayer(address, found, joinsAccount: next == NextPlayer.SameJoinsAccount);
        else if (!TryLetOwnerTakeOver(address, found))
            return;

        TellCompleted(MailAccountResult.Success);
        FetchProgress();
    }

    /// <returns>False if the owner could not take over the device. Then the player was told.</returns>
    private static bool TryLetOwnerTakeOver(string address, FoundAccount found)
    {
        if (!PlayerSwitch.Switch(found, coins: 0, NoteLogin))
            return false;
        SyncSigns.Instance.ShowProgress();
        return true;

        void NoteLogin()
        {
            MailAccount.NoteLogin(address);
            FacebookManager.Instance.ForgetAccount();
        }
    }

    /// <summary>The player waits until the progress of the account has come down from the cloud.</summary>
    private static void FetchProgress()
    {
        CloudWait.Instance.Begin(CloudWait.Login, CloudWait.UsualTimeout);
        // Before the synchronisation, which uploads it.
        MailAccount.LinkToPlayer();
        ProfileSync.Begin();
        CloudGateway.Instance.CatchUp.WatchLogin();
    }

    /// <param name="joinsAccount">The account has progress in the cloud, of which that on this device becomes a
    /// part.</param>
    private static void GiveToPresentPlayer(string address, FoundAccount found, bool joinsAccount)
    {
        // Asked before the login is noted, which gives them an account.
        if (!MailAccount.Exists)
            FirstAccount.BeginTakeover();
        MailAccount.NoteLogin(address);
        if (joinsAccount)
            KnownRows.AddRowToMerge(found.PlayerId);
    }
}
