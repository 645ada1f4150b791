using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Goes on after a login with an account of the friends' network, once it is clear who plays from now on: either the
/// account's owner takes over the device, or whoever plays here has the account from now on.
/// </summary>
internal static class SocialLoginEnd
{
    private static FacebookManager Social => FacebookManager.Instance;

    internal static void SwitchToAccountOwner(Person owner, FoundAccount found)
    {
        var coins = found.Row?.Number(ProfileColumn.Coins) ?? 0;
        if (!PlayerSwitch.Switch(found, coins, NoteLogin))
        {
            Social.LatestLogin.End(isDone: false);
            return;
        }

        // What they left here may be behind their row: versions before this one could give an account two rows.
        MergeWith(found.Row);
        Finish(hasRow: true, bringsCoins: false);

        void NoteLogin()
        {
            Social.StoreLogin(owner);
            MailAccount.LogOut();
            MailAccount.LastAddress = CloudRow.MissingText;
        }
    }

    /// <param name="joinsAccount">The account has progress in the cloud, of which that on this device becomes a
    /// part.</param>
    internal static void GiveAccountToCurrentPlayer(Person player, FoundAccount found, bool joinsAccount)
    {
        Social.StoreLogin(player);
        LevelRecordIds.SetSocialId(player.Id);
        if (joinsAccount)
        {
            FirstAccount.BeginTakeover();
            EndEventsIfBehind(found.Row);
        }

        MergeWith(found.Row);
        var isNewAccount = found.State == AccountState.New;
        Finish(hasRow: found.Row is not null, bringsCoins: isNewAccount && !FirstLoginGift.IsOver);
    }

    /// <summary>If the account has come further than this device, its events take the place of those here.</summary>
    private static void EndEventsIfBehind(Row? accountRow)
    {
        var accountLevel = accountRow?.Number(ProfileColumn.LastUnlockedLevel) ?? 0;
        if (accountLevel > UserProfile.LastUnlockedLevel)
            EventReset.EndAll();
    }

    /// <summary>
    /// The next synchronisation merges the account's row, if it has one, with that of whoever plays here now.
    /// </summary>
    private static void MergeWith(Row? accountRow)
    {
        if (accountRow is not null)
            KnownRowStore.AddToMerge(accountRow.Text(CloudRow.IdColumn));
    }

    /// <param name="hasRow">The account has a row in the cloud: the player waits until its progress has come
    /// down.</param>
    /// <param name="bringsCoins">The player gets coins for this login.</param>
    private static void Finish(bool hasRow, bool bringsCoins)
    {
        // The upload below takes the coins along.
        if (bringsCoins)
            FirstLoginGift.Give();
        // Whether or not this login has brought any, no later one does.
        FirstLoginGift.End();

        // The window of the login tells that it is done.
        Social.LatestLogin.End(isDone: true);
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
        // That window adds the coins to what it has told.
        if (bringsCoins)
            FirstLoginGift.Show();
    }
}
