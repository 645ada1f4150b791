namespace Pelloria.Platform;

/// <summary>An attribute by which rows are found.</summary>
public sealed record KeyPart(string Name, bool IsNumber);

/// <summary>A second way to find the rows of a table.</summary>
/// <param name="Range">Orders the rows that share <paramref name="Key"/>. Null if their order does not matter.</param>
public sealed record CloudIndex(string Name, KeyPart Key, KeyPart? Range = null)
{
    public IEnumerable<KeyPart> Keys => Range is null ? [Key] : [Key, Range];
}

/// <summary>A table of the cloud, and by which attributes its rows are found.</summary>
/// <param name="Range">The second part of the key, for tables in which several rows share the first one, such as all
/// levels of a player; null in others.</param>
public sealed record CloudTable(string Name, KeyPart Key, KeyPart? Range = null)
{
    public IReadOnlyList<CloudIndex> Indexes { get; init; } = [];

    /// <summary>
    /// The attributes that a query reads, for tables with thousands of rows for one player: the others would only cost
    /// whoever has a slow line. Empty to read all, as the world on this machine always does.
    /// </summary>
    public IReadOnlyList<string> Projection { get; init; } = [];

    public IEnumerable<KeyPart> Keys => Range is null ? [Key] : [Key, Range];

    /// <summary>The keys of the table itself, or of an index.</summary>
    public (KeyPart Key, KeyPart? Range) KeysOf(string? index)
    {
        if (index is null)
            return (Key, Range);
        var found = Indexes.FirstOrDefault(one => one.Name == index)
            ?? throw new RequestFailedException(Outcome.Refused, $"{Name} has no index \"{index}\"");
        return (found.Key, found.Range);
    }

    /// <summary>The part of a row that names it.</summary>
    public Row KeyOf(Row row) => new(Keys.Select(part => KeyValuePair.Create(part.Name, row[part.Name])));
}
