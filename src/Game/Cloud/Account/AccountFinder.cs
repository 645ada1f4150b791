using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds the row that goes on for a player, when an id that somebody wrote down may be that of a row that has ended.
/// </summary>
internal sealed class AccountFinder(ITables tables)
{
    private readonly AccountStore store = new(tables);

    /// <summary>
    /// The id of the row that goes on for a player, whatever their id was when somebody wrote it down. None if they
    /// have never had a row.
    /// </summary>
    internal async Task<string?> Find(string id) =>
        (await FindRow(id).ConfigureAwait(false))?.Text(AccountRow.IdColumn);

    /// <summary>As <see cref="Find"/>, with all that stands in the row.</summary>
    internal async Task<Row?> FindRow(string id)
    {
        Dictionary<string, Row> ended = [];
        while (id.Length > 0 && !ended.ContainsKey(id))
        {
            var row = await store.Load(id).ConfigureAwait(false);
            if (!AccountRow.IsProfile(row))
                return null;
            if (!AccountRow.HasEnded(row))
                return row;
            ended[id] = row;
            id = row.Text(AccountRow.SuccessorColumn);
        }

        // Two devices have ended each other's row at once, so each row names the other.
        return ended.Count > 0 ? AccountRow.ChooseFrom(ended.Values) : null;
    }

    /// <summary>Finds the player to whom an account's rows belong, among those who are known on this device.</summary>
    /// <param name="players">The one who played last comes first.</param>
    /// <param name="accountRows">Ids of the account's rows, the one that goes on first.</param>
    /// <returns>Their id on this device; none if it is somebody else.</returns>
    internal async Task<string?> FindAmong(IReadOnlyList<KnownRows> players, IReadOnlyCollection<string> accountRows)
    {
        // One player may have left files here twice, each time under other rows. The row that goes on decides, so the
        // rows are gone through first, and the players for each of them.
        foreach (var row in accountRows)
            if (players.FirstOrDefault(player => player.Has(row)) is { } known)
                return known.PlayerId;

        // A player's row may have ended on another device, and this one not know yet which row goes on for it.
        foreach (var player in players)
            if (await HasHeirAmong(accountRows, player).ConfigureAwait(false))
                return player.PlayerId;

        return null;
    }

    private async Task<bool> HasHeirAmong(IReadOnlyCollection<string> accountRows, KnownRows player)
    {
        foreach (var id in player.Joining.Prepend(player.PlayerId))
        {
            var heir = await Find(id).ConfigureAwait(false);
            if (heir is not null && accountRows.Contains(heir))
                return true;
        }

        return false;
    }
}
