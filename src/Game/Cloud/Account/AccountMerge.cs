using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Merges two rows that turn out to be one player's. The row that has come further stays; the other one ends, and names
/// it as its heir. <see cref="AccountInheritance"/> says what the heir gets.
/// </summary>
internal sealed class AccountMerge(ITables tables)
{
    private readonly AccountStore store = new(tables);
    private readonly AccountInheritance inheritance = new(tables);
    private readonly AccountSync sync = new(tables);

    /// <summary>Merges another row with this device's. If both have come equally far, this device's stays.</summary>
    /// <param name="report">Of this device.</param>
    /// <param name="otherId">The id of the other row.</param>
    /// <param name="isOtherGuests">The other row was a guest's. If not, only this device's can have been.</param>
    /// <returns>None if this device's player has no row and none was to be made.</returns>
    internal async Task<AccountAnswer?> Merge(DeviceReport report, string otherId, bool isOtherGuests = false)
    {
        // Nobody returns to this device as a guest: whoever has returned has an account, and so has their row.
        var isOwnGuests = !isOtherGuests && !report.HasReturned;
        // Begins anew whenever another device has changed the row that was to end. The store throws if that happens too
        // often.
        for (var attempt = 0; ; attempt++)
        {
            var own = await sync.Sync(report).ConfigureAwait(false);
            // If its row has ended, the device has to learn first which one is the player's now.
            if (own is null || own.FormerRow is not null)
                return own;

            var other = await inheritance.PassOnToHeir(otherId).ConfigureAwait(false);
            var areMerged = other.Text(AccountRow.IdColumn) == own.Id;
            if (areMerged)
            {
                var ended = await FindMergedBefore(otherId, own.Id).ConfigureAwait(false);
                return new AccountAnswer(other, MergedRow: ended) { Gift = own.Gift };
            }

            var isOtherFurther = other.Number(AccountRow.LevelColumn) > own.Row.Number(AccountRow.LevelColumn);
            var answer = isOtherFurther
                ? await TryMoveToOther(own, other, isOwnGuests, attempt).ConfigureAwait(false)
                : await TryTakeOver(own, other, isOtherGuests, attempt).ConfigureAwait(false);
            if (answer is not null)
                return answer;
        }
    }

    /// <summary>This device's row ends, and its player has the other one from now on.</summary>
    /// <returns>None if another device has changed the row meanwhile.</returns>
    private async Task<AccountAnswer?> TryMoveToOther(AccountAnswer own, Row other, bool isOwnGuests, int attempt)
    {
        if (!await TryEnd(own.Row, heir: other, isOwnGuests, attempt).ConfigureAwait(false))
            return null;
        var present = await PresentRowAfter(own.Row).ConfigureAwait(false);
        return new AccountAnswer(present, FormerRow: own.Row);
    }

    /// <summary>The other row ends, and this device's stays.</summary>
    /// <returns>None if another device has changed the other row meanwhile.</returns>
    private async Task<AccountAnswer?> TryTakeOver(AccountAnswer own, Row other, bool isOtherGuests, int attempt)
    {
        if (!await TryEnd(other, heir: own.Row, isOtherGuests, attempt).ConfigureAwait(false))
            return null;
        var present = await PresentRowAfter(other).ConfigureAwait(false);
        return new AccountAnswer(present, MergedRow: other) { Gift = own.Gift };
    }

    /// <summary>
    /// The other row, if it has ended already: an earlier call was cut off after that, or another device was faster.
    /// </summary>
    private async Task<Row?> FindMergedBefore(string otherId, string ownId) =>
        otherId == ownId ? null : await store.Load(otherId).ConfigureAwait(false);

    /// <summary>The heir of a row that has just ended, with all that it gets from that one.</summary>
    private Task<Row> PresentRowAfter(Row ended) => inheritance.PassOnToHeir(ended.Text(AccountRow.IdColumn));

    // ---- A row ends ----

    /// <param name="isGuests">The row that ends was a guest's.</param>
    /// <returns>False if another device has changed the row meanwhile.</returns>
    private async Task<bool> TryEnd(Row ending, Row heir, bool isGuests, int attempt)
    {
        // What a guest has asked for ends with their row.
        var hasErasure = !isGuests && await CopyErasure(ending, heir).ConfigureAwait(false);
        var ended = new Row(ending) { [AccountRow.HeirColumn] = heir.Text(AccountRow.IdColumn) };
        var written = await store
            .TryWrite(ending.Text(AccountRow.IdColumn), ending, ended, attempt)
            .ConfigureAwait(false);
        if (written is null)
            return false;

        if (hasErasure)
            await tables.Delete(ErasureList.Table, AccountRow.KeyOf(ending)).ConfigureAwait(false);
        return true;
    }

    /// <summary>
    /// If the player has asked for their data to be erased, that now holds for the heir. It is copied before the row
    /// ends: if this call is cut off after that, the next one does not look for it any more.
    /// </summary>
    /// <returns>Whether they have asked for it.</returns>
    private async Task<bool> CopyErasure(Row ending, Row heir)
    {
        var erasure = await tables.Load(ErasureList.Table, AccountRow.KeyOf(ending)).ConfigureAwait(false);
        if (erasure is null)
            return false;
        var erasureOfHeir = new Row(erasure) { [AccountRow.IdColumn] = heir.Text(AccountRow.IdColumn) };
        await tables.Save(ErasureList.Table, erasureOfHeir).ConfigureAwait(false);
        return true;
    }
}
