using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes two rows of one player one: one of them ends and names the other, its heir.
/// <c>AccountRows.Inheriting</c> says what the heir gets from it.
/// </summary>
internal sealed partial class AccountRows
{
    /// <summary>
    /// Does what <see cref="Sync"/> does, and joins another row with the same social account, if there is one: two
    /// devices may have come to an account at the same moment, or one was cut off before it had brought everything
    /// along. Only one row joins with each call.
    /// </summary>
    internal async Task<AccountAnswer?> SyncAll(DeviceReport report)
    {
        var own = await Sync(report).ConfigureAwait(false);
        if (own is null || own.OwnEnded is not null || report.SocialId.Length == 0)
            return own;
        if (await FindRowToJoin(report, own.Id).ConfigureAwait(false) is not { } other)
            return own;

        var joined = await Join(report, other).ConfigureAwait(false);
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
                .Query(Table, SocialIndex, new Row { [nameof(ProfileRow.FB_Id)] = report.SocialId }, from)
                .ConfigureAwait(false);
            if (page.Rows.FirstOrDefault(IsToJoin) is { } found)
                return found.Text(IdColumn);
            from = page.Next;
        } while (from is not null);

        return null;

        bool IsToJoin(Row row)
        {
            var id = row.Text(IdColumn);
            var isBroughtAlong = report.Inherited.Contains(id);
            var hasEndedForOwn = row.Text(SuccessorColumn) == ownId;
            return id != ownId && (!HasEnded(row) || (hasEndedForOwn && !isBroughtAlong));
        }
    }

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
            var own = await Sync(report).ConfigureAwait(false);
            // The device has to learn first which row goes on for its own.
            if (own is null || own.OwnEnded is not null)
                return own;

            var other = await PassOnToHeir(otherId).ConfigureAwait(false);
            if (other.Text(IdColumn) == own.Id)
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
        var isOtherFurther = other.Number(LevelColumn) > own.Row.Number(LevelColumn);
        var (ending, heir) = isOtherFurther ? (own.Row, other) : (other, own.Row);
        if (!await TryEnd(ending, heir, isGuests: ending == guestRow, attempt).ConfigureAwait(false))
            return null;

        heir = await PassOnToHeir(ending.Text(IdColumn)).ConfigureAwait(false);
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
        var ended = own.Id == otherId ? null : await Load(otherId).ConfigureAwait(false);
        return new AccountAnswer(heir, OtherEnded: ended) { Gift = own.Gift };
    }

    /// <summary>
    /// Ends a row. A player's wish to be erased goes on with their account; a guest's ends with their row.
    /// </summary>
    /// <returns>False if another device has changed the row meanwhile: both must be read again.</returns>
    private async Task<bool> TryEnd(Row ending, Row heir, bool isGuests, int attempt)
    {
        var heirId = heir.Text(IdColumn);
        var wish = isGuests ? null : await tables.Load(ErasureList.Table, KeyOf(ending)).ConfigureAwait(false);
        // Before the row ends: if this call is cut off after that, the next one does not look for a wish.
        if (wish is not null)
            await tables.Save(ErasureList.Table, new Row(wish) { [IdColumn] = heirId }).ConfigureAwait(false);

        var ended = new Row(ending) { [SuccessorColumn] = heirId };
        if (!await TryWrite(ending.Text(IdColumn), ending, ended, attempt).ConfigureAwait(false))
            return false;

        if (wish is not null)
            await tables.Delete(ErasureList.Table, KeyOf(ending)).ConfigureAwait(false);
        return true;
    }
}
