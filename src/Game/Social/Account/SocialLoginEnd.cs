using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Goes on after a login with an account of the friends' network, once it is clear who plays from now on: either the
/// account's owner takes over the device, or whoever plays here has the account from now on.
/// </summary>
internal static class SocialLoginEnd
{
    private const int CoinsOfFirstLogin = 15;

    /// <summary>Settings key: 1 once somebody has logged in here. The first login brings coins.</summary>
    internal const string GiftTakenKey = "IsFirstTimeLoggedIn";

    internal static void LetAccountOwnerTakeOver(FoundAccount found)
    {
        var social = FacebookManager.Instance;
        if (!PlayerSwitch.Switch(found, coins: found.Row?.Number(ProfileColumn.Coins) ?? 0, NoteLogin))
        {
            social.LatestLogin.End(isDone: false);
            return;
        }

        // What they left here may be behind their row: versions before this one could give a social account two roads.
        JoinRowOf(found);
        Finish(hasRow: true);

        void NoteLogin()
        {
            social.LatestLogin.StoreNewcomer();
            MailAccount.LogOut();
            MailAccount.LastAddress = CloudRow.MissingText;
        }
    }

    /// <param name="joinsAccount">The account has progress in the cloud, of which that on this device becomes a
    /// part.</param>
    internal static void GiveAccountToPresentPlayer(string account, FoundAccount found, bool joinsAccount)
    {
        var isFirstLogin = Settings.GetInt(GiftTakenKey) == 0;
        var bringsCoins = isFirstLogin && found.State == AccountState.New;

        FacebookManager.Instance.LatestLogin.StoreNewcomer();
        if (joinsAccount)
        {
            FirstAccount.BeginTakeover();
            EndEventsIfBehind(found.Row);
        }

        if (bringsCoins)
            Wallet.Add(CoinsOfFirstLogin, CoinSource.Free);
        LevelRecordIds.SetSocialId(account);
        JoinRowOf(found);
        Finish(hasRow: found.Row is not null);
        // The window tells first that the login is done, and then adds the coins to that.
        if (bringsCoins)
            FacebookLoginWindow.TellGift(CoinsOfFirstLogin);
    }

    /// <summary>If the account has come further than this device, its events take the place of those here.</summary>
    private static void EndEventsIfBehind(Row? accountRow)
    {
        var accountLevel = accountRow?.Number(ProfileColumn.LastUnlockedLevel) ?? 0;
        if (accountLevel > UserProfile.LastUnlockedLevel)
            EventReset.EndAll();
    }

    /// <summary>The next synchronisation makes the account's row one with that of whoever plays here now.</summary>
    private static void JoinRowOf(FoundAccount found)
    {
        if (found.Row is { } row)
            KnownRows.AddRowToMerge(row.Text(CloudRow.IdColumn));
    }

    /// <param name="hasRow">The account has a row in the cloud: the player waits until its progress has come
    /// down.</param>
    private static void Finish(bool hasRow)
    {
        Settings.SetInt(GiftTakenKey, 1);
        FacebookManager.Instance.LatestLogin.End(isDone: true);
        if (hasRow)
        {
            ProfileSync.Begin();
        }
        else
        {
            ProfileUpload.Update();
            CloudWait.Instance.End(CloudWait.Login);
        }

        CloudGateway.Instance.CatchUp.WatchLogin();
    }
}
