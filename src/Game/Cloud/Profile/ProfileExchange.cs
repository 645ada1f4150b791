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
    /// The makers have granted coins, or taken some back, and the row's other values have not been written since.
    /// <see cref="SyncEnd"/> does that.
    /// </summary>
    internal static bool HasGrantedCoins { get; private set; }

    internal static void NoteRowWritten() => HasGrantedCoins = false;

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
        var count = CoinLedger.Current.CountChanges();
        return new DeviceReport(UserProfile.PlayerId, count.Known, count.Book, UserProfile.LastUnlockedLevel)
        {
            FirstCoinsName = count.FirstCoinsName,
        };
    }

    /// <summary>
    /// Sends a report as soon as the coins in it are on disk here, and takes over the coins and the id that come back.
    /// </summary>
    /// <param name="what">The request's name, for testers.</param>
    /// <param name="report">Of this device.</param>
    /// <param name="answered">Called when all is taken over. Refused if somebody else plays here by then.</param>
    /// <param name="retries">How often to ask again if no answer comes.</param>
    /// <param name="exchange">Brings the report to the player's rows, beside the game. None if it is for their own row
    /// only.</param>
    internal static void Send(
        string what,
        DeviceReport report,
        Action<Answer<AccountAnswer?>> answered,
        int retries = 0,
        Func<ITables, Task<AccountAnswer?>>? exchange = null
    )
    {
        exchange ??= tables => new AccountSync(tables).Sync(report);
        var saved = PlayerFiles.Current.WhenSaved();
        RepeatedRequest.Ask(
            what,
            async services =>
            {
                if (!await saved.ConfigureAwait(false))
                    throw new NotDoneException(Outcome.Refused, "the coins could not be saved here");
                return await exchange(services.Tables).ConfigureAwait(false);
            },
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure(what, answer.Outcome);
                var isSamePlayer = report.Id == UserProfile.PlayerId;
                if (!isSamePlayer)
                {
                    answered(new Answer<AccountAnswer?>(Outcome.Refused, Value: null));
                    return;
                }

                if (answer.Value is { } account)
                    TakeCoinsAndId(account);
                answered(answer);
            },
            retries
        );
    }

    private static void TakeCoinsAndId(AccountAnswer account)
    {
        if (account.FormerRow is { } ended)
        {
            CoinLedger.Current.MoveToHeir(ended, heir: account.Row);
            KnownRows.AddRowToInherit(ended.Text(CloudRow.IdColumn));
            UserProfile.KeepId(account.Id);
        }
        else
        {
            CoinLedger.Current.TakeFromRow(account.Row);
        }

        if (account.MergedRow is { } merged)
            KnownRows.AddRowToInherit(merged.Text(CloudRow.IdColumn));

        if (account.Gift == 0)
            return;
        HasGrantedCoins = true;
        // Coins that the makers grant count as a purchase.
        if (account.Gift > 0)
            ShopCounts.CountPurchase();
    }
}
