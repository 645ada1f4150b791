using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs players in and out with an account by e-mail. The device goes on with the progress to which the account leads.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the address that has logged in last, also after a logout.</summary>
    private const string LastMailKey = "PreviousEmailId";

    internal static string LastMail
    {
        get => Settings.GetText(LastMailKey, UserProfile.UserEmail);
        set => Settings.SetText(LastMailKey, value);
    }

    /// <summary>
    /// Somebody has logged in by e-mail here. Without a social account, the progress on this device is theirs.
    /// </summary>
    internal static bool IsOfMailAccount => LastMail != None;

    /// <summary>
    /// They have logged out: whoever comes with a new social account is somebody else, and begins without the coins of
    /// a first login.
    /// </summary>
    internal static bool HasLeftMailAccount => IsOfMailAccount && UserProfile.UserEmail == None;

    /// <param name="Result">Success, or what was wrong.</param>
    /// <param name="Found">To whom the account leads; null if something was wrong.</param>
    private sealed record MailLogin(MailAccountResult Result, FoundAccount? Found = null);

    public void LogInByMail(string emailId, string password)
    {
        if (!IsCloudAvailable || emailId == None)
            return;
        FetchPlayerId(status =>
        {
            if (status == RequestStatus.Success)
                LogIn(emailId, password);
            else
                TellLogin(MailAccountResult.ConnectionError);
        });
    }

    private void LogIn(string emailId, string password)
    {
        logins++;
        var here = PlayersHere();
        Online.Ask(
            "log in by e-mail",
            services => CheckLogin(services, emailId, password, here),
            IfSameLogin<Answer<MailLogin>>(answer =>
            {
                if (answer.Value is not { } login)
                    TellLogin(MailAccountResult.ConnectionError);
                else if (login.Found is { } found)
                    TakeMailAccount(emailId, found);
                else
                    TellLogin(login.Result);
            })
        );
    }

    private static async Task<MailLogin> CheckLogin(
        Services services,
        string address,
        string password,
        DevicePlayers here
    )
    {
        if (await LoadMailAccount(services, address).ConfigureAwait(false) is not { } account)
            return new MailLogin(MailAccountResult.UserUnknown);
        if (!Passwords.Matches(password, account.Password))
            return new MailLogin(MailAccountResult.WrongPassword);
        if (account.Verified != 1)
            return new MailLogin(MailAccountResult.NotVerified);
        if (Passwords.AfterUseOf(password, account.Password) is { } newHash)
            await DropOldPassword(services, account, newHash).ConfigureAwait(false);
        string[] ids = account.Unique_Id.Length > 0 ? [account.Unique_Id] : [];
        return new MailLogin(MailAccountResult.Success, await FindPlayer(services, ids, here).ConfigureAwait(false));
    }

    /// <summary>
    /// The player has used a password that was sent by e-mail. Until then the old one was valid, too, for anybody can
    /// ask for such a letter.
    /// </summary>
    private static async Task DropOldPassword(Services services, MailAccountRow account, string newHash)
    {
        try
        {
            await services
                .Tables.Update(
                    MailTable,
                    KeyOf(account.Email_Id),
                    [Change.Set("Password", newHash)],
                    new Test("Password", Comparison.Is, account.Password)
                )
                .ConfigureAwait(false);
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            // Another device has just done so.
        }
    }

    private void TakeMailAccount(string emailId, FoundAccount found)
    {
        var next = NextPlayers.After(found.State);
        // Signing up lets an account lead to whoever plays here, if it is for them. So one that leads to nobody is
        // somebody else's.
        var isSomebodyElse = next is NextPlayer.Returns or NextPlayer.Unclear;
        if (isSomebodyElse)
        {
            if (!SwitchPlayer(found, coins: 0, NoteLoginOfAnother))
                return;
            ShowSyncSign();
        }
        else
        {
            // Asked before the login is noted, which makes this the device of a mail account.
            if (!IsOfMailAccount)
                Settings.SetInt(FirstAccountKey, 1);
            NoteLogin();
            if (next == NextPlayer.Joins)
                KnownRows.NoteJoining(found.Player);
        }

        TellLogin(MailAccountResult.Success);
        BeginWait(LoginWait, true, UserProfile.ConfirmationTimeout);
        LinkMailAccount();
        BeginSync(UserProfile.PlayerId);
        CatchUp.SeeLoginThrough();

        void NoteLogin() => UserProfile.UserEmail = LastMail = emailId;

        void NoteLoginOfAnother()
        {
            NoteLogin();
            FacebookManager.Instance.ForgetAccount();
        }
    }

    /// <summary>
    /// Lets the account lead to whoever plays here now. The next synchronisation tells the cloud, for it may still give
    /// the player another id.
    /// </summary>
    public void LinkMailAccount()
    {
        if (UserProfile.UserEmail != None)
            AddPendingChange(MailTable, KeyOf(UserProfile.UserEmail), new Row { [IdColumn] = "" });
    }

    public void LogOutOfMailAccount() => UserProfile.UserEmail = None;
}
