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

    private sealed record Saved(FieldInfo Field, object? Value, object? Content);

    /// <summary>Remembers the present values; to be called once, before the first stage.</summary>
    public static void Watch(Assembly assembly)
    {
        if (!Watched.Add(assembly))
            return;
        foreach (var type in assembly.GetTypes().SelectMany(WithGenericBases).Distinct())
        {
            if (type.ContainsGenericParameters || type.IsDefined(typeof(CompilerGeneratedAttribute)))
                continue;
            var fields = type.GetFields(
                BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
            );
            if (!fields.Any(f => !f.IsLiteral))
                continue;
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
            foreach (var field in fields)
            {
                if (field.IsLiteral)
                    continue;
                var value = field.GetValue(null);
                var content = Copy(value);
                if (field.IsInitOnly && content is null)
                    continue;
                Fields.Add(new Saved(field, value, content));
            }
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
        foreach (var (field, value, content) in Fields)
        {
            if (content is not null)
                Refill(value!, content);
            if (!field.IsInitOnly)
                field.SetValue(null, value);
        }
    }

    private static object? Copy(object? value) =>
        value switch
        {
            Array array => array.Clone(),
            IDictionary { IsReadOnly: false } map => EntriesOf(map),
            IList { IsReadOnly: false, IsFixedSize: false } list => list.Cast<object?>().ToArray(),
            _ when IsSet(value) => ((IEnumerable)value!).Cast<object?>().ToArray(),
            _ => IsPlain(value) ? new Values(Array.ConvertAll(FieldsOf(value!), field => field.GetValue(value))) : null,
        };

    /// <summary>A few numbers and texts under one name, which the game changes in place.</summary>
    private static bool IsPlain(object? value) =>
        value?.GetType() is { IsClass: true } type
        && Watched.Contains(type.Assembly)
        && type.BaseType == typeof(object)
        && FieldsOf(value) is { Length: > 0 } fields
        && Array.TrueForAll(fields, field =>
            field.FieldType.IsPrimitive || field.FieldType.IsEnum || field.FieldType == typeof(string)
        );

    private static FieldInfo[] FieldsOf(object value) =>
        value.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);

    private sealed record Values(object?[] OfFields);

    /// <summary>In their order, which game code may walk.</summary>
    private static DictionaryEntry[] EntriesOf(IDictionary map)
    {
        var entries = new DictionaryEntry[map.Count];
        var count = 0;
        foreach (DictionaryEntry entry in map)
            entries[count++] = entry;
        return entries;
    }

    private static bool IsSet(object? value) =>
        value?.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(HashSet<>);

    private static void Refill(object value, object content)
    {
        if (content is Values values)
        {
            var fields = FieldsOf(value);
            for (var i = 0; i < fields.Length; i++)
                fields[i].SetValue(value, values.OfFields[i]);
            return;
        }

        switch (value)
        {
            case Array array:
                Array.Copy((Array)content, array, array.Length);
                break;
            case IDictionary map:
                map.Clear();
                foreach (var entry in (DictionaryEntry[])content)
                    map[entry.Key] = entry.Value;
                break;
            case IList list:
                list.Clear();
                foreach (var item in (object?[])content)
                    list.Add(item);
                break;
            default:
                dynamic set = value;
                set.Clear();
                foreach (var item in (object?[])content)
                    set.Add((dynamic?)item);
                break;
        }
    }
}
