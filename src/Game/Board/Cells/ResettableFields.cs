using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Pelloria.Game;

// A move, and where fields get their first values back:
//
//     the player swaps        [UntilNextMove]
//     each step of a cascade  [PerStep]
//     the board is still      [PerMove]
//     the board's own turn    still asks for what has [UntilNextMove]

/// <summary>The field lasts until the next step of a cascade.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class PerStepAttribute : Attribute;

/// <summary>The field lasts until the board is still after a move or a power.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class PerMoveAttribute : Attribute;

/// <summary>
/// The field lasts until the player's next move or power begins: the end of the move still asks for it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class UntilNextMoveAttribute : Attribute;

/// <summary>
/// Sets fields back to what they are on a new board: those with the attribute <typeparamref name="TMark"/>. Lists,
/// which are empty there, are emptied.
/// </summary>
internal sealed class ResettableFields<TMark>
    where TMark : Attribute
{
    private readonly List<(object Owner, FieldInfo Field, object? ValueAtStart)> fields = [];

    /// <summary>Remembers the fields of an object as they are now, on a new board.</summary>
    internal void Track(object owner)
    {
        foreach (var field in MarkedFields.GetOrAdd(owner.GetType(), FindMarkedFields))
        {
            var value = field.GetValue(owner);
            if (value is IList { Count: > 0 })
                throw new InvalidOperationException(
                    $"{field.Name} has to begin empty, or a reset would lose its entries"
                );
            fields.Add((owner, field, value));
        }
    }

    internal void Reset()
    {
        foreach (var (owner, field, valueAtStart) in fields)
        {
            // Others may hold the list, too. So it is emptied, and no new one takes its place.
            if (valueAtStart is IList && field.GetValue(owner) is IList list)
                list.Clear();
            else
                field.SetValue(owner, valueAtStart);
        }
    }

    // ---- Which fields have the attribute ----

    /// <summary>By class. They are looked up only once, and not for each new board.</summary>
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> MarkedFields = new();

    private static FieldInfo[] FindMarkedFields(Type owner)
    {
        const BindingFlags own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        List<FieldInfo> marked = [];
        for (var type = owner; type is not null; type = type.BaseType)
            marked.AddRange(type.GetFields(own).Where(field => field.IsDefined(typeof(TMark))));
        return [.. marked.Select(RequireResettable)];
    }

    private static FieldInfo RequireResettable(FieldInfo field)
    {
        var isList = typeof(IList).IsAssignableFrom(field.FieldType);
        return field.FieldType.IsValueType || isList
            ? field
            : throw new InvalidOperationException($"{field.Name} has to be a value or a list, or it can't be reset");
    }
}
