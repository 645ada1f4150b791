using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Reads rows of a table for the game, which gets each page of them as it comes.</summary>
internal static class TableReader
{
    /// <summary>Reads all rows of a table that meet some conditions.</summary>
    /// <param name="table">Its name.</param>
    /// <param name="conditions">Only rows that meet all of them are read.</param>
    /// <param name="takeRow">Takes a row.</param>
    /// <param name="ended">Called once, at the end. Takes the number of rows of the last page, which may be
    /// empty.</param>
    /// <param name="failed">Called instead if a page could not be had: then no further one is asked for.</param>
    internal static void Scan(
        string table,
        Test[] conditions,
        Action<Row> takeRow,
        Action<int> ended,
        Action<Outcome>? failed = null
    ) =>
        ReadPages(
            $"read {table}",
            (services, from) => services.Tables.Scan(table, from, conditions),
            takeRow,
            ended,
            failed
        );

    /// <summary>As <see cref="Scan"/>, for the rows of one key, the highest range key first.</summary>
    internal static void Query(
        string table,
        string? index,
        Row key,
        Action<Row> takeRow,
        Action<int> ended,
        Action<Outcome>? failed = null
    ) =>
        ReadPages(
            $"look up {table}",
            (services, from) => services.Tables.Query(table, index, key, from),
            takeRow,
            ended,
            failed
        );

    /// <param name="what">The request's name, for testers.</param>
    /// <param name="ask">Asks for the page that begins with a row; with the first one if there is no row.</param>
    /// <param name="takeRow">Takes a row.</param>
    /// <param name="ended">Takes the number of rows of the last page.</param>
    /// <param name="failed">Called instead if a page could not be had.</param>
    private static void ReadPages(
        string what,
        Func<Services, Row?, Task<Page>> ask,
        Action<Row> takeRow,
        Action<int> ended,
        Action<Outcome>? failed
    )
    {
        ReadFrom(first: null);

        void ReadFrom(Row? first) => Online.Send(what, services => ask(services, first), TakePage);

        void TakePage(Answer<Page> answer)
        {
            if (answer.Value is not { } page)
            {
                failed?.Invoke(answer.Outcome);
                return;
            }

            foreach (var row in page.Rows)
                takeRow(row);
            if (page.Next is { } next)
                ReadFrom(next);
            else
                ended(page.Rows.Count);
        }
    }
}
