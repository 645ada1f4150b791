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

    /// <summary>The address that has logged in last; <see cref="None"/> before the first login by e-mail.</summary>
    internal static string LastMail
    {
        get => Settings.GetText(LastMailKey, UserProfile.UserEmail);
        set => Settings.SetText(LastMailKey, value);
    }

    /// <summary>
    /// Whoever plays here has an account by e-mail, even if they are logged out of it. Without a social account, the
    /// progress on this device is theirs.
    /// </summary>
    internal static bool HasMailAccount => LastMail != None;

    /// <summary>
    /// They have logged out: whoever comes with a new social account is somebody else, and begins without the coins of
    /// a first login.
    /// </summary>
    internal static bool IsLoggedOutOfMailAccount => HasMailAccount && UserProfile.UserEmail == None;

    /// <param name="Result">Success, or what was wrong.</param>
    /// <param name="Found">To whom the account leads; null if something was wrong.</param>
    private sealed record MailLogin(MailAccountResult Result, FoundAccount? Found = null);

    public void LogInByMail(string address, string password)
    {
        if (!IsCloudAvailable || address == None)
            return;
        FetchPlayerId(status =>
        {
            if (status == RequestStatus.Success)
                FindMailAccount(address, password);
            else
                TellLogin(MailAccountResult.ConnectionError);
        });
    }

    private void FindMailAccount(string address, string password)
    {
        DropEarlierLogins();
        var here = CopyDevicePlayers();
        Online.Ask(
            "log in by e-mail",
            services => CheckLogin(services, address, password, here),
            IfSameLogin<Answer<MailLogin>>(answer =>
            {
                if (answer.Value is not { } login)
                    TellLogin(MailAccountResult.ConnectionError);
                else if (login.Found is { } found)
                    TakeMailAccount(address, found);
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
        var account = await LoadMailAccount(services, address).ConfigureAwait(false);
        if (account is null)
            return new MailLogin(MailAccountResult.UserUnknown);
        if (!Passwords.Matches(password, account.PasswordHash))
            return new MailLogin(MailAccountResult.WrongPassword);
        if (!account.IsConfirmed)
            return new MailLogin(MailAccountResult.NotVerified);

        // The player has used a password that was sent by e-mail. Until then the old one was valid, too, for anybody
        // can ask for such a letter. If this fails, another device has just done it.
        if (Passwords.AfterUseOf(password, account.PasswordHash) is { } hashWithoutOldPassword)
            await TryReplaceHash(services.Tables, account, hashWithoutOldPassword).ConfigureAwait(false);

        string[] playerIds = account.PlayerId.Length > 0 ? [account.PlayerId] : [];
        var found = await FindPlayerAndSaveGuest(services, playerIds, here).ConfigureAwait(false);
        return new MailLogin(MailAccountResult.Success, found);
    }

    private void TakeMailAccount(string address, FoundAccount found)
    {
        var next = NextPlayers.After(found.State);
        // Signing up lets an account lead to whoever plays here, if it is for them. So one that leads to nobody is
        // somebody else's.
        var isSomebodyElse = next is NextPlayer.AccountOwner or NextPlayer.Unclear;
        if (isSomebodyElse)
        {
            // If this fails, SwitchPlayer has told the player.
            if (!SwitchPlayer(found, coins: 0, NoteLoginOfAnother))
                return;
            ShowSyncSign();
        }
        else
        {
            GiveMailAccountToPresentPlayer(address, found, joinsAccount: next == NextPlayer.SameJoinsAccount);
        }

        TellLogin(MailAccountResult.Success);
        BeginWait(LoginWait, endsByItself: true, UserProfile.ConfirmationTimeout);
        LinkMailAccount();
        BeginSync(UserProfile.PlayerId);
        CatchUp.SeeLoginThrough();

        void NoteLoginOfAnother()
        {
            NoteMailLogin(address);
            FacebookManager.Instance.ForgetAccount();
        }
    }

    private static void GiveMailAccountToPresentPlayer(string address, FoundAccount found, bool joinsAccount)
    {
        // Asked before the login is noted, which gives them an account.
        if (!HasMailAccount)
            NoteFirstAccountTakesOver();
        NoteMailLogin(address);
        if (joinsAccount)
            KnownRows.NoteJoining(found.PlayerId);
    }

    private static void NoteMailLogin(string address) => UserProfile.UserEmail = LastMail = address;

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
