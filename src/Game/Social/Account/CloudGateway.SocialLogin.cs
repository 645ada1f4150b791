using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs a player in with an account of the friends' network: looks up to whom it leads, and then either goes on with
/// whoever plays here, or hands the device over. Nothing changes before the cloud has answered.
/// </summary>
public sealed partial class CloudGateway
{
    private const int CoinsOfFirstLogin = 15;

    /// <summary>Settings key: 1 once somebody has logged in here. The first login brings coins.</summary>
    internal const string GiftTakenKey = "IsFirstTimeLoggedIn";

    /// <summary>
    /// Settings key: 1 while the first account of this device takes over its progress, and 2 after that.
    /// </summary>
    private const string FirstAccountKey = "IsDefaultLogin";

    private static void NoteFirstAccountTakesOver() => Settings.SetInt(FirstAccountKey, 1);

    // ---- Looking up the account ----

    /// <param name="account">The social account that logs in.</param>
    /// <param name="previousAccount">The one that this device had before.</param>
    public void FindSocialAccount(string account, string previousAccount)
    {
        if (WaitsForUser(FindAgain))
            return;
        DropEarlierLogins();
        // Who is logged in already plays on meanwhile.
        if (!FacebookManager.Instance.IsLoggedIn())
            WaitForLogin();
        // Whoever leaves needs an id: without one they could not be found again.
        if (WaitsForId(FindAgain, failed: IfSameLogin<RequestStatus>(_ => FailLogin())))
            return;

        var here = PlayersHere();
        Online.Ask(
            "look up PL_UserProfile",
            services => FindSocialPlayer(services, account, here),
            IfSameLogin<Answer<FoundAccount>>(answer =>
            {
                if (answer.Value is { } found)
                    TakeSocialAccount(account, previousAccount, found);
                else
                    FailLogin();
            })
        );

        void FindAgain() => FindSocialAccount(account, previousAccount);
    }

    private static async Task<FoundAccount> FindSocialPlayer(Services services, string account, DevicePlayers here)
    {
        var key = new Row { ["FB_Id"] = account };
        var rows = await RowsOf(services.Tables, AccountRows.Table, key, AccountRows.SocialIndex).ConfigureAwait(false);
        return await FindPlayer(services, AccountRows.NotEndedOf(rows), here).ConfigureAwait(false);
    }

    /// <summary>
    /// The same for editions in which the makers' server asks for it: the rules of the game are fetched first.
    /// </summary>
    public void FindSocialAccountByServer(string account)
    {
        FetchConstants();
        FindSocialAccount(account, UserProfile.PreviousFacebookId);
    }

    /// <summary>There is no connection, and nothing has changed.</summary>
    internal void FailLogin()
    {
        EndWait(LoginWait);
        FacebookManager.Instance.EndLogin(isDone: false);
    }

    // ---- Who plays from now on ----

    private void TakeSocialAccount(string account, string previousAccount, FoundAccount found)
    {
        // Whoever logs in to their own account again stays, whatever its rows say: if it has several, they become one.
        var next = account == previousAccount ? NextPlayer.Same : NextPlayers.After(found.State);
        var isSomebodyElse = next == NextPlayer.AccountOwner || (next == NextPlayer.Unclear && IsSomebodyElse);
        if (isSomebodyElse)
            LetAccountOwnerTakeOver(found);
        else
            GiveAccountToPresentPlayer(account, found, joinsAccount: next == NextPlayer.SameJoinsAccount);
    }

    /// <summary>
    /// Whether a login with a new social account is that of another player. It can only be the one who plays here if
    /// they are logged in by e-mail, have no social account, and did not say that they are somebody else.
    /// </summary>
    internal static bool IsSomebodyElse
    {
        get
        {
            var social = FacebookManager.Instance;
            var hasSocialAccount = social.MyId != FacebookManager.DefaultId;
            var isLoggedInByMail = UserProfile.UserEmail != None;
            var saysSo = social.IsSomebodyElse;
            return hasSocialAccount || !isLoggedInByMail || saysSo;
        }
    }

    private void LetAccountOwnerTakeOver(FoundAccount found)
    {
        var social = FacebookManager.Instance;
        if (!SwitchPlayer(found, coins: found.Row?.Number("Gold") ?? 0, NoteLogin))
        {
            social.EndLogin(isDone: false);
            return;
        }

        // What they left here may be behind their row: versions before this one could give a social account two roads.
        if (found.Row is { } furthest)
            KnownRows.NoteJoining(furthest.Text(IdColumn));
        FinishSocialLogin(hasRow: true);

        void NoteLogin()
        {
            social.WriteDownLogin();
            LogOutOfMailAccount();
            LastMail = None;
        }
    }

    /// <param name="joinsAccount">The account has progress in the cloud, of which that on this device becomes a
    /// part.</param>
    private void GiveAccountToPresentPlayer(string account, FoundAccount found, bool joinsAccount)
    {
        var isFirstLogin = Settings.GetInt(GiftTakenKey) == 0;
        var bringsCoins = isFirstLogin && found.State == AccountState.New;

        FacebookManager.Instance.WriteDownLogin();
        if (joinsAccount)
        {
            NoteFirstAccountTakesOver();
            var isCloudAhead = found.Row?.Number("LastUnlockedLevel") > UserProfile.LastUnlockedLevel;
            if (isCloudAhead)
                EndEvents();
        }

        if (bringsCoins)
            UserProfile.AddCoins(CoinsOfFirstLogin, source: UserProfile.FreeCoinsSource);
        SetFacebookIdOfLevels(account);
        if (found.Row is { } row)
            KnownRows.NoteJoining(row.Text(IdColumn));

        FinishSocialLogin(hasRow: found.Row is not null);
        // The window tells first that the login is done, and then adds the coins to that.
        if (bringsCoins)
            FacebookLoginWindow.TellGift(CoinsOfFirstLogin);
    }

    /// <summary>Ends the events of this device. Those of the account go on in their place.</summary>
    private static void EndEvents()
    {
        LevelGiftEventController.Instance.ForgetEvent();
        LevelGiftEventClock.Instance.StopTimer();
        BlastTournamentController.Instance.ResetTournament();
        StarTournamentController.Instance.ResetTournament();
        GhostTournamentController.Instance.ResetTournament();
        LevelTournamentManager.Instance.End();
        TrophyTournamentManager.Instance.Forget();
    }

    /// <param name="hasRow">The account has a row in the cloud: the player waits until its progress has come
    /// down.</param>
    private void FinishSocialLogin(bool hasRow)
    {
        Settings.SetInt(GiftTakenKey, 1);
        FacebookManager.Instance.EndLogin(isDone: true);
        if (hasRow)
        {
            BeginSync(UserProfile.PlayerId);
        }
        else
        {
            UpdateProfile();
            EndWait(LoginWait);
        }

        CatchUp.SeeLoginThrough();
    }
}
