using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds a player's present row by an id that was written down earlier. The row with that id may have ended since, and
/// then names its heir.
/// </summary>
internal sealed class AccountFinder(ITables tables)
{
    private readonly AccountStore store = new(tables);

    /// <summary>
    /// The id of the player's present row; none if there is no row with the id that was written down.
    /// </summary>
    internal async Task<string?> FindId(string id) =>
        (await FindRow(id).ConfigureAwait(false))?.Text(AccountRow.IdColumn);

    /// <summary>
    /// The player's present row; none if there is no row with the id that was written down, or if it is no player's
    /// yet.
    /// </summary>
    internal async Task<Row?> FindRow(string id)
    {
        List<Row> ended = [];
        while (id.Length > 0 && !ended.Exists(row => row.Text(AccountRow.IdColumn) == id))
        {
            var row = await store.Load(id).ConfigureAwait(false);
            if (!AccountRow.IsProfile(row))
                return null;
            if (!AccountRow.HasEnded(row))
                return row;
            ended.Add(row);
            id = row.Text(AccountRow.HeirColumn);
        }

        // No row is left that has not ended: they name each other as heirs.
        return ended.Count > 0 ? AccountRow.ChooseFromCircle(ended) : null;
    }

    /// <summary>Finds out which of the players who are known on this device owns an account.</summary>
    /// <param name="players">The one who played last comes first.</param>
    /// <param name="accountRows">Ids of the account's rows, the present one first.</param>
    /// <returns>The player's id on this device; none if the account is somebody else's.</returns>
    internal async Task<string?> FindOwner(IReadOnlyList<KnownRows> players, IReadOnlyCollection<string> accountRows)
    {
        // One player may have left files here twice, each time under other rows. The present row decides, so the rows
        // are gone through first, and the players for each of them.
        foreach (var rowId in accountRows)
        {
            if (players.FirstOrDefault(player => player.Has(rowId)) is { } known)
                return known.PlayerId;
        }

        // A player's row may have ended on another device, and this one has not heard of its heir.
        foreach (var player in players)
        {
            if (await HasHeirAmong(accountRows, player).ConfigureAwait(false))
                return player.PlayerId;
        }

        return null;
    }

    /// <summary>Asks only about rows of which this device does not know whether they have ended.</summary>
    private async Task<bool> HasHeirAmong(IReadOnlyCollection<string> accountRows, KnownRows player)
    {
        foreach (var id in player.ToMerge.Prepend(player.PlayerId))
        {
            var heir = await FindId(id).ConfigureAwait(false);
            if (heir is not null && accountRows.Contains(heir))
                return true;
        }

        return false;
    }
}
