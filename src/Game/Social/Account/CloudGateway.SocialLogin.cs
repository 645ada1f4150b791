using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs a player in with an account of the friends' network: looks up to whom it leads, and then either goes on with
/// whoever plays here, or hands the device over. Nothing changes before the cloud has answered.
/// </summary>
public sealed partial class CloudGateway
{
    private const float LookUpTimeout = 15;
    private const int GiftOfFirstLogin = 15;

    /// <summary>Settings key: 1 once somebody has logged in here. The first login brings coins.</summary>
    internal const string GiftTakenKey = "IsFirstTimeLoggedIn";

    /// <summary>
    /// Settings key: 1 while the first account of this device takes over its progress, and 2 after that.
    /// </summary>
    private const string FirstAccountKey = "IsDefaultLogin";

    /// <summary>
    /// How many logins have begun or were given up since the start, by any kind of account. Only the latest one counts.
    /// </summary>
    private int logins;

    // ---- One login at a time ----

    /// <summary>
    /// Drops an answer if another login has begun since, or another player has taken over the device.
    /// </summary>
    internal Action<T> IfSameLogin<T>(Action<T> then)
    {
        var begun = logins;
        return IfSamePlayer<T>(answer =>
        {
            if (begun == logins)
                then(answer);
        });
    }

    /// <summary>
    /// To be called before another login begins, and when the player was told that there is no connection: a late
    /// answer must not log anybody in.
    /// </summary>
    internal void GiveUpLogin()
    {
        logins++;
        EndWait(LoginWait, false);
    }

    /// <summary>
    /// Keeps the player from the game once they have said who they are: a level that they began now could be lost with
    /// the answer.
    /// </summary>
    internal void WaitForLogin()
    {
        if (Constants.IsCloudEnabled)
            BeginWait(LoginWait, true, LookUpTimeout);
    }

    /// <summary>There is no connection, and nothing has changed.</summary>
    internal void FailLogin()
    {
        EndWait(LoginWait, false);
        FacebookManager.Instance.EndLogin(false);
    }

    // ---- Looking up the account ----

    /// <param name="account">The social account that logs in.</param>
    /// <param name="previousFacebookId">The one that this device had before.</param>
    public void FindSocialAccount(string account, string previousFacebookId)
    {
        if (WaitsForUser(() => FindSocialAccount(account, previousFacebookId)))
            return;
        logins++;
        // Who is logged in already plays on meanwhile.
        if (!FacebookManager.Instance.IsLoggedIn())
            WaitForLogin();
        // Whoever leaves needs an id: without one they could not be found again.
        if (
            WaitsForId(
                () => FindSocialAccount(account, previousFacebookId),
                IfSameLogin<RequestStatus>(_ => FailLogin())
            )
        )
            return;
        var here = PlayersHere();
        Online.Ask(
            "look up PL_UserProfile",
            async services =>
            {
                var rows = await RowsOf(
                        services.Tables,
                        AccountRows.Table,
                        new Row { ["FB_Id"] = account },
                        AccountRows.SocialIndex
                    )
                    .ConfigureAwait(false);
                return await FindPlayer(services, AccountRows.NotEndedOf(rows), here).ConfigureAwait(false);
            },
            IfSameLogin<Answer<FoundAccount>>(answer =>
            {
                if (answer.Value is { } found)
                    TakeSocialAccount(account, previousFacebookId, found);
                else
                    FailLogin();
            })
        );
    }

    /// <summary>
    /// The same for editions in which the makers' server asks for it: the rules of the game are fetched first.
    /// </summary>
    public void FindSocialAccountByServer(string account)
    {
        FetchConstants();
        FindSocialAccount(account, UserProfile.PreviousFacebookId);
    }

    // ---- Who plays from now on ----

    private void TakeSocialAccount(string account, string previousAccount, FoundAccount found)
    {
        // Whoever logs in to their own account again stays, whatever its rows say: if it has several, they become one.
        var next = account == previousAccount ? NextPlayer.Same : NextPlayers.After(found.State);
        var isSomebodyElse = next == NextPlayer.Returns || (next == NextPlayer.Unclear && IsSomebodyElse);
        if (isSomebodyElse)
            LetTakeOver(found);
        else
            LetGoOn(account, found, isJoining: next == NextPlayer.Joins);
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

    /// <summary>The account's player takes over the device.</summary>
    private void LetTakeOver(FoundAccount found)
    {
        var social = FacebookManager.Instance;
        if (!SwitchPlayer(found, found.Row?.Number("Gold") ?? 0, NoteLogin))
        {
            social.EndLogin(false);
            return;
        }

        // What they left here may be behind their row: versions before this one could give a social account two roads.
        if (found.Row is { } furthest)
            KnownRows.NoteJoining(furthest.Text(IdColumn));
        EndLogin(hasRow: true);

        void NoteLogin()
        {
            social.WriteDownLogin();
            LogOutOfMailAccount();
            LastMail = None;
        }
    }

    /// <summary>Whoever plays here goes on, and the account is theirs.</summary>
    /// <param name="isJoining">The account has progress in the cloud, of which that on this device becomes a
    /// part.</param>
    private void LetGoOn(string account, FoundAccount found, bool isJoining)
    {
        var isFirstLogin = Settings.GetInt(GiftTakenKey) == 0;
        var bringsGift = isFirstLogin && found.State == AccountState.New;
        FacebookManager.Instance.WriteDownLogin();
        if (isJoining)
        {
            Settings.SetInt(FirstAccountKey, 1);
            var isAheadInCloud = found.Row?.Number("LastUnlockedLevel") > UserProfile.LastUnlockedLevel;
            if (isAheadInCloud)
                EndEvents();
        }

        if (bringsGift)
            UserProfile.AddCoins(GiftOfFirstLogin, source: UserProfile.FreeCoinsSource);
        SetFacebookIdOfLevels(account);
        if (found.Row is { } row)
            KnownRows.NoteJoining(row.Text(IdColumn));
        EndLogin(hasRow: found.Row is not null);
        if (bringsGift)
            FacebookLoginWindow.TellGift(GiftOfFirstLogin);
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
    private void EndLogin(bool hasRow)
    {
        Settings.SetInt(GiftTakenKey, 1);
        FacebookManager.Instance.EndLogin(true);
        if (hasRow)
        {
            BeginSync(UserProfile.PlayerId);
        }
        else
        {
            UpdateProfile();
            EndWait(LoginWait, false);
        }

        CatchUp.SeeLoginThrough();
    }
}
