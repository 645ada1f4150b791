using System.Globalization;
using System.Text.Json;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Some values for one row of the cloud.</summary>
/// <param name="Number">Tells it from an older one that says the same.</param>
/// <param name="Table">Where the row stands.</param>
/// <param name="Key">The row's key, as <see cref="RowJson"/> writes it. The player's id in it is empty, and filled
/// in last: it may change until then.</param>
/// <param name="Values">The values, written like the key.</param>
internal sealed record PendingChange(int Number, string Table, string Key, string Values)
{
    /// <summary>
    /// Reads what <see cref="ToString"/> has written. None if the line was damaged on disk: the others must still
    /// be told.
    /// </summary>
    internal static PendingChange? Read(string line)
    {
        if (line.Split('\t') is not [var number, var table, var key, var values])
            return null;
        try
        {
            var isWhole = RowJson.Read(key).Count > 0 && RowJson.Read(values).Count > 0;
            return isWhole ? new PendingChange(number.ToIntOrDefault(0), table, key, values) : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Number}\t{Table}\t{Key}\t{Values}");

    /// <summary>Writes the change into the row that goes on for the player. Runs beside the game.</summary>
    /// <returns>Usually none. Otherwise nothing was written: the row with this id has to be joined with the
    /// player's first.</returns>
    internal async Task<string?> Upload(ITables tables, string player)
    {
        var accounts = new AccountFinder(tables);
        var heir = await accounts.Find(player).ConfigureAwait(false) ?? player;
        var (key, values) = (ReadWithPlayer(Key, heir), ReadWithPlayer(Values, heir));

        // An address may have had its first login on two devices before the cloud heard of either.
        var owner =
            Table == MailAccountTable.Name ? await FindOwner(tables, accounts, key).ConfigureAwait(false) : null;
        if (owner is not null && owner != heir)
            return owner;

        var hasOwnRowEnded = heir != player;
        if (hasOwnRowEnded && values.ContainsKey(LeagueInCloud.Column))
            await KeepHigherLeagueOfHeir(tables, key, values).ConfigureAwait(false);

        await Write(tables, key, values).ConfigureAwait(false);
        return null;
    }

    /// <summary>
    /// A purchase gets a row. In all other tables rows are made elsewhere, and only changed here.
    /// </summary>
    private Task Write(ITables tables, Row key, Row values)
    {
        if (Table == PurchaseUpload.Table)
            return tables.Save(Table, new Row(key.Concat(values)));
        Change[] changes = [.. values.Select(one => Change.Set(one.Key, one.Value))];
        return tables.Update(Table, key, changes, CloudRow.MustExist(key));
    }

    private async Task KeepHigherLeagueOfHeir(ITables tables, Row key, Row values)
    {
        var heir = await tables.Load(Table, key).ConfigureAwait(false);
        if (heir is not null && LeagueInCloud.Of(heir) > LeagueInCloud.Of(values))
            values[LeagueInCloud.Column] = heir[LeagueInCloud.Column];
    }

    /// <summary>The id of the player to whom an account by e-mail leads; none if it leads to nobody.</summary>
    private static async Task<string?> FindOwner(ITables tables, AccountFinder accounts, Row accountKey) =>
        await tables.Load(MailAccountTable.Name, accountKey).ConfigureAwait(false) is { } account
            ? await accounts.Find(account.Text(CloudRow.IdColumn)).ConfigureAwait(false)
            : null;

    /// <summary>Reads a row from its text, and fills the player's id in where it belongs.</summary>
    private static Row ReadWithPlayer(string text, string player)
    {
        var row = RowJson.Read(text);
        if (row.ContainsKey(CloudRow.IdColumn))
            row[CloudRow.IdColumn] = player;
        return row;
    }
}
