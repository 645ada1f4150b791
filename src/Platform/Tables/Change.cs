namespace Pelloria.Platform;

public enum ChangeKind
{
    Set,

    /// <summary>Adds to a number that must be there.</summary>
    Increment,

    /// <summary>Adds to a number; makes attribute and row when they are missing.</summary>
    AddOrCreate,
}

/// <summary>One change of an attribute.</summary>
public readonly record struct Change(ChangeKind Kind, string Name, Value Value)
{
    public static Change Set(string name, Value value) => new(ChangeKind.Set, name, value);

    public static Change Increment(string name, long by = 1) => new(ChangeKind.Increment, name, by);

    public static Change AddOrCreate(string name, long by = 1) => new(ChangeKind.AddOrCreate, name, by);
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
/// A condition on an attribute. A missing number counts as 0. A missing text passes no test, not even "is not": so a
/// test for a row's own key holds only if there is such a row.
/// </summary>
public readonly record struct Test(string Name, Comparison Comparison, Value Value);
