using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Goes on after a login with an account of the friends' network, once it is clear who plays from now on: either the
/// account's owner takes over the device, or whoever plays here has the account from now on.
/// </summary>
internal static class SocialLoginEnd
{
    private static FacebookManager Social => FacebookManager.Instance;

    internal static void LetAccountOwnerTakeOver(Person owner, FoundAccount found)
    {
        var coins = found.Row?.Number(ProfileColumn.Coins) ?? 0;
        if (!PlayerSwitch.Switch(found, coins, NoteLogin))
        {
            Social.LatestLogin.End(isDone: false);
            return;
        }

        // What they left here may be behind their row: versions before this one could give an account two rows.
        if (found.Row is not null)
            MergeWith(found.Row);
        Finish(hasRow: true);

        void NoteLogin()
        {
            Social.NoteLogin(owner);
            MailAccount.LogOut();
            MailAccount.LastAddress = CloudRow.MissingText;
        }
    }

    /// <param name="joinsAccount">The account has progress in the cloud, of which that on this device becomes a
    /// part.</param>
    internal static void GiveAccountToPresentPlayer(Person player, FoundAccount found, bool joinsAccount)
    {
        Social.NoteLogin(player);
        LevelRecordIds.SetSocialId(player.Id);
        if (joinsAccount)
        {
            FirstAccount.BeginTakeover();
            EndEventsIfBehind(found.Row);
        }

        if (found.Row is not null)
            MergeWith(found.Row);

        var hasRow = found.Row is not null;
        var bringsCoins = found.State == AccountState.New && !FirstLoginGift.IsOver;
        if (bringsCoins)
            FinishWithGift(hasRow);
        else
            Finish(hasRow);
    }

    /// <summary>
    /// The upload in <see cref="Finish"/> takes the coins along, and the window of the login must say that it is done
    /// before it can tell of them.
    /// </summary>
    private static void FinishWithGift(bool hasRow)
    {
        FirstLoginGift.Give();
        Finish(hasRow);
        FirstLoginGift.Tell();
    }

    /// <summary>If the account has come further than this device, its events take the place of those here.</summary>
    private static void EndEventsIfBehind(Row? accountRow)
    {
        var accountLevel = accountRow?.Number(ProfileColumn.LastUnlockedLevel) ?? 0;
        if (accountLevel > UserProfile.LastUnlockedLevel)
            EventReset.EndAll();
    }

    /// <summary>The next synchronisation merges the account's row with that of whoever plays here now.</summary>
    private static void MergeWith(Row accountRow) => OwnRows.AddToMerge(accountRow.Text(CloudRow.IdColumn));

    /// <param name="hasRow">The account has a row in the cloud: the player waits until its progress has come
    /// down.</param>
    private static void Finish(bool hasRow)
    {
        FirstLoginGift.End();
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
    }
}
