using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Brings a device and all rows of its player's social account together. There may be several: two devices may have
/// come to the account at the same moment, or one was cut off before it had brought everything along.
/// </summary>
internal sealed class SocialAccountSync(ITables tables)
{
    /// <summary>
    /// Does what <see cref="AccountSync.Sync"/> does, and joins another row of the social account, if there is one.
    /// Only one row joins with each call.
    /// </summary>
    internal async Task<AccountAnswer?> SyncAll(DeviceReport report)
    {
        var own = await new AccountSync(tables).Sync(report).ConfigureAwait(false);
        if (own is null || own.OwnEnded is not null || report.SocialId.Length == 0)
            return own;
        if (await FindRowToJoin(report, own.Id).ConfigureAwait(false) is not { } other)
            return own;

        var joined = await new AccountJoining(tables).Join(report, other).ConfigureAwait(false);
        return joined is null ? own : joined with { Gift = joined.Gift + own.Gift };
    }

    /// <summary>
    /// Another row of the player's social account that has not ended, or from which this device has still to bring
    /// levels and purchases along.
    /// </summary>
    private async Task<string?> FindRowToJoin(DeviceReport report, string ownId)
    {
        Row? from = null;
        do
        {
            var page = await tables
                .Query(
                    AccountRow.Table,
                    AccountRow.SocialIndex,
                    new Row { [ProfileColumn.SocialId] = report.SocialId },
                    from
                )
                .ConfigureAwait(false);
            if (page.Rows.FirstOrDefault(IsToJoin) is { } found)
                return found.Text(AccountRow.IdColumn);
            from = page.Next;
        } while (from is not null);

        return null;

        bool IsToJoin(Row row)
        {
            var id = row.Text(AccountRow.IdColumn);
            var isBroughtAlong = report.Inherited.Contains(id);
            var hasEndedForOwn = row.Text(AccountRow.SuccessorColumn) == ownId;
            return id != ownId && (!AccountRow.HasEnded(row) || (hasEndedForOwn && !isBroughtAlong));
        }
    }
}
