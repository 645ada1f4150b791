using Pelloria.Engine;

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
        UploadLeavingPlayer();

        var leavingId = UserProfile.PlayerId;
        // Asked now, for noteLogin gives the device an account.
        var wasGuest = NextPlayers.IsGuest;
        if (!found.MayTakeOver || !PutFilesAside(leavingId))
        {
            RefuseSwitch();
            return false;
        }

        // Before LoadPlayer, which writes the account into the file of whoever comes.
        noteLogin();
        LoadPlayer(found.PlayerId, coins);
        // Now, for the cloud may take its time, or not answer at all.
        DrawRoad(showsPlayer: true);
        // What a guest has reached becomes the newcomer's. After LoadPlayer, which replaces the list of rows to join.
        if (wasGuest)
            KnownRows.NoteJoining(leavingId);
        TellUserChanged();
        return true;
    }

    /// <summary>
    /// Tells the cloud all that it does not know yet of the player who leaves. Whether that arrives or not, their files
    /// stay here.
    /// </summary>
    private void UploadLeavingPlayer()
    {
        if (CollectUnsavedPlayer() is { } unsaved)
            Online.Ask("save the player who leaves", unsaved.Upload, isWrite: true);
    }

    /// <summary>
    /// Keeps the files of the player who leaves for their return, and makes the device forget their id.
    /// </summary>
    /// <returns>False if either could not be done. Then nothing has changed.</returns>
    private bool PutFilesAside(string leavingId)
    {
        if (!PlayerArchive.KeepFiles(leavingId))
            return false;
        // Also if somebody returns, who has an id: should their settings ever be lost, they would become whoever was
        // here first.
        if (ForgetPlayerId())
            return true;
        PlayerArchive.Forget(leavingId);
        return false;
    }

    private void RefuseSwitch()
    {
        EndWait(LoginWait);
        // Also the window of the login: it would say that all went well.
        ScreenStack.Instance.CloseAllBut("");
        ScreenStack.Instance.ShowMessage("txt_error", "msg_savingStopped", true);
    }
}
