using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Goes on after a login with an account of the friends' network, once it is clear who plays from now on: either the
/// account's owner takes over the device, or whoever plays here has the account from now on.
/// </summary>
/// <remarks>
/// A player's progress stands in their row in the cloud. If a player turns out to have two, the next synchronisation
/// merges them into one.
/// </remarks>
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

        // The files that they left here may belong to another row than their account: versions before this one could
        // give a player two.
        MergeWith(found.Row);
        Finish(waitsForProgress: true, bringsCoins: false);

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
        Finish(waitsForProgress: found.Row is not null, bringsCoins: isNewAccount && !FirstLoginGift.IsOver);
    }

    /// <summary>If the account has come further than this device, its events take the place of those here.</summary>
    private static void EndEventsIfBehind(Row? accountRow)
    {
        var accountLevel = accountRow?.Number(ProfileColumn.LastUnlockedLevel) ?? 0;
        if (accountLevel > UserProfile.LastUnlockedLevel)
            EventReset.EndAll();
    }

    /// <summary>
    /// Has the account's row merged with that of whoever plays here now. Nothing happens if it has none, or if both are
    /// the same.
    /// </summary>
    private static void MergeWith(Row? accountRow)
    {
        if (accountRow is not null)
            KnownRowStore.AddRowToMerge(accountRow.Text(CloudRow.IdColumn));
    }

    /// <param name="waitsForProgress">
    /// A synchronisation follows. A player who waits for the login waits for that, too, until the wait times out.
    /// </param>
    /// <param name="bringsCoins">The player gets coins for this login.</param>
    private static void Finish(bool waitsForProgress, bool bringsCoins)
    {
        // The upload below takes the coins along.
        if (bringsCoins)
            FirstLoginGift.Give();
        // Whether or not this login has brought any, no later one does.
        FirstLoginGift.End();

        // The window of the login tells that it is done, and then adds the coins to that.
        Social.LatestLogin.End(isDone: true);
        if (bringsCoins)
            FirstLoginGift.Show();

        if (waitsForProgress)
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
