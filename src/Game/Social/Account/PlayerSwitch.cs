using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hands the device over to another player after a login. Whoever played before keeps everything, on this device and in
/// the cloud. Only what a guest has reached becomes the newcomer's.
/// </summary>
internal static class PlayerSwitch
{
    /// <summary>Another player has taken over this device.</summary>
    internal static event Action? OnSwitched;

    /// <summary>
    /// Lets go of the player who leaves, lets in the one who comes, and then tells the game. All of that happens in one
    /// frame: a game that ends here has changed hands wholly or not at all.
    /// </summary>
    /// <param name="found">Who comes.</param>
    /// <param name="coins">Their coins, as far as the cloud has told.</param>
    /// <param name="storeLogin">Writes down which account is logged in.</param>
    /// <returns>
    /// False if the progress of whoever plays here could not be kept safe: then they go on, and were told.
    /// </returns>
    internal static bool Switch(FoundAccount found, int coins, Action storeLogin)
    {
        // A window that closes may still pay the player who has opened it, and the upload takes that along.
        ScreenStack.Instance.CloseAllExcept(LoginGate.LoginWindow);
        LeavingPlayer.Upload();

        var leavingId = UserProfile.PlayerId;
        var isGuestLeaving = NextPlayerChoice.IsGuest;
        var canLeave = found.MayTakeOver && ArchiveFiles(leavingId);
        if (!canLeave)
        {
            Refuse();
            return false;
        }

        var powersOfGuest = isGuestLeaving ? OwnedPowers.FindWonOrBought() : [];
        var endlessLivesOfGuest = isGuestLeaving ? (int)InfiniteLives.CheckTimeLeft() : 0;
        var isEventShown = MapController.Instance != null && !MapController.Instance.ShowsRoad;
        LoadPlayer(found.PlayerId, coins, storeLogin);
        if (isGuestLeaving)
            TakeFromGuest(leavingId, powersOfGuest, endlessLivesOfGuest);

        // The cloud may take its time, or not answer at all: the road shows at once what is known here, also if the
        // last player looked at the map of an event.
        if (isEventShown)
            EventExit.LeaveEvent();
        else
            MapAfterSync.DrawRoad(showsPlayer: true);
        Listeners.Call(OnSwitched);
        return true;
    }

    /// <summary>What a guest has reached becomes the newcomer's.</summary>
    /// <param name="endlessLives">Seconds for which the guest would have lost no life; 0 or less for none.</param>
    private static void TakeFromGuest(string guestId, List<(int Id, int Count)> powers, int endlessLives)
    {
        KnownRowStore.AddRowToMerge(guestId);
        // The cloud has neither powers nor endless lives that could be merged with the rows.
        foreach (var (id, count) in powers)
            OwnedPowers.Add(id, count);
        if (endlessLives > 0)
            RewardGiver.GiveInfiniteLives(endlessLives);
    }

    /// <summary>
    /// Keeps the files of the player who leaves for their return, and makes the device forget their id. Otherwise
    /// whoever comes would get that id, and with it their progress, if the settings were ever lost.
    /// </summary>
    /// <returns>False if either could not be done. Then the player has their files and their id as before.</returns>
    private static bool ArchiveFiles(string leavingId)
    {
        if (!PlayerArchive.ArchiveFiles(leavingId))
            return false;
        if (PlayerIdentity.Reset())
            return true;

        // The player stays, and needs no copy.
        PlayerArchive.DeleteFilesAtFrameEnd(leavingId);
        return false;
    }

    private static void LoadPlayer(string playerId, int coins, Action storeLogin)
    {
        // The account is written into the file of whoever comes, so it has to be known when that is loaded.
        storeLogin();
        PlayerLoading.Load(playerId, coins);
    }

    private static void Refuse()
    {
        CloudWait.Instance.End(CloudWait.Login);
        // Also the window of the login: it would say that the login needs an internet connection.
        ScreenStack.Instance.CloseAll();
        SaveMonitor.Instance.ShowFailure();
    }
}
