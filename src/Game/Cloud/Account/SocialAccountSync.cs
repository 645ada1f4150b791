using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Synchronises a device with its player's row, and merges that row with others of the same social account. There may
/// be several: two devices may have come to the account at the same moment, or one was cut off in the middle of a
/// merge.
/// </summary>
internal sealed class SocialAccountSync(ITables tables)
{
    /// <summary>
    /// Does what <see cref="AccountSync.Sync"/> does, and merges another row of the social account, if there is one.
    /// Each call merges one row only.
    /// </summary>
    internal async Task<AccountSyncResult?> SyncAndMergeOne(DeviceReport report)
    {
        var own = await new AccountSync(tables).Sync(report).ConfigureAwait(false);
        // If its own row has ended, the device has to learn first which one is the player's now.
        if (own is null || own.HasMovedToHeir || report.SocialId.Length == 0)
            return own;
        if (await FindRowToMerge(report, own.Id).ConfigureAwait(false) is not { } other)
            return own;

        var merged = await new AccountMerge(tables).Merge(report, other).ConfigureAwait(false);
        // Each of the two requests may have added coins that the makers have granted.
        return merged is null ? own : merged with { GrantedCoinCount = own.GrantedCoinCount + merged.GrantedCoinCount };
    }

    /// <returns>The id of another row of the player's social account; null if none is left to be merged.</returns>
    private async Task<string?> FindRowToMerge(DeviceReport report, string ownId)
    {
        var key = new Row { [ProfileColumn.SocialId] = report.SocialId };
        Row? from = null;
        do
        {
            var page = await tables.Query(AccountRow.Table, AccountRow.SocialIndex, key, from).ConfigureAwait(false);
            if (page.Rows.FirstOrDefault(row => IsToMerge(row, report, ownId)) is { } found)
                return found.Text(AccountRow.IdColumn);
            from = page.Next;
        } while (from is not null);

        return null;
    }

    private static bool IsToMerge(Row row, DeviceReport report, string ownId)
    {
        var id = row.Text(AccountRow.IdColumn);
        if (id == ownId)
            return false;
        if (!AccountRow.HasEnded(row))
            return true;

        // Another device has merged the row with the player's own. This one may still have to bring its levels and
        // purchases along.
        var isMergedWithOwn = row.Text(AccountRow.HeirColumn) == ownId;
        var isBroughtAlong = report.Inherited.Contains(id);
        return isMergedWithOwn && !isBroughtAlong;
    }
}
