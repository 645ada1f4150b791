namespace Pelloria.Platform;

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
