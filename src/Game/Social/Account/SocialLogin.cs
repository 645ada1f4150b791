using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs a player in with an account of the friends' network: looks up to whom it leads, and decides who plays from now
/// on. <see cref="SocialLoginEnd"/> does what follows. Nothing changes before the cloud has answered.
/// </summary>
internal static class SocialLogin
{
    /// <param name="account">The social account that logs in.</param>
    /// <param name="previousAccount">The one that this device had before.</param>
    internal static void Begin(string account, string previousAccount)
    {
        if (CloudAccess.WaitsForSession(FindAgain))
            return;
        CurrentLogin.IgnoreEarlier();
        // Who is logged in already plays on meanwhile.
        if (!FacebookManager.Instance.IsLoggedIn())
            CurrentLogin.Wait();
        // Whoever leaves needs an id: without one they could not be found again.
        if (PlayerIdentity.WaitsForId(FindAgain, failed: CurrentLogin.IfStillCurrent<RequestStatus>(_ => Fail())))
            return;

        var here = DevicePlayers.Copy();
        Online.Ask(
            "look up PL_UserProfile",
            services => FindPlayer(services, account, here),
            CurrentLogin.IfStillCurrent<Answer<FoundAccount>>(answer =>
            {
                if (answer.Value is { } found)
                    TakeAccount(account, previousAccount, found);
                else
                    Fail();
            })
        );

        void FindAgain() => Begin(account, previousAccount);
    }

    private static async Task<FoundAccount> FindPlayer(Services services, string account, DevicePlayers here)
    {
        var key = new Row { [ProfileColumn.SocialId] = account };
        var rows = await TablePages
            .ReadAll(services.Tables, AccountRow.Table, key, AccountRow.SocialIndex)
            .ConfigureAwait(false);
        return await AccountLookup
            .FindPlayerAndSaveGuest(services, AccountRow.LeaveOutEnded(rows), here)
            .ConfigureAwait(false);
    }

    /// <summary>
    /// The same for editions in which the makers' server asks for it: the rules of the game are fetched first.
    /// </summary>
    internal static void BeginByServer(string account)
    {
        // No account has this id: whoever logs in is never taken for the one who had logged in before.
        const string unknownPreviousAccount = "1";
        MakersConstants.Fetch();
        Begin(account, unknownPreviousAccount);
    }

    /// <summary>There is no connection, and nothing has changed.</summary>
    internal static void Fail()
    {
        CloudWait.Instance.End(CloudWait.Login);
        FacebookManager.Instance.LatestLogin.End(isDone: false);
    }

    private static void TakeAccount(string account, string previousAccount, FoundAccount found)
    {
        // Whoever logs in to their own account again stays, whatever its rows say: if it has several, they become one.
        var next = account == previousAccount ? NextPlayer.Same : NextPlayers.After(found.State);
        if (next == NextPlayer.Unclear)
            next = IsNewAccountOfSomebodyElse ? NextPlayer.AccountOwner : NextPlayer.Same;

        if (next == NextPlayer.AccountOwner)
            SocialLoginEnd.LetAccountOwnerTakeOver(found);
        else
            SocialLoginEnd.GiveAccountToPresentPlayer(
                account,
                found,
                joinsAccount: next == NextPlayer.SameJoinsAccount
            );
    }

    /// <summary>
    /// Whether somebody who logs in with a new account is another player than the one here. So is everybody who says
    /// so, and everybody whom the account can't belong to.
    /// </summary>
    internal static bool IsNewAccountOfSomebodyElse =>
        !PresentPlayer.MayBeLoggingIn || FacebookManager.Instance.LatestLogin.Claim == LoginClaim.SomebodyElse;
}
