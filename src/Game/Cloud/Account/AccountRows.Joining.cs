using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes two rows of one player one: one ends and names the other, which inherits what is worth keeping.
/// </summary>
internal sealed partial class AccountRows
{
    /// <summary>
    /// Two rows belong to one player from now on. The one that has come further goes on; if neither has, this device's.
    /// </summary>
    /// <param name="report">Of this device.</param>
    /// <param name="other">The id of the other row.</param>
    /// <param name="isOtherGuests">The other row was a guest's. If not, only this device's can have been.</param>
    internal async Task<AccountAnswer?> Join(DeviceReport report, string other, bool isOtherGuests = false)
    {
        for (var attempt = 0; ; attempt++)
        {
            var own = await Sync(report).ConfigureAwait(false);
            if (own is null || own.OwnEnded is not null)
                return own;
            var theirs = await PassOnToHeir(other).ConfigureAwait(false);
            if (theirs.Text(IdColumn) == own.Id)
            {
                // They are one already: an earlier call was cut off after it had ended the other row, or another device
                // was faster.
                var joined = own.Id == other ? null : await Load(other).ConfigureAwait(false);
                return new AccountAnswer(theirs, OtherEnded: joined) { Gift = own.Gift };
            }

            var ownEnds = theirs.Number(LevelColumn) > own.Row.Number(LevelColumn);
            var (ending, goingOn) = ownEnds ? (own.Row, theirs) : (theirs, own.Row);
            var (endingId, goingOnId) = (ending.Text(IdColumn), goingOn.Text(IdColumn));

            // A player's wish to be erased goes on with their account; a guest's ends with their row. It is copied
            // before the row ends: if this call is cut off after that, the next one does not look for a wish.
            var isOwnGuests = !isOtherGuests && !report.HasReturned;
            var isEndingGuests = ownEnds ? isOwnGuests : isOtherGuests;
            var wish = isEndingGuests
                ? null
                : await tables.Load(ErasureList.Table, KeyOf(ending)).ConfigureAwait(false);
            if (wish is not null)
                await tables.Save(ErasureList.Table, new Row(wish) { [IdColumn] = goingOnId }).ConfigureAwait(false);

            var ended = new Row(ending) { [SuccessorColumn] = goingOnId };
            if (!await TryWrite(endingId, ending, ended, attempt).ConfigureAwait(false))
                continue;
            if (wish is not null)
                await tables.Delete(ErasureList.Table, KeyOf(ending)).ConfigureAwait(false);

            var heir = await PassOnToHeir(endingId).ConfigureAwait(false);
            return ownEnds
                ? new AccountAnswer(heir, OwnEnded: ending)
                : new AccountAnswer(heir, OtherEnded: ending) { Gift = own.Gift };
        }
    }

    /// <summary>
    /// Follows a row that may have ended to the one that goes on, and gives that one the unspent bought coins and any
    /// higher league of those before it, unless it has had them.
    /// </summary>
    /// <returns>The row that goes on, as it stands then.</returns>
    private async Task<Row> PassOnToHeir(string id)
    {
        List<Row> ended = [];
        while (true)
        {
            var row = await Load(id).ConfigureAwait(false)
                ?? throw new NotDoneException(Outcome.Refused, $"{Table}: the row that goes on is missing");
            if (!HasEnded(row))
                return await InheritAll(row, ended).ConfigureAwait(false);
            if (ended.Exists(one => one.Text(IdColumn) == id))
            {
                // Two devices have ended each other's row at once: one of the two begins again.
                var first = FirstById(ended);
                await TryWrite(first.Text(IdColumn), first, new Row(first) { [SuccessorColumn] = Value.None }, 0)
                    .ConfigureAwait(false);
                ended.Clear();
                id = first.Text(IdColumn);
                continue;
            }

            ended.Add(row);
            id = row.Text(SuccessorColumn);
        }
    }

    /// <param name="heir">The row that goes on.</param>
    /// <param name="ended">Those before it, in the order in which each names the next.</param>
    private async Task<Row> InheritAll(Row heir, List<Row> ended)
    {
        foreach (var (place, row) in ended.Index())
        {
            // What a later one of them had from this row comes with the later one.
            var isPassedOn = ended
                .Skip(place + 1)
                .Any(later => RowCoins.BookOf(later).HasInherited(RowCoins.NameOf(row), RowCoins.BookOf(row)));
            if (!isPassedOn)
                heir = await Inherit(heir, row).ConfigureAwait(false);
        }

        return heir;
    }

    private async Task<Row> Inherit(Row heir, Row ended)
    {
        var (id, endedName) = (heir.Text(IdColumn), RowCoins.NameOf(ended));
        for (var attempt = 0; ; attempt++)
        {
            var (book, endedBook) = (RowCoins.BookOf(heir), RowCoins.BookOf(ended));
            if (book.HasInherited(endedName, endedBook))
                return heir;
            // Coins that were granted and never taken cannot have been spent.
            book.Inherit(endedName, endedBook, RowCoins.NameOf(heir), RowCoins.GrantedIn(ended));
            var row = new Row(heir);
            RowCoins.Write(book, row);
            if (
                LeagueManager.ParseLeague(ended.Text(LeagueColumn)) > LeagueManager.ParseLeague(heir.Text(LeagueColumn))
            )
                row[LeagueColumn] = ended.Text(LeagueColumn);
            if (await TryWrite(id, heir, row, attempt).ConfigureAwait(false))
                return row;
            heir = await Load(id).ConfigureAwait(false) ?? heir;
            if (HasEnded(heir))
                return await PassOnToHeir(id).ConfigureAwait(false);
        }
    }
}
