using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes two rows of one player one: one of them ends and names the other, its heir. <see cref="AccountInheritance"/>
/// says what the heir gets from it.
/// </summary>
internal sealed class AccountJoining(ITables tables)
{
    private readonly AccountStore store = new(tables);
    private readonly AccountInheritance inheritance = new(tables);
    private readonly AccountSync sync = new(tables);

    /// <summary>
    /// Two rows belong to one player from now on. The one that has come further goes on; if neither has, this device's.
    /// </summary>
    /// <param name="report">Of this device.</param>
    /// <param name="otherId">The id of the other row.</param>
    /// <param name="isOtherGuests">The other row was a guest's. If not, only this device's can have been.</param>
    /// <returns>None if this device's player has no row and none was to be made.</returns>
    internal async Task<AccountAnswer?> Join(DeviceReport report, string otherId, bool isOtherGuests = false)
    {
        for (var attempt = 0; ; attempt++)
        {
            var own = await sync.Sync(report).ConfigureAwait(false);
            // The device has to learn first which row goes on for its own.
            if (own is null || own.OwnEnded is not null)
                return own;

            var other = await inheritance.PassOnToHeir(otherId).ConfigureAwait(false);
            if (other.Text(AccountRow.IdColumn) == own.Id)
                return await AnswerIfJoinedBefore(own, other, otherId).ConfigureAwait(false);

            var ownGuestRow = report.HasReturned ? null : own.Row;
            var guestRow = isOtherGuests ? other : ownGuestRow;
            if (await TryJoin(own, other, guestRow, attempt).ConfigureAwait(false) is { } joined)
                return joined;
        }
    }

    /// <summary>Ends the row that has not come as far as the other one.</summary>
    /// <param name="guestRow">The one of the two that was a guest's, if any.</param>
    /// <returns>None if another device has changed the row meanwhile: both must be read again.</returns>
    private async Task<AccountAnswer?> TryJoin(AccountAnswer own, Row other, Row? guestRow, int attempt)
    {
        var isOtherFurther = other.Number(AccountRow.LevelColumn) > own.Row.Number(AccountRow.LevelColumn);
        var (ending, heir) = isOtherFurther ? (own.Row, other) : (other, own.Row);
        if (!await TryEnd(ending, heir, isGuests: ending == guestRow, attempt).ConfigureAwait(false))
            return null;

        heir = await inheritance.PassOnToHeir(ending.Text(AccountRow.IdColumn)).ConfigureAwait(false);
        return isOtherFurther
            ? new AccountAnswer(heir, OwnEnded: ending)
            : new AccountAnswer(heir, OtherEnded: ending) { Gift = own.Gift };
    }

    /// <summary>
    /// The two rows are one already: an earlier call was cut off after it had ended the other row, or another device
    /// was faster.
    /// </summary>
    private async Task<AccountAnswer> AnswerIfJoinedBefore(AccountAnswer own, Row heir, string otherId)
    {
        var ended = own.Id == otherId ? null : await store.Load(otherId).ConfigureAwait(false);
        return new AccountAnswer(heir, OtherEnded: ended) { Gift = own.Gift };
    }

    /// <summary>
    /// Ends a row. A player's wish to be erased goes on with their account; a guest's ends with their row.
    /// </summary>
    /// <returns>False if another device has changed the row meanwhile: both must be read again.</returns>
    private async Task<bool> TryEnd(Row ending, Row heir, bool isGuests, int attempt)
    {
        var heirId = heir.Text(AccountRow.IdColumn);
        var wish = isGuests
            ? null
            : await tables.Load(ErasureList.Table, AccountRow.KeyOf(ending)).ConfigureAwait(false);
        // Before the row ends: if this call is cut off after that, the next one does not look for a wish.
        if (wish is not null)
            await tables
                .Save(ErasureList.Table, new Row(wish) { [AccountRow.IdColumn] = heirId })
                .ConfigureAwait(false);

        var ended = new Row(ending) { [AccountRow.SuccessorColumn] = heirId };
        if (!await store.TryWrite(ending.Text(AccountRow.IdColumn), ending, ended, attempt).ConfigureAwait(false))
            return false;

        if (wish is not null)
            await tables.Delete(ErasureList.Table, AccountRow.KeyOf(ending)).ConfigureAwait(false);
        return true;
    }
}
