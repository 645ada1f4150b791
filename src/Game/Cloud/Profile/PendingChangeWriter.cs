using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How the cloud has taken a pending change.</summary>
/// <param name="RowToMerge">Null if the change was written. Otherwise it is about an e-mail address that already
/// belongs to the row with this id: that must be merged with the player's own first, and the change be written
/// again.</param>
internal sealed record ChangeResult(string? RowToMerge);

/// <summary>Writes pending changes into the cloud. Runs beside the game.</summary>
internal sealed class PendingChangeWriter(ITables tables)
{
    private readonly AccountFinder accounts = new(tables);

    /// <summary>Writes a change for a player, whose row may have ended since: then their present row gets it.</summary>
    /// <param name="player">The player's id.</param>
    internal async Task<ChangeResult> Write(PendingChange change, string player)
    {
        var presentId = await accounts.FindId(player).ConfigureAwait(false) ?? player;
        var key = ReadWithPlayer(change.Key, presentId);
        var values = ReadWithPlayer(change.Values, presentId);

        if (change.Table == MailAccountTable.Name)
        {
            // The same address may have had its first login on two devices before the cloud heard of either.
            var owner = await FindOwner(key).ConfigureAwait(false);
            if (owner is not null && owner != presentId)
                return new ChangeResult(RowToMerge: owner);
        }

        var hasRowEnded = presentId != player;
        if (hasRowEnded && values.ContainsKey(LeagueInCloud.Column))
            await KeepHigherLeague(change.Table, key, values).ConfigureAwait(false);

        await SaveOrUpdate(change.Table, key, values).ConfigureAwait(false);
        return new ChangeResult(RowToMerge: null);
    }

    /// <summary>Reads a row from its text, and fills the player's id in where it belongs.</summary>
    private static Row ReadWithPlayer(string text, string player)
    {
        var row = RowJson.Read(text);
        if (row.ContainsKey(CloudRow.IdColumn))
            row[CloudRow.IdColumn] = player;
        return row;
    }

    /// <summary>
    /// The id of the player to whom an account by e-mail leads; none if there is no such account yet.
    /// </summary>
    private async Task<string?> FindOwner(Row accountKey) =>
        await tables.Load(MailAccountTable.Name, accountKey).ConfigureAwait(false) is { } account
            ? await accounts.FindId(account.Text(CloudRow.IdColumn)).ConfigureAwait(false)
            : null;

    /// <summary>The change is from before the player had this row, whose league may be higher.</summary>
    private async Task KeepHigherLeague(string table, Row key, Row values)
    {
        var stored = await tables.Load(table, key).ConfigureAwait(false);
        if (stored is not null && LeagueInCloud.ReadFrom(stored) > LeagueInCloud.ReadFrom(values))
            values[LeagueInCloud.Column] = stored[LeagueInCloud.Column];
    }

    /// <summary>
    /// A purchase gets a new row. In all other tables rows are made elsewhere, and only changed here.
    /// </summary>
    private Task SaveOrUpdate(string table, Row key, Row values)
    {
        if (table == PurchaseUpload.Table)
            return tables.Save(table, new Row(key.Concat(values)));
        Change[] changes = [.. values.Select(one => Change.Set(one.Key, one.Value))];
        return tables.Update(table, key, changes, CloudRow.MustExist(key));
    }
}
