namespace Pelloria.Platform;

/// <summary>
/// Reads and writes the tables of the cloud. A real cloud answers, or the <see cref="World"/> on this machine. Failures
/// are thrown as <see cref="RequestFailedException"/>.
/// </summary>
public interface ITables
{
    Task<Row?> Load(string table, Row key);

    /// <summary>
    /// Writes these attributes of a row, and leaves its others as they are. Makes the row if there is none.
    /// </summary>
    Task Save(string table, Row row, Must must = Must.Nothing);

    /// <summary>Writes 1 to 25 whole rows. What stood there before is gone.</summary>
    Task ReplaceRows(string table, IReadOnlyList<Row> rows);

    /// <summary>
    /// Makes changes in a row, but only if it passes all tests. Makes the row if there is none, unless a test is about
    /// its key.
    /// </summary>
    Task Update(string table, Row key, Change[] changes, params Test[] conditions);

    /// <summary>Does nothing if there is no such row.</summary>
    Task Delete(string table, Row key);

    /// <summary>Finds the rows that share a key. The highest range key comes first.</summary>
    /// <param name="index">Null to look by the table's own key.</param>
    /// <param name="from">The <see cref="Page.Next"/> of the page before; null for the first page.</param>
    Task<Page> Query(string table, string? index, Row key, Row? from = null);

    /// <summary>Finds all rows that pass the tests. The whole table is read for that.</summary>
    Task<Page> Scan(string table, Row? from = null, params Test[] conditions);
}

/// <summary>What a row has to be like before it is saved. If it isn't, nothing is written.</summary>
public enum Must
{
    Nothing,
    Exist,
    BeNew,
}
