using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Accounts by e-mail. A typed password goes to the worker that tests or hashes it, and nowhere else. Letters are written by
/// the makers' server for mail.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the address of the account that is logged in.</summary>
    internal const string MailKey = "UserEmailId";

    private const string MailTable = "PL_Useremaildata", MailBeforeKey = "PreviousEmailId";
    private const string ConfirmationEmail = "/aws/mail/email.php", PasswordEmail = "/aws/mail/forgotpsw.php";

    /// <summary>Somebody has logged in by e-mail here. Without a social account, the progress on this device is theirs.</summary>
    internal static bool IsOfMailAccount => LastMail != None;

    /// <summary>They have logged out: whoever comes with a new social account is somebody else, and begins without the coins of a first login.</summary>
    internal static bool HasLeftMailAccount => IsOfMailAccount && UserProfile.UserEmail == None;

    /// <summary>The address that has logged in last, also after a logout.</summary>
    internal static string LastMail
    {
        get => Settings.GetText(MailBeforeKey, UserProfile.UserEmail);
        set => Settings.SetText(MailBeforeKey, value);
    }

    private static Row KeyOf(string address) => new() { ["Email_Id"] = address };

    private static async Task<MailAccountRow?> LoadMailAccount(Services services, string address) =>
        await services.Tables.Load(MailTable, KeyOf(address)).ConfigureAwait(false) is { } row ? RowMapper.FromRow<MailAccountRow>(row) : null;

    // ---- Sign up ----

    /// <param name="emailId">The address.</param>
    /// <param name="password">As typed.</param>
    /// <param name="isSomebodyElse">The account is not for whoever plays here: its first login begins anew.</param>
    public void SignUpByMail(string emailId, string password, bool isSomebodyElse = false)
    {
        if (!IsCloudAvailable) return;
        FetchPlayerId(status =>
        {
            if (status != RequestStatus.Success)
            {
                TellSignUp(MailAccountResult.ConnectionError);
                return;
            }

            Online.Ask("look for an account", async services =>
                await LoadMailAccount(services, emailId).ConfigureAwait(false) is { Verified: 1 } ? null : Passwords.MakeHash(password), answer =>
            {
                if (this == null) return;
                if (!answer.IsDone) TellSignUp(MailAccountResult.ConnectionError);
                else if (answer.Value is { } hash) InsertMailAccount(new MailAccountRow(emailId, hash, isSomebodyElse ? "" : UserProfile.PlayerId, 0));
                else TellSignUp(MailAccountResult.UserExists);
            });
        });
    }

    /// <summary>
    /// As long as nobody has confirmed an address, it belongs to whoever signs up last: who came before may have mistyped theirs. A
    /// confirmed account is never touched.
    /// </summary>
    public void InsertMailAccount(MailAccountRow emailData)
    {
        if (!Internet.IsReachable) return;
        var row = RowMapper.ToRow(emailData);
        Online.Ask("make an account", async services =>
        {
            try
            {
                await services.Tables.Save(MailTable, row, Must.BeNew).ConfigureAwait(false);
            }
            catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
            {
                await services.Tables.Update(MailTable, KeyOf(emailData.Email_Id),
                    [Change.Set("Password", emailData.Password), Change.Set(IdColumn, emailData.Unique_Id)], new Test("Verified", Comparison.Is, 0)).ConfigureAwait(false);
            }
        }, answer =>
        {
            if (this == null) return;
            if (answer.IsDone) SendVerificationLinkEmail(emailData.Email_Id, false);
            else TellSignUp(answer.Outcome == Outcome.ConditionFailed ? MailAccountResult.UserExists : MailAccountResult.ConnectionError);
        });
    }

    /// <summary>Has a letter written, with a link that confirms the address.</summary>
    public void SendVerificationLinkEmail(string email, bool isCalledFromResendLink) => RequestEmail(ConfirmationEmail, email, isSent =>
    {
        // Nobody is told here that the server did not understand the request: the window's own timeout ends the wait.
        if (isSent == false) return;
        if (isCalledFromResendLink) TellEmailSent(isSent is not null);
        else TellSignUp(isSent is null ? MailAccountResult.ConnectionError : MailAccountResult.Success);
    });

    /// <param name="path">Of the letter.</param>
    /// <param name="address">To whom.</param>
    /// <param name="told">Hears what the server said; nothing if it could not be reached.</param>
    private static void RequestEmail(string path, string address, Action<bool?> told) =>
        Online.Ask("ask for a letter", services => services.Web.Post(WebHost.Mail, path, [new("mailid", address)]),
            answer => told(answer.Value?.Contains("true", StringComparison.OrdinalIgnoreCase)), RequestTimeout.Web);

    // ---- Log in and out ----

    private sealed record MailLogin(MailAccountResult Result, FoundAccount? Found = null);

    public void LogInByMail(string emailId, string password)
    {
        if (!IsCloudAvailable || emailId == None) return;
        FetchPlayerId(status =>
        {
            if (status == RequestStatus.Success) LogIn(emailId, password);
            else TellLogin(MailAccountResult.ConnectionError);
        });
    }

    private void LogIn(string emailId, string password)
    {
        logins++;
        var here = PlayersHere();
        Online.Ask("log in by e-mail", async services =>
        {
            if (await LoadMailAccount(services, emailId).ConfigureAwait(false) is not { } account) return new MailLogin(MailAccountResult.UserUnknown);
            if (!Passwords.Matches(password, account.Password)) return new MailLogin(MailAccountResult.WrongPassword);
            if (account.Verified != 1) return new MailLogin(MailAccountResult.NotVerified);
            if (Passwords.AfterUseOf(password, account.Password) is { } fresh) await DropOldPassword(services, account, fresh).ConfigureAwait(false);
            var found = await Follow(services, account.Unique_Id.Length > 0 ? [account.Unique_Id] : [], here).ConfigureAwait(false);
            return new MailLogin(MailAccountResult.Success, found);
        }, IfSameLogin<Answer<MailLogin>>(answer =>
        {
            if (answer.Value is not { } login) TellLogin(MailAccountResult.ConnectionError);
            else if (login.Found is { } found) TakeMailAccount(emailId, found);
            else TellLogin(login.Result);
        }));
    }

    private static async Task DropOldPassword(Services services, MailAccountRow account, string fresh)
    {
        try
        {
            await services.Tables.Update(MailTable, KeyOf(account.Email_Id), [Change.Set("Password", fresh)], new Test("Password", Comparison.Is, account.Password)).ConfigureAwait(false);
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            // Another device has just done so.
        }
    }

    private void TakeMailAccount(string emailId, FoundAccount found)
    {
        var next = NextPlayers.After(found.State);
        // Who signs up where somebody plays has been asked then: an account that leads nowhere is somebody else's.
        var takesOver = next is NextPlayer.Returns or NextPlayer.Asked;
        if (takesOver)
        {
            if (!SwitchPlayer(found, 0, NoteLogin)) return;
            ShowSyncSign();
        }
        else
        {
            if (!IsOfMailAccount) Settings.SetInt(FirstAccountKey, 1);
            NoteLogin();
            if (next == NextPlayer.Joins) KnownRows.NoteJoining(found.Player);
        }

        TellLogin(MailAccountResult.Success);
        BeginWait(LoginWait, true, UserProfile.ConfirmationTimeout);
        LinkMailAccount();
        BeginSync(UserProfile.PlayerId);
        CatchUp.SeeLoginThrough();

        void NoteLogin()
        {
            UserProfile.UserEmail = LastMail = emailId;
            if (takesOver) FacebookManager.Instance.ForgetAccount();
        }
    }

    /// <summary>The account leads to whoever plays here now. Told by the next synchronisation, which may still give the player another id.</summary>
    public void LinkMailAccount()
    {
        if (UserProfile.UserEmail != None) AddPendingChange(MailTable, KeyOf(UserProfile.UserEmail), new Row { [IdColumn] = "" });
    }

    public void LogOutOfMailAccount() => UserProfile.UserEmail = None;

    // ---- Passwords ----

    public void RequestNewPassword(string emailId) =>
        Online.Ask("look for an account", services => LoadMailAccount(services, emailId), answer =>
        {
            if (this == null) return;
            if (!answer.IsDone) TellPasswordSent(MailAccountResult.ConnectionError);
            else if (answer.Value is not { } account) TellPasswordSent(MailAccountResult.UserUnknown);
            else if (account.Verified == 1) SendNewPasswordEmail(emailId);
            // Somebody else may have mistyped their address: whoever confirmed that account now would share their progress.
            else TellPasswordSent(account.Unique_Id == UserProfile.PlayerId ? MailAccountResult.NotVerified : MailAccountResult.UserUnknown);
        });

    /// <summary>The server makes a new password and writes it into a letter.</summary>
    public void SendNewPasswordEmail(string email) => RequestEmail(PasswordEmail, email, isSent =>
        TellPasswordSent(isSent == true ? MailAccountResult.Success : MailAccountResult.ConnectionError));

    /// <summary>Of the account that is logged in.</summary>
    public void ChangePassword(string oldPassword, string newPassword)
    {
        var address = UserProfile.UserEmail;
        Online.Ask<MailAccountResult?>("change a password", async services =>
        {
            if (await LoadMailAccount(services, address).ConfigureAwait(false) is not { } account) return null;
            if (!Passwords.Matches(oldPassword, account.Password)) return MailAccountResult.WrongPassword;
            try
            {
                await services.Tables.Update(MailTable, KeyOf(address), [Change.Set("Password", Passwords.MakeHash(newPassword))], new Test("Password", Comparison.Is, account.Password)).ConfigureAwait(false);
                return MailAccountResult.Success;
            }
            catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
            {
                // It was changed elsewhere at the same moment: the old one holds no longer.
                return MailAccountResult.WrongPassword;
            }
        }, answer =>
        {
            if (!answer.IsDone) TellPasswordChanged(MailAccountResult.ConnectionError);
            else if (answer.Value is { } response) TellPasswordChanged(response);
        });
    }
}
