using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Pelloria.Engine;

/// <summary>
/// Puts the static fields of the game back at their first values between two stages, so that tests do not see
/// each other's state. Events lose their listeners; static collections get back what they held at the start.
/// </summary>
public static class StaticState
{
    private static readonly List<Saved> Fields = [];
    private static readonly HashSet<Assembly> Watched = [];

    /// <param name="Value">What the field held at the start.</param>
    /// <param name="Refill">Gives that object what it held itself; none if the game does not change it in
    /// place.</param>
    private sealed record Saved(FieldInfo Field, object? Value, Action? Refill);

    /// <summary>Remembers the present values; to be called once, before the first stage.</summary>
    public static void Watch(Assembly assembly)
    {
        if (!Watched.Add(assembly))
            return;
        foreach (var type in assembly.GetTypes().SelectMany(WithGenericBases).Distinct())
            if (!type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute)))
                Watch(type);
    }

    private static void Watch(Type type)
    {
        var fields = type.GetFields(
                BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
            )
            .Where(field => !field.IsLiteral)
            .ToArray();
        if (fields.Length == 0)
            return;
        RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        foreach (var field in fields)
        {
            var value = field.GetValue(null);
            var refill = Remember(value);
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

    // ---- What objects hold ----

    /// <returns>Gives the object what it holds now; none if it is not one that the game changes in place.</returns>
    private static Action? Remember(object? value) =>
        value switch
        {
            null => null,
            Array array => RememberArray(array),
            IDictionary { IsReadOnly: false } map => RememberMap(map),
            IList { IsReadOnly: false, IsFixedSize: false } list => RememberList(list),
            _ when IsSet(value.GetType()) => RememberSet(value),
            _ when IsPlain(value.GetType()) => RememberFields(value),
            _ => null,
        };

    private static Action RememberArray(Array array)
    {
        var items = (Array)array.Clone();
        return () => Array.Copy(items, array, items.Length);
    }

    private static Action RememberMap(IDictionary map)
    {
        // In their order, which game code may walk.
        List<DictionaryEntry> entries = [];
        foreach (DictionaryEntry entry in map)
            entries.Add(entry);
        return () =>
        {
            map.Clear();
            foreach (var entry in entries)
                map[entry.Key] = entry.Value;
        };
    }

    private static Action RememberList(IList list)
    {
        var items = list.Cast<object?>().ToArray();
        return () =>
        {
            list.Clear();
            foreach (var item in items)
                list.Add(item);
        };
    }

    private static bool IsSet(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(HashSet<>);

    /// <summary>Sets can only be filled by those who know the type of their items.</summary>
    private static Action RememberSet(object set) =>
        (Action)
            typeof(StaticState)
                .GetMethod(nameof(RememberItems), BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(set.GetType().GetGenericArguments())
                .Invoke(null, [set])!;

    private static Action RememberItems<T>(HashSet<T> set)
    {
        var items = set.ToArray();
        return () =>
        {
            set.Clear();
            set.UnionWith(items);
        };
    }

    /// <summary>A class of the game with a few numbers and texts under one name.</summary>
    private static bool IsPlain(Type type)
    {
        if (!type.IsClass || !Watched.Contains(type.Assembly) || type.BaseType != typeof(object))
            return false;
        var fields = FieldsOf(type);
        return fields.Length > 0 && Array.TrueForAll(fields, field => IsSimple(field.FieldType));
    }

    private static bool IsSimple(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);

    private static Action RememberFields(object value)
    {
        var fields = FieldsOf(value.GetType());
        var values = Array.ConvertAll(fields, field => field.GetValue(value));
        return () =>
        {
            for (var i = 0; i < fields.Length; i++)
                fields[i].SetValue(value, values[i]);
        };
    }

    private static FieldInfo[] FieldsOf(Type type) =>
        type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
}
