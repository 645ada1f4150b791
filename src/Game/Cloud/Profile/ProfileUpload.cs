namespace Pelloria.Game;

/// <summary>
/// Makes the player's row in the cloud, and brings it up to date. <see cref="ProfileExchange"/> sends it, and
/// <see cref="ProfileValues"/> says what is written there.
/// </summary>
internal static class ProfileUpload
{
    /// <summary>
    /// Makes the player's row, as the cloud has answered that there is none, and goes on with their levels.
    /// </summary>
    internal static void MakeRow()
    {
        // Once a player's data is to be erased, a new row would outlive it.
        if (ErasureRequest.IsDue || !ProfileExchange.CanSend || CloudAccess.DeferUntilSessionOpens(MakeRow))
            return;
        CloudOffer.Current.MarkNoOfferYet();
        var report = ProfileExchange.CountAndReport() with
        {
            NewRow = ProfileValues.CollectNewRow(),
            GetUpdates = ProfileValues.PrepareUpdates(),
        };
        ProfileExchange.SendToRow("make profile", report, answer =>
        {
            if (answer.IsDone)
                LevelDownload.Sync();
        });
    }

    /// <summary>
    /// Brings the player's row up to date. If that fails, <see cref="UnsentProgress"/> has it done later.
    /// </summary>
    /// <param name="opensNextLevel">The next level is about to be opened, and the row is to count it already.</param>
    internal static void Update(bool opensNextLevel = false)
    {
        if (!ProfileExchange.CanSend)
        {
            UnsentProgress.MarkProfileUnsent();
            return;
        }

        if (CloudAccess.DeferUntilSessionOpens(() => Update(opensNextLevel)))
            return;

        var report = ProfileExchange.CountAndReport() with
        {
            GetUpdates = ProfileValues.PrepareUpdates(opensNextLevel),
        };
        // If the last save failed, this one gets more tries.
        var retries = UnsentProgress.IsProfileUnsent ? RetryingRequest.MaxRetries : 0;
        ProfileExchange.SendToRow("save profile", report, OnUpdated, retries);
    }

    private static void OnUpdated(Answer<AccountSyncResult?> answer)
    {
        if (!answer.IsDone)
        {
            UnsentProgress.MarkProfileUnsent();
            return;
        }

        UnsentProgress.MarkProfileSent();
        if (answer.Value is not { } account)
        {
            // The cloud has no row of this player yet.
            MakeRow();
            return;
        }

        GrantedCoins.MarkReported();
        OwnLevels.DownloadListedIn(account.Row);
        PayingPlayerUpload.SendIfPaying();
        // The player has another row now. Its coins have come with this answer, and a synchronisation brings all else.
        if (account.HasMovedToHeir)
            ProfileSync.Begin();
    }
}
