using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Exchanges coins with the player's row in the cloud: reports what this device has counted, and takes over the coins,
/// and the id, that come back.
/// </summary>
internal static class ProfileExchange
{
    /// <summary>
    /// The makers have granted coins, or taken some back, and the row has not been written since. The end of a
    /// synchronisation writes it then.
    /// </summary>
    internal static bool HasGrantedCoins { get; private set; }

    internal static void NoteRowWritten() => HasGrantedCoins = false;

    /// <summary>
    /// Nothing is sent before the player's files have been read: their coins would seem to have been spent.
    /// </summary>
    internal static bool CanSend =>
        CloudAccess.IsAvailable && UserProfile.Instance != null && UserProfile.Instance.IsLoaded;

    /// <summary>
    /// Counts the coins that have come and gone, saves the count, and makes of it what this device has to report.
    /// </summary>
    internal static DeviceReport CountAndReport()
    {
        var count = CoinLedger.Current.CountChanges();
        return new DeviceReport(UserProfile.PlayerId, count.Known, count.Book, UserProfile.LastUnlockedLevel)
        {
            FirstCoinsName = count.FirstCoinsName,
        };
    }

    /// <summary>Brings this device and the player's own row together.</summary>
    internal static void Sync(
        string what,
        DeviceReport report,
        Action<Answer<AccountAnswer?>> answered,
        int retries = 0
    ) => Send(what, report, tables => new AccountSync(tables).Sync(report), answered, retries);

    /// <summary>
    /// Sends a report as soon as the coins in it are on disk here, and takes the coins and the id that come back.
    /// </summary>
    /// <param name="what">The request's name, for testers.</param>
    /// <param name="report">Of this device.</param>
    /// <param name="talk">Brings the report to the player's rows. Runs beside the game.</param>
    /// <param name="answered">Called when all is taken over. Refused if somebody else plays here by then.</param>
    /// <param name="retries">How often to ask again if no answer comes.</param>
    internal static void Send(
        string what,
        DeviceReport report,
        Func<ITables, Task<AccountAnswer?>> talk,
        Action<Answer<AccountAnswer?>> answered,
        int retries = 0
    )
    {
        var saved = PlayerFiles.Current.WhenSaved();
        RepeatedRequest.Ask(
            what,
            async services =>
            {
                if (!await saved.ConfigureAwait(false))
                    throw new NotDoneException(Outcome.Refused, "the coins could not be saved here");
                return await talk(services.Tables).ConfigureAwait(false);
            },
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure(what, answer.Outcome);
                var isSamePlayer = report.Id == UserProfile.PlayerId;
                if (!isSamePlayer)
                    answer = new Answer<AccountAnswer?>(Outcome.Refused, null);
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
            KnownRows.AddToInherit(ended.Text(CloudRow.IdColumn));
            UserProfile.KeepId(account.Id);
        }
        else
        {
            CoinLedger.Current.TakeFromRow(account.Row);
        }

        if (account.MergedRow is { } joined)
            KnownRows.AddToInherit(joined.Text(CloudRow.IdColumn));

        if (account.Gift == 0)
            return;
        HasGrantedCoins = true;
        // Coins that the makers grant count as a purchase.
        if (account.Gift > 0)
            ShopCounts.CountPurchase();
    }
}
