namespace Pelloria.Engine;

/// <summary>What the sorting groups on an object and above it say about it.</summary>
internal readonly record struct SortingContext(byte Plane, int Order)
{
    /// <summary>
    /// A group without a plane of its own stays on that of the group around it. Its sorting order replaces that one's.
    /// </summary>
    internal SortingContext Within(SortingGroup group) =>
        new(group.Plane > 0 ? group.Plane : Plane, group.SortingOrder);
}
