using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Ends a player's row, as another one takes its place: the row names that as its heir. If the player has asked for
/// their data to be erased, that holds for the heir from then on.
/// </summary>
internal sealed class AccountEnding(ITables tables)
{
    private readonly AccountStore store = new(tables);

    /// <param name="row">The row that ends.</param>
    /// <param name="wasGuest">It was a guest's. What a guest has asked for ends with their row.</param>
    /// <param name="attempt">How often this was tried before.</param>
    /// <returns>False if another device has changed the row meanwhile: then it goes on.</returns>
    internal async Task<bool> TryEnd(Row row, Row heir, bool wasGuest, int attempt)
    {
        // Copied before the row ends: if this is cut off after that, the next call does not look for it any more. If
        // the row goes on, the copy does no harm, as both rows are the same player's.
        var hasErasure = !wasGuest && await CopyErasure(row, heir).ConfigureAwait(false);

        var id = row.Text(AccountRow.IdColumn);
        var ended = new Row(row) { [AccountRow.HeirColumn] = heir.Text(AccountRow.IdColumn) };
        if (await store.TryWrite(id, row, ended, attempt).ConfigureAwait(false) is null)
            return false;

        if (hasErasure)
            await tables.Delete(ErasureList.Table, AccountRow.KeyOf(row)).ConfigureAwait(false);
        return true;
    }

    /// <returns>Whether the player has asked for their data to be erased.</returns>
    private async Task<bool> CopyErasure(Row row, Row heir)
    {
        var erasure = await tables.Load(ErasureList.Table, AccountRow.KeyOf(row)).ConfigureAwait(false);
        if (erasure is null)
            return false;
        var erasureOfHeir = new Row(erasure) { [AccountRow.IdColumn] = heir.Text(AccountRow.IdColumn) };
        await tables.Save(ErasureList.Table, erasureOfHeir).ConfigureAwait(false);
        return true;
    }
}
