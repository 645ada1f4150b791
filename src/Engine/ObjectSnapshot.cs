using System.Collections;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>
/// Remembers what objects hold, so that <see cref="StaticState"/> can give it back to them: arrays, lists,
/// dictionaries, sets, and classes of the game with nothing but numbers and texts. What any other object holds is not
/// remembered.
/// </summary>
internal static class ObjectSnapshot
{
    /// <returns>Gives the object back what it holds now; none if that is not remembered.</returns>
    internal static Action? Capture(object? value) =>
        value switch
        {
            null => null,
            Array array => CaptureArray(array),
            IDictionary { IsReadOnly: false } map => CaptureMap(map),
            IList { IsReadOnly: false, IsFixedSize: false } list => CaptureList(list),
            _ when IsSet(value.GetType()) => CaptureSet(value),
            _ when HoldsOnlyValues(value.GetType()) => CaptureFields(value),
            _ => null,
        };

    private static Action CaptureArray(Array array)
    {
        var items = (Array)array.Clone();
        return () => Array.Copy(items, array, items.Length);
    }

    private static Action CaptureMap(IDictionary map)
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

    private static Action CaptureList(IList list)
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

    /// <summary>
    /// Calls <see cref="CaptureItems"/> for the type of the items: unlike a list, a set can only be filled by somebody
    /// who knows it.
    /// </summary>
    private static Action CaptureSet(object set)
    {
        var method = typeof(ObjectSnapshot).GetMethod(
            nameof(CaptureItems),
            BindingFlags.Static | BindingFlags.NonPublic
        )!;
        var typedMethod = method.MakeGenericMethod(set.GetType().GetGenericArguments());
        return (Action)typedMethod.Invoke(obj: null, [set])!;
    }

    private static Action CaptureItems<T>(HashSet<T> set)
    {
        var items = set.ToArray();
        return () =>
        {
            set.Clear();
            set.UnionWith(items);
        };
    }

    /// <summary>
    /// Whether it is a class of the game that has no base class, and nothing but numbers and texts. With one list or
    /// date among them, nothing of the object is remembered.
    /// </summary>
    private static bool HoldsOnlyValues(Type type)
    {
        var isOfGame = type.IsClass && StaticState.IsWatched(type);
        if (!isOfGame || type.BaseType != typeof(object))
            return false;
        var fields = FieldsOf(type);
        return fields.Length > 0 && Array.TrueForAll(fields, field => IsNumberOrText(field.FieldType));
    }

    private static bool IsNumberOrText(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);

    private static Action CaptureFields(object value)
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
