using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs a player in with an account of the friends' network: looks up to whom it leads, and decides who plays from now
/// on. <c>CloudGateway.SocialProgress</c> does what follows. Nothing changes before the cloud has answered.
/// </summary>
public sealed partial class CloudGateway
{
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

        var here = CopyDevicePlayers();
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
        var key = new Row { [nameof(ProfileRow.FB_Id)] = account };
        var rows = await RowsOf(services.Tables, AccountRows.Table, key, AccountRows.SocialIndex).ConfigureAwait(false);
        return await FindPlayerAndSaveGuest(services, AccountRows.NotEndedOf(rows), here).ConfigureAwait(false);
    }

    /// <summary>
    /// The same for editions in which the makers' server asks for it: the rules of the game are fetched first.
    /// </summary>
    public void FindSocialAccountByServer(string account)
    {
        // No account has this id.
        const string unknownPreviousAccount = "1";
        FetchConstants();
        FindSocialAccount(account, unknownPreviousAccount);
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
        var isSomebodyElse = next == NextPlayer.AccountOwner || (next == NextPlayer.Unclear && IsLoginOfAnother);
        if (isSomebodyElse)
            LetAccountOwnerTakeOver(found);
        else
            GiveAccountToPresentPlayer(account, found, joinsAccount: next == NextPlayer.SameJoinsAccount);
    }

    /// <summary>
    /// Whether a login with a new social account is that of another player. It can only be the one who plays here if
    /// they are logged in by e-mail, have no social account, and did not say that they are somebody else.
    /// </summary>
    internal static bool IsLoginOfAnother
    {
        get
        {
            var social = FacebookManager.Instance;
            var hasSocialAccount = social.MyId != FacebookManager.DefaultId;
            var isLoggedInByMail = UserProfile.UserEmail != None;
            return hasSocialAccount || !isLoggedInByMail || social.ClaimsToBeSomebodyElse;
        }
    }
}
