using System.Reflection;
using System.Runtime.CompilerServices;

namespace Pelloria.Engine;

/// <summary>
/// Puts the static fields of the game back at their first values between two stages, so that tests do not see each
/// other's state. Events lose their listeners; static collections get back what they held at the start. Whoever adds a
/// static field to the game need not do anything, unless it holds an object that is changed in place and that
/// <see cref="ObjectSnapshot"/> does not remember.
/// </summary>
public static class StaticState
{
    private static readonly List<Saved> Fields = [];
    private static readonly HashSet<Assembly> Watched = [];

    internal static bool IsWatched(Type type) => Watched.Contains(type.Assembly);

    /// <param name="Value">What the field held at the start.</param>
    /// <param name="Refill">
    /// Gives that object what it held itself; none if <see cref="ObjectSnapshot"/> does not remember it.
    /// </param>
    private sealed record Saved(FieldInfo Field, object? Value, Action? Refill);

    /// <summary>Remembers the present values; to be called once, before the first stage.</summary>
    public static void Watch(Assembly assembly)
    {
        if (!Watched.Add(assembly))
            return;
        foreach (var type in assembly.GetTypes().SelectMany(WithGenericBases).Distinct())
            if (!type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute)))
                CaptureFields(type);
    }

    private static void CaptureFields(Type type)
    {
        var fields = type.GetFields(
                BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
            )
            .Where(field => !field.IsLiteral)
            .ToArray();
        if (fields.Length == 0)
            return;
        // The class constructor gives the fields their first values.
        RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        foreach (var field in fields)
        {
            var value = field.GetValue(null);
            var refill = ObjectSnapshot.Capture(value);
            var canChange = refill is not null || !field.IsInitOnly;
            if (canChange)
                Fields.Add(new Saved(field, value, refill));
        }
    }

    /// <summary>
    /// A generic class has its own static fields for each type argument, and only the classes derived from it tell
    /// which there are.
    /// </summary>
    private static IEnumerable<Type> WithGenericBases(Type type)
    {
        yield return type;
        for (var parent = type.BaseType; parent is { IsGenericType: true }; parent = parent.BaseType)
            yield return parent;
    }

    internal static void Reset()
    {
        foreach (var (field, value, refill) in Fields)
        {
            refill?.Invoke();
            if (!field.IsInitOnly)
                field.SetValue(null, value);
        }
    }
}
