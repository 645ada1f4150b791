using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs a player in with an account of the friends' network: looks up to whom it leads, and decides who plays from now
/// on. <see cref="SocialLoginEnd"/> does what follows. Nothing changes before the cloud has answered.
/// </summary>
internal static class SocialLogin
{
    private static FriendsLogin Login => FacebookManager.Instance.LatestLogin;

    /// <param name="newcomer">Who logs in. It may be whoever plays here.</param>
    internal static void Begin(Person newcomer)
    {
        if (CloudAccess.WaitsForSession(() => Begin(newcomer)))
            return;
        CurrentLogin.IgnoreEarlier();
        // Who is logged in already plays on meanwhile.
        if (!FacebookManager.Instance.IsLoggedIn())
            CurrentLogin.Wait();

        // Whoever plays here may have to leave, and needs an id: without one they could not be found again.
        PlayerIdentity.Fetch(
            CurrentLogin.IfStillCurrent<RequestStatus>(status =>
            {
                if (status == RequestStatus.Success)
                    LookUp(newcomer);
                else
                    Login.Fail();
            })
        );
    }

    private static void LookUp(Person newcomer)
    {
        var accountBefore = SocialAccount.Id;
        var here = DevicePlayers.Copy();
        Online.Ask(
            "look up PL_UserProfile",
            services => FindPlayer(services, newcomer.Id, here),
            CurrentLogin.IfStillCurrent<Answer<FoundAccount>>(answer =>
            {
                if (answer.Value is { } found)
                    TakeAccount(newcomer, found, isSameAccount: newcomer.Id == accountBefore);
                else
                    Login.Fail();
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
            .FindPlayerAndSaveGuest(services, AccountRow.LeaveOutEnded(rows), here)
            .ConfigureAwait(false);
    }

    /// <param name="isSameAccount">Somebody has logged in to their own account again. They stay, whatever its rows say:
    /// if it has several, they become one.</param>
    private static void TakeAccount(Person newcomer, FoundAccount found, bool isSameAccount)
    {
        var next = isSameAccount ? NextPlayer.Same : NextPlayers.After(found.State, IsNewAccountOfPresentPlayer);
        if (next == NextPlayer.AccountOwner)
            SocialLoginEnd.LetAccountOwnerTakeOver(newcomer, found);
        else
            SocialLoginEnd.GiveAccountToPresentPlayer(
                newcomer,
                found,
                joinsAccount: next == NextPlayer.SameJoinsAccount
            );
    }

    /// <summary>
    /// Whether a new account belongs to whoever plays here with another one: if that is only one by e-mail, they can
    /// add a social one, unless they have said that it is somebody else's.
    /// </summary>
    internal static bool IsNewAccountOfPresentPlayer =>
        PresentPlayer.HasOnlyMailAccount && Login.Claim != LoginClaim.SomebodyElse;
}
