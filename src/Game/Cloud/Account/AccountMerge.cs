using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Merges two rows that turn out to be one player's: that of this device, and another one. The row that has come
/// further stays; the other ends, and names it as its heir. <see cref="HeirRow"/> says what the heir gets.
/// </summary>
/// <example>
/// The player is at level 25 on this device, and has come to level 40 under another id. This device's row ends, its
/// bought coins go to the other one, and the device goes on with that.
/// </example>
internal sealed class AccountMerge(ITables tables)
{
    private readonly AccountSync sync = new(tables);
    private readonly AccountInheritance inheritance = new(tables);
    private readonly AccountEnding ending = new(tables);

    /// <summary>Merges another row with this device's. If both have come equally far, this device's stays.</summary>
    /// <param name="report">Of this device.</param>
    /// <param name="otherId">The id of the other row.</param>
    /// <param name="wasOtherGuest">The other row was a guest's.</param>
    /// <returns>None if this device's player has no row and none was to be made.</returns>
    internal async Task<AccountSyncResult?> Merge(DeviceReport report, string otherId, bool wasOtherGuest = false)
    {
        var grantedCoinCount = 0;
        // Begins anew whenever another device has changed the row that was to end. That throws if it happens too often.
        for (var attempt = 0; ; attempt++)
        {
            var own = await sync.Sync(report).ConfigureAwait(false);
            if (own is null)
                return null;
            // Only one of these answers tells of coins that the makers have granted.
            grantedCoinCount += own.GrantedCoinCount;
            // If its row has ended, the device has to learn first which one is the player's now.
            if (own.HasMovedToHeir)
                return own with { GrantedCoinCount = grantedCoinCount };

            // The other row may have ended, too: its heir is the one to be merged.
            var other = await inheritance.PassOnToHeir(otherId).ConfigureAwait(false);
            var areMerged = other.Text(AccountRow.IdColumn) == own.Id;
            if (areMerged)
            {
                var endedBefore = await FindMergedBefore(otherId, own.Id).ConfigureAwait(false);
                return new AccountSyncResult(other, MergedRow: endedBefore) { GrantedCoinCount = grantedCoinCount };
            }

            var isOtherFurther = other.Number(AccountRow.LevelColumn) > own.Row.Number(AccountRow.LevelColumn);
            var answer = isOtherFurther
                ? await TryMoveTo(other, own.Row, report.IsGuests, attempt).ConfigureAwait(false)
                : await TryAbsorb(other, own.Row, wasOtherGuest, attempt).ConfigureAwait(false);
            if (answer is not null)
                return answer with { GrantedCoinCount = grantedCoinCount };
        }
    }

    /// <summary>This device's row ends, and the device goes on with the other one.</summary>
    /// <returns>None if another device has changed the row that was to end.</returns>
    private async Task<AccountSyncResult?> TryMoveTo(Row other, Row own, bool wasThisGuest, int attempt)
    {
        if (!await ending.TryEnd(own, heir: other, wasThisGuest, attempt).ConfigureAwait(false))
            return null;
        var present = await inheritance.PassOnToHeir(own.Text(AccountRow.IdColumn)).ConfigureAwait(false);
        return new AccountSyncResult(present, FormerRow: own);
    }

    /// <summary>The other row ends, and this device goes on with its own.</summary>
    /// <returns>None if another device has changed the row that was to end.</returns>
    private async Task<AccountSyncResult?> TryAbsorb(Row other, Row own, bool wasOtherGuest, int attempt)
    {
        if (!await ending.TryEnd(other, heir: own, wasOtherGuest, attempt).ConfigureAwait(false))
            return null;
        var present = await inheritance.PassOnToHeir(other.Text(AccountRow.IdColumn)).ConfigureAwait(false);
        return new AccountSyncResult(present, MergedRow: other);
    }

    /// <summary>
    /// The other row, if it has ended already: an earlier call was cut off after that, or another device was faster.
    /// </summary>
    private async Task<Row?> FindMergedBefore(string otherId, string ownId) =>
        otherId == ownId ? null : await new AccountStore(tables).Load(otherId).ConfigureAwait(false);
}
