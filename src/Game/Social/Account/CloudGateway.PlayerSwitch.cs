using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Hands the device over to another player after a login. Whoever played before keeps everything, on this device and in
/// the cloud.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// Changes everything in one frame: a game that ends here has changed hands wholly or not at all.
    /// </summary>
    /// <param name="found">Who comes.</param>
    /// <param name="coins">Their coins, as far as the cloud has told.</param>
    /// <param name="noteLogin">Writes down which account is logged in.</param>
    /// <returns>False if the progress of either player could not be kept apart: then nothing has changed, and the
    /// player was told.</returns>
    private bool SwitchPlayer(FoundAccount found, int coins, Action noteLogin)
    {
        // First: a window that closes may still pay the player who has opened it.
        ScreenStack.Instance.CloseAllBut(LoginGate.Connection);
        UploadOnceMore();
        var before = UserProfile.PlayerId;
        // Asked now, for noteLogin gives the device an account.
        var wasGuest = NextPlayers.IsGuest;
        var isKept = found.MayTakeOver && PlayerArchive.KeepFiles(before);
        // Also if somebody returns, who has an id: should their settings ever be lost, they would become whoever was
        // here first.
        if (!isKept || !ForgetPlayerId())
        {
            if (isKept)
                PlayerArchive.Forget(before);
            RefuseSwitch();
            return false;
        }

        // Before LoadPlayer, which writes the account into the file of whoever comes.
        noteLogin();
        LoadPlayer(found.Player, coins);
        // Now, for the cloud may take its time, or not answer at all.
        DrawRoad(showsPlayer: true);
        // What a guest has reached becomes the newcomer's. After LoadPlayer, which replaces the list of rows to join.
        if (wasGuest)
            KnownRows.NoteJoining(before);
        TellUserChanged(true);
        return true;
    }

    private void RefuseSwitch()
    {
        EndWait(LoginWait, false);
        // Also the window of the login: it would say that all went well.
        ScreenStack.Instance.CloseAllBut("");
        ScreenStack.Instance.ShowMessage("txt_error", "msg_savingStopped", true);
    }

    /// <summary>
    /// Tells the cloud all that it does not know yet of the player who leaves. Whether that arrives or not, their files
    /// stay here.
    /// </summary>
    private void UploadOnceMore() => Online.Ask("save the player who leaves", SaveWhoLeaves(), isWrite: true);

    /// <summary>
    /// Takes down now what is to be told of the player who plays here, and tells it when it is called.
    /// </summary>
    /// <returns>A request that ends with false if nothing was told.</returns>
    private Func<Services, Task<bool>> SaveWhoLeaves()
    {
        // What is to be erased must not be told again.
        if (UserProfile.PlayerId.Length == 0 || ErasureRequest.IsDue)
            return static _ => Task.FromResult(true);
        var report = CountAndReport() with { NewRow = FirstProfileRow(), Updates = TakeUpdates() };
        var levels = UserProfile.LevelRecords.ToArray();
        var changes = ChangesToTellNow();
        var saved = PlayerFiles.Current.WhenSaved();
        return async services =>
        {
            // What is not on disk may be forgotten here, and nobody can leave then.
            if (!await saved.ConfigureAwait(false))
                return false;
            var rows = new AccountRows(services.Tables);
            var player = (await rows.Sync(report).ConfigureAwait(false))?.Id ?? report.Id;
            await GiveLevels(services.Tables, player, levels).ConfigureAwait(false);
            foreach (var change in changes)
            {
                if (await change.Upload(services.Tables, player).ConfigureAwait(false) is not { } other)
                    continue;
                // Nothing was written: the account leads to another row, which must become one with the player's first.
                await rows.Join(report, other).ConfigureAwait(false);
                await change.Upload(services.Tables, player).ConfigureAwait(false);
            }

            return true;
        };
    }

    /// <summary>
    /// Of all changes that wait for the cloud, those that cannot wait until the player returns. A guest never returns,
    /// and must take along what they have bought. By e-mail players find their way back only if their account leads
    /// here; but as long as another account is still to be joined, it may lead to more than lies here.
    /// </summary>
    private PendingChange[] ChangesToTellNow() =>
        [
            .. PendingChanges.Where(one =>
                one.Table == PurchaseTable || (one.Table == MailTable && KnownRows.Current.Joining.Count == 0)
            ),
        ];
}
