using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Exchanges coins with the player's row in the cloud: sends what this device has counted, and takes over the coins
/// that come back. If the row has ended, the player also gets the id of its heir.
/// </summary>
internal static class ProfileExchange
{
    /// <summary>
    /// The cloud can be reached, and the player's files have been read. Before that, all their coins would seem to have
    /// been spent.
    /// </summary>
    internal static bool CanSend =>
        CloudAccess.IsAvailable && UserProfile.Instance != null && UserProfile.Instance.IsLoaded;

    /// <summary>
    /// Counts the coins that have come and gone, saves the count, and puts it into a report for the player's row.
    /// </summary>
    internal static DeviceReport CountAndReport()
    {
        var syncState = CoinSync.Current.CountChanges();
        return new DeviceReport(UserProfile.PlayerId, syncState.Known, syncState.Book, UserProfile.LastUnlockedLevel)
        {
            FirstCoinsName = syncState.FirstCoinsName,
            IsGuests = FirstAccount.IsWishOfGuest,
        };
    }

    // ---- Sending a report ----

    /// <summary>Sends a report to the player's own row.</summary>
    /// <param name="what">The request's name, for testers.</param>
    /// <param name="answered">
    /// Called when all is taken over, or the request has failed. Refused if somebody else plays here by then.
    /// </param>
    /// <param name="retries">How often to ask again if no answer comes.</param>
    internal static void SendToRow(
        string what,
        DeviceReport report,
        Action<Answer<AccountSyncResult?>> answered,
        int retries = 0
    ) => Send(what, report, tables => new AccountSync(tables).Sync(report), answered, retries);

    /// <summary>
    /// Synchronises the player's row, and others of theirs with it. If no answer comes, it is asked for again.
    /// </summary>
    /// <param name="exchange">Brings the report to these rows. It runs beside the game, once the coins in the report
    /// are on disk here.</param>
    internal static void Synchronise(
        string what,
        DeviceReport report,
        Func<ITables, Task<AccountSyncResult?>> exchange,
        Action<Answer<AccountSyncResult?>> answered
    ) => Send(what, report, exchange, answered, RetryingRequest.MaxRetries);

    private static void Send(
        string what,
        DeviceReport report,
        Func<ITables, Task<AccountSyncResult?>> exchange,
        Action<Answer<AccountSyncResult?>> answered,
        int retries
    )
    {
        var saved = PlayerFiles.Current.WhenSaved();
        RetryingRequest.Send(
            what,
            services => ExchangeOnceSaved(saved, () => exchange(services.Tables)),
            TakeAnswer,
            retries
        );

        void TakeAnswer(Answer<AccountSyncResult?> answer)
        {
            if (!answer.IsDone)
                CloudLog.WriteFailure(what, answer.Outcome);

            var doesSomebodyElsePlay = report.Id != UserProfile.PlayerId;
            if (doesSomebodyElsePlay)
            {
                answered(new Answer<AccountSyncResult?>(Outcome.Refused, Value: null));
                return;
            }

            if (answer.Value is { } account)
                ApplyCoinsAndId(account);
            answered(answer);
        }
    }

    /// <summary>
    /// The cloud must not know a count of coins that this device may still lose: the next coins would be counted under
    /// the same version, and the cloud would take them for known.
    /// </summary>
    private static async Task<AccountSyncResult?> ExchangeOnceSaved(
        Task<bool> saved,
        Func<Task<AccountSyncResult?>> exchange
    )
    {
        if (!await saved.ConfigureAwait(false))
            throw new RequestFailedException(Outcome.Refused, "the coins could not be saved here");
        return await exchange().ConfigureAwait(false);
    }

    private static void ApplyCoinsAndId(AccountSyncResult account)
    {
        // The player's row was merged into another one of theirs: they go on with that, and under its id.
        if (account.FormerRow is { } ended)
        {
            CoinSync.Current.MoveToHeir(ended, heir: account.Row);
            KnownRowStore.AddRowToInherit(ended.Text(CloudRow.IdColumn));
            UserProfile.SetPlayerId(account.Id);
        }
        else
        {
            CoinSync.Current.UpdateFromRow(account.Row);
        }

        // Another row was merged into the player's.
        if (account.MergedRow is { } merged)
            KnownRowStore.AddRowToInherit(merged.Text(CloudRow.IdColumn));
        GrantedCoins.Count(account.GrantedCoinCount);
    }
}
