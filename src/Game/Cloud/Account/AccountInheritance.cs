using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gives the row that goes on for a player what is worth keeping of their rows that have ended: the bought coins that
/// are not spent, and a higher league.
/// </summary>
internal sealed class AccountInheritance(ITables tables)
{
    private readonly AccountStore store = new(tables);

    /// <summary>
    /// Follows a row that may have ended to the one that goes on, and has that one inherit from all rows before it.
    /// What it has had already does not come twice.
    /// </summary>
    /// <returns>The row that goes on, as it stands then.</returns>
    internal async Task<Row> PassOnToHeir(string id)
    {
        var (heir, ended) = await FollowToHeir(id).ConfigureAwait(false);
        foreach (var (place, row) in ended.Index())
        {
            // What a later one of them had from this row comes with the later one.
            var isPassedOn = ended.Skip(place + 1).Any(later => HasInherited(RowCoins.BookOf(later), row));
            if (!isPassedOn)
                heir = await Inherit(heir, row).ConfigureAwait(false);
        }

        return heir;
    }

    // ---- Finding the heir ----

    /// <returns>The row that goes on, and those before it: each of them names the next.</returns>
    private async Task<(Row Heir, List<Row> Ended)> FollowToHeir(string id)
    {
        List<Row> ended = [];
        while (true)
        {
            var row = await store.Load(id).ConfigureAwait(false)
                ?? throw new NotDoneException(Outcome.Refused, $"{AccountRow.Table}: the row that goes on is missing");
            if (!AccountRow.HasEnded(row))
                return (row, ended);

            var isCircle = ended.Exists(one => one.Text(AccountRow.IdColumn) == id);
            if (isCircle)
            {
                id = await ReviveOneOf(ended).ConfigureAwait(false);
                ended.Clear();
                continue;
            }

            ended.Add(row);
            id = row.Text(AccountRow.SuccessorColumn);
        }
    }

    /// <summary>Two devices have ended each other's row at once: one of the two rows goes on again.</summary>
    /// <returns>Its id.</returns>
    private async Task<string> ReviveOneOf(List<Row> circle)
    {
        var revived = AccountRow.ChooseFrom(circle);
        var id = revived.Text(AccountRow.IdColumn);
        var row = new Row(revived) { [AccountRow.SuccessorColumn] = Value.None };
        // If another device was faster, the caller finds out when it reads the row again.
        await store.TryWrite(id, revived, row, attempt: 0).ConfigureAwait(false);
        return id;
    }

    // ---- Inheriting from one row ----

    /// <returns>The row that goes on, as it stands then. Another one than before if that has ended meanwhile.</returns>
    private async Task<Row> Inherit(Row heir, Row ended)
    {
        var id = heir.Text(AccountRow.IdColumn);
        for (var attempt = 0; ; attempt++)
        {
            if (HasInherited(RowCoins.BookOf(heir), ended))
                return heir;
            var row = WithInheritance(heir, ended);
            if (await store.TryWrite(id, heir, row, attempt).ConfigureAwait(false))
                return row;

            // Another device has changed the heir. It may even have ended it.
            heir = await store.Load(id).ConfigureAwait(false) ?? heir;
            if (AccountRow.HasEnded(heir))
                return await PassOnToHeir(id).ConfigureAwait(false);
        }
    }

    private static bool HasInherited(CoinBook book, Row ended) =>
        book.HasInherited(RowCoins.NameOf(ended), RowCoins.BookOf(ended));

    /// <summary>The heir's row as it is to be: with the coins of the ended row, and the higher league.</summary>
    private static Row WithInheritance(Row heir, Row ended)
    {
        var book = RowCoins.BookOf(heir);
        // Coins that were granted and never taken cannot have been spent.
        var granted = RowCoins.GrantedIn(ended);
        book.Inherit(RowCoins.NameOf(ended), RowCoins.BookOf(ended), RowCoins.NameOf(heir), granted);

        var row = new Row(heir);
        RowCoins.Write(book, row);
        if (LeagueInCloud.Of(ended) > LeagueInCloud.Of(heir))
            row[LeagueInCloud.Column] = ended.Text(LeagueInCloud.Column);
        return row;
    }
}
