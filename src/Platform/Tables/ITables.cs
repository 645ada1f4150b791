namespace Pelloria.Platform;

/// <summary>
/// The tables of the cloud, whoever keeps them. Failures are thrown as <see cref="NotDoneException"/>.
/// </summary>
public interface ITables
{
    Task<Row?> Load(string table, Row key);

    /// <summary>Writes what the row carries and leaves its other attributes as they are.</summary>
    Task Save(string table, Row row, Must must = Must.Nothing);

    /// <summary>Writes 1 to 25 whole rows.</summary>
    Task Put(string table, IReadOnlyList<Row> rows);

    /// <summary>Changes a row if all tests hold.</summary>
    Task Update(string table, Row key, Change[] changes, params Test[] only);

    Task Delete(string table, Row key);

    /// <summary>The rows of one key, by the table's own or an index's; the highest range key comes first.</summary>
    Task<Page> Query(string table, string? index, Row key, Row? from = null);

    /// <summary>All rows that pass the tests.</summary>
    Task<Page> Scan(string table, Row? from = null, params Test[] only);
}

public enum ChangeKind
{
    Set,

    /// <summary>Adds to a number that must be there.</summary>
    Raise,

    /// <summary>Adds to a number; makes attribute and row when they are missing.</summary>
    Add,
}

/// <summary>One change of an attribute.</summary>
public readonly record struct Change(ChangeKind Kind, string Name, Value Value)
{
    public static Change Set(string name, Value value) => new(ChangeKind.Set, name, value);

    public static Change Raise(string name, long by = 1) => new(ChangeKind.Raise, name, by);

    public static Change Add(string name, long by = 1) => new(ChangeKind.Add, name, by);
}

public enum Comparison
{
    Is,
    IsNot,
    Below,
    AtMost,
    Above,
    AtLeast,
}

/// <summary>
/// A condition on an attribute. A missing number counts as 0 and a missing text fails, so that the row's own key as a
/// test asks whether the row exists.
/// </summary>
public readonly record struct Test(string Name, Comparison Comparison, Value Value);
