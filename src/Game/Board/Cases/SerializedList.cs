namespace Pelloria.Game;

/// <summary>
/// A part of the board whose rows are written as lists, on boards in text files and in dumps of levels: one list for
/// each member of a row. So the orders "30 of id 3" and "10 of id 21" are written as "orderIds 3,21" and "orderCounts
/// 30,10".
/// </summary>
internal interface ISerializedAsLists
{
    IEnumerable<SerializedList> WrittenLists { get; }
}

/// <param name="Name">By which boards find the list, such as "orderIds".</param>
/// <param name="Entries">What the list has now.</param>
/// <param name="Set">
/// Writes other entries into the rows. Only a list of ids makes the rows anew. The others cannot add or remove any.
/// </param>
internal sealed record SerializedList(string Name, IEnumerable<string> Entries, Action<string[]> Set)
{
    /// <summary>
    /// Makes the list for one member of all rows, such as "topCounts" for how many things each rule still sends.
    /// </summary>
    /// <param name="read">Gives the member of a row as text.</param>
    /// <param name="write">Sets it from such a text.</param>
    internal static SerializedList OfMember<TRow>(
        string name,
        List<TRow> rows,
        Func<TRow, string> read,
        Action<TRow, string> write
    )
    {
        return new SerializedList(name, rows.Select(read), WriteAll);

        void WriteAll(string[] entries)
        {
            foreach (var (row, entry) in rows.Zip(entries))
                write(row, entry);
        }
    }
}
