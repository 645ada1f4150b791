using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs somebody in with their account of the friends' network. It looks up in the cloud whose progress the account
/// leads to, and decides who plays from now on: the owner of that, or the present player, who plays here already.
/// <see cref="SocialLoginEnd"/> does what follows. Nothing changes before the cloud has answered.
/// </summary>
/// <remarks>
/// Who is who in a login:
/// <list type="bullet">
/// <item>The person logs in, with an account of the friends' network.</item>
/// <item>The account's owner is the player to whose progress it leads: a row in the cloud.</item>
/// <item>The present player plays on this device as the login begins. That may be the same one.</item>
/// </list>
/// </remarks>
internal static class SocialLogin
{
    private static FriendsLogin LatestLogin => FacebookManager.Instance.LatestLogin;

    /// <param name="person">Who logs in, as the friends' network knows them.</param>
    internal static void Begin(Person person)
    {
        if (CloudAccess.DeferUntilSessionOpens(() => Begin(person)))
            return;
        CurrentLogin.StartNew();
        // Somebody who is logged in since an earlier start plays on until the cloud answers. All others have to wait.
        if (!FacebookManager.Instance.IsLoggedIn())
            CurrentLogin.ShowWait();

        // The present player may have to leave, and needs an id: without one they could not be found again.
        PlayerIdentity.Fetch(
            CurrentLogin.IfStillCurrent<RequestStatus>(status =>
            {
                if (status == RequestStatus.Success)
                    LookUp(person);
                else
                    LatestLogin.Fail();
            })
        );
    }

    private static void LookUp(Person person)
    {
        var accountBefore = SocialAccount.Id;
        var here = DevicePlayers.Capture();
        Online.Send(
            "look up PL_UserProfile",
            services => FindPlayer(services, person.Id, here),
            CurrentLogin.IfStillCurrent<Answer<FoundAccount>>(answer =>
            {
                if (answer.Value is { } found)
                    TakeAccount(person, found, isSameAccount: person.Id == accountBefore);
                else
                    LatestLogin.Fail();
            })
        );
    }

    /// <summary>Runs beside the game.</summary>
    private static async Task<FoundAccount> FindPlayer(Services services, string account, DevicePlayers here)
    {
        var key = new Row { [ProfileColumn.SocialId] = account };
        var rows = await TablePages
            .ReadAll(services.Tables, AccountRow.Table, key, AccountRow.SocialIndex)
            .ConfigureAwait(false);
        return await AccountLookup
            .FindPlayerAndSaveGuest(services, AccountRow.ExcludeEnded(rows), here)
            .ConfigureAwait(false);
    }

    /// <param name="isSameAccount">The present player has logged in to their own account again. They play on, even if
    /// the account leads to several rows: these are merged.</param>
    private static void TakeAccount(Person person, FoundAccount found, bool isSameAccount)
    {
        var next = isSameAccount
            ? NextPlayer.CurrentPlayer
            : NextPlayerChoice.Choose(found.State, CanCurrentPlayerAddAccount);
        if (next == NextPlayer.AccountOwner)
            SocialLoginEnd.SwitchToAccountOwner(person, found);
        else
            SocialLoginEnd.GiveAccountToCurrentPlayer(
                person,
                found,
                joinsAccount: next == NextPlayer.CurrentPlayerJoinsAccount
            );
    }

    /// <summary>
    /// Whether the present player, who has an account already, may add a new one: only if theirs is by e-mail, and if
    /// they have not said that the new one is somebody else's.
    /// </summary>
    internal static bool CanCurrentPlayerAddAccount =>
        CurrentPlayer.HasOnlyMailAccount && LatestLogin.Claim != LoginClaim.SomebodyElse;
}
