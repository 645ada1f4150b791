namespace Pelloria.Game;

/// <summary>
/// A part of the board that keeps rows with several members. Written boards and dumps of levels don't see these rows:
/// they have one list for each member, with a name of its own.
/// </summary>
internal interface IWrittenAsLists
{
    IEnumerable<WrittenList> WrittenLists { get; }
}

/// <param name="Entries">What the list has now.</param>
/// <param name="Set">Writes other entries into the rows. They cannot add rows, or remove any.</param>
internal sealed record WrittenList(string Name, IEnumerable<string> Entries, Action<string[]> Set)
{
    /// <summary>The list of one member of all rows.</summary>
    internal static WrittenList OfMember<TRow>(
        string name,
        List<TRow> rows,
        Func<TRow, string> read,
        Action<TRow, string> write
    )
    {
        return new WrittenList(name, rows.Select(read), WriteAll);

        void WriteAll(string[] entries)
        {
            foreach (var (row, entry) in rows.Zip(entries))
                write(row, entry);
        }
    }
}
