using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Reads all pages of a query into one list, for work that runs beside the game.</summary>
internal static class TablePages
{
    /// <summary>All rows of a player.</summary>
    internal static Task<List<Row>> ReadAll(ITables tables, string table, string player) =>
        ReadAll(tables, table, new Row { [CloudRow.IdColumn] = player });

    internal static async Task<List<Row>> ReadAll(ITables tables, string table, Row key, string? index = null)
    {
        List<Row> rows = [];
        Row? from = null;
        do
        {
            var page = await tables.Query(table, index, key, from).ConfigureAwait(false);
            rows.AddRange(page.Rows);
            from = page.Next;
        } while (from is not null);
        return rows;
    }
}
