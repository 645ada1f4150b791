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
        for (var attempt = 0; ; attempt++)
        {
            var own = await sync.Sync(report).ConfigureAwait(false);
            // If its row has ended, the device has to learn first which one is the player's now.
            if (own is null || own.FormerRow is not null)
                return own;

            var other = await inheritance.PassOnToHeir(otherId).ConfigureAwait(false);
            var areMerged = other.Text(AccountRow.IdColumn) == own.Id;
            if (areMerged)
                return await AnswerIfMergedBefore(own, other, otherId).ConfigureAwait(false);

            // Nobody returns to this device as a guest: whoever has returned has an account, and so has their row.
            var ownGuestRow = report.HasReturned ? null : own.Row;
            var guestRow = isOtherGuests ? other : ownGuestRow;
            if (await TryMerge(own, other, guestRow, attempt).ConfigureAwait(false) is { } merged)
                return merged;
        }
    }

    /// <summary>Ends the row that has not come as far as the other one.</summary>
    /// <param name="guestRow">The one of the two that was a guest's, if any.</param>
    /// <returns>None if another device has changed the row meanwhile: both must be read again.</returns>
    private async Task<AccountAnswer?> TryMerge(AccountAnswer own, Row other, Row? guestRow, int attempt)
    {
        var isOtherFurther = other.Number(AccountRow.LevelColumn) > own.Row.Number(AccountRow.LevelColumn);
        var (ending, heir) = isOtherFurther ? (own.Row, other) : (other, own.Row);
        if (!await TryEnd(ending, heir, isGuests: ending == guestRow, attempt).ConfigureAwait(false))
            return null;

        heir = await inheritance.PassOnToHeir(ending.Text(AccountRow.IdColumn)).ConfigureAwait(false);
        return isOtherFurther
            ? new AccountAnswer(heir, FormerRow: ending)
            : new AccountAnswer(heir, MergedRow: ending) { Gift = own.Gift };
    }

    /// <summary>
    /// The two rows have been merged before: an earlier call was cut off after it had ended the other row, or another
    /// device was faster.
    /// </summary>
    private async Task<AccountAnswer> AnswerIfMergedBefore(AccountAnswer own, Row heir, string otherId)
    {
        var ended = own.Id == otherId ? null : await store.Load(otherId).ConfigureAwait(false);
        return new AccountAnswer(heir, MergedRow: ended) { Gift = own.Gift };
    }

    /// <summary>
    /// Ends a row. If the player has asked for their data to be erased, that now holds for the heir; but what a guest
    /// has asked for ends with their row.
    /// </summary>
    /// <param name="isGuests">The row that ends was a guest's.</param>
    /// <returns>False if another device has changed the row meanwhile: both must be read again.</returns>
    private async Task<bool> TryEnd(Row ending, Row heir, bool isGuests, int attempt)
    {
        var heirId = heir.Text(AccountRow.IdColumn);
        var erasure = isGuests
            ? null
            : await tables.Load(ErasureList.Table, AccountRow.KeyOf(ending)).ConfigureAwait(false);
        // Copied before the row ends: if this call is cut off after that, the next one does not look for it any more.
        if (erasure is not null)
        {
            var erasureOfHeir = new Row(erasure) { [AccountRow.IdColumn] = heirId };
            await tables.Save(ErasureList.Table, erasureOfHeir).ConfigureAwait(false);
        }

        var ended = new Row(ending) { [AccountRow.HeirColumn] = heirId };
        if (!await store.TryWrite(ending.Text(AccountRow.IdColumn), ending, ended, attempt).ConfigureAwait(false))
            return false;

        if (erasure is not null)
            await tables.Delete(ErasureList.Table, AccountRow.KeyOf(ending)).ConfigureAwait(false);
        return true;
    }
}
