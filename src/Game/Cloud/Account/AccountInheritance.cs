using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gives a player's present row what is worth keeping of their rows that have ended: the bought coins that are not
/// spent, and a higher league.
/// </summary>
internal sealed class AccountInheritance(ITables tables)
{
    private readonly AccountStore store = new(tables);

    /// <summary>
    /// Follows a row from heir to heir up to the player's present one, which inherits from all rows before it. It gets
    /// nothing twice, however often this is called.
    /// </summary>
    /// <returns>The present row, as it stands then.</returns>
    internal async Task<Row> PassOnToHeir(string id)
    {
        var (present, ended) = await FollowToPresent(id).ConfigureAwait(false);
        foreach (var (place, row) in ended.Index())
        {
            // If a later row has inherited from this one, the present row gets it from there.
            var hasLaterRowInherited = ended.Skip(place + 1).Any(later => HasInherited(later, row));
            if (!hasLaterRowInherited)
                present = await Inherit(present, row).ConfigureAwait(false);
        }

        return present;
    }

    // ---- Finding the present row ----

    /// <returns>The present row, and those before it: each of them names the next as its heir.</returns>
    private async Task<(Row Present, List<Row> Ended)> FollowToPresent(string id)
    {
        List<Row> ended = [];
        while (true)
        {
            var row = await store.Load(id).ConfigureAwait(false)
                ?? throw new NotDoneException(Outcome.Refused, $"{AccountRow.Table}: the heir of a row is missing");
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
            id = row.Text(AccountRow.HeirColumn);
        }
    }

    /// <summary>
    /// Two devices have merged the same rows at once, and each row names the other as its heir. Makes one of them the
    /// present row again.
    /// </summary>
    /// <returns>Its id.</returns>
    private async Task<string> ReviveOneOf(List<Row> circle)
    {
        var revived = AccountRow.ChooseFromCircle(circle);
        var id = revived.Text(AccountRow.IdColumn);
        var row = new Row(revived) { [AccountRow.HeirColumn] = Value.None };
        // If another device was faster, the caller finds out when it reads the row again.
        await store.TryWrite(id, revived, row, attempt: 0).ConfigureAwait(false);
        return id;
    }

    // ---- Inheriting from one row ----

    /// <returns>The heir as it stands then; the heir's own heir if it has ended meanwhile.</returns>
    private async Task<Row> Inherit(Row heir, Row ended)
    {
        var id = heir.Text(AccountRow.IdColumn);
        for (var attempt = 0; ; attempt++)
        {
            if (HasInherited(heir, ended))
                return heir;
            var row = WithInheritance(heir, ended);
            if (await store.TryWrite(id, heir, row, attempt).ConfigureAwait(false))
                return row;

            // Another device has changed the heir. If it has ended it, the next heir gets what both leave.
            heir = await store.Load(id).ConfigureAwait(false) ?? heir;
            if (AccountRow.HasEnded(heir))
                return await PassOnToHeir(ended.Text(AccountRow.IdColumn)).ConfigureAwait(false);
        }
    }

    private static bool HasInherited(Row heir, Row ended) =>
        RowCoins.BookOf(heir).HasInherited(RowCoins.NameOf(ended), RowCoins.BookOf(ended));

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
