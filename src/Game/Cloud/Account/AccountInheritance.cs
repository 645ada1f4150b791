using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds a player's present row by one that may have ended, and lets it inherit from all rows before it.
/// <see cref="HeirRow"/> says what it gets.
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
        // Begins anew whenever another device has changed the present row meanwhile, or ended it. The store throws if
        // that happens too often.
        for (var attempt = 0; ; attempt++)
        {
            var rows = await LoadWithHeirs(id).ConfigureAwait(false);
            var last = rows[^1];
            if (AccountRow.HasEnded(last))
            {
                // None is left that has not ended: the rows name each other as heirs. Once one of them goes on, it
                // inherits from those that lead to it.
                await ReviveOneOf(rows, attempt).ConfigureAwait(false);
                continue;
            }

            var heir = HeirRow.InheritFromAll(last, ended: rows[..^1]);
            var presentId = last.Text(AccountRow.IdColumn);
            if (await store.TryWrite(presentId, last, heir, attempt).ConfigureAwait(false) is { } written)
                return written;
        }
    }

    /// <returns>
    /// The row with this id, its heir, the heir's heir, and so on. The last one is the present row. Only if the rows
    /// name each other in a circle has that one ended, too.
    /// </returns>
    private async Task<List<Row>> LoadWithHeirs(string id)
    {
        List<Row> rows = [];
        do
        {
            var row = await store.Load(id).ConfigureAwait(false)
                ?? throw new RequestFailedException(
                    Outcome.Refused,
                    $"{AccountRow.Table}: the heir of a row is missing"
                );
            rows.Add(row);
            id = row.Text(AccountRow.HeirColumn);
        } while (id.Length > 0 && !rows.Exists(one => one.Text(AccountRow.IdColumn) == id));

        return rows;
    }

    /// <summary>
    /// Two devices have merged the same rows at once, and each row names the other as its heir. Makes one of them the
    /// present row again.
    /// </summary>
    private async Task ReviveOneOf(List<Row> rows, int attempt)
    {
        var ended = AccountRow.ChooseFromCircle(rows);
        var revived = new Row(ended) { [AccountRow.HeirColumn] = Value.None };
        // If another device was faster, the caller finds out when it reads the rows again.
        await store.TryWrite(ended.Text(AccountRow.IdColumn), ended, revived, attempt).ConfigureAwait(false);
    }
}
