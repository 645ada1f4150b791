/*
 * Converts template text into values of a given Type, and tells which types it can handle. TryRead
 * unwraps nullable types and splits lists, calling itself for what is inside, and leaves single
 * values to ReadSingle. That knows the common types and finds others by reflection through
 * FindParser, whose results are kept in Parsers. Text that does not fit gives false or null, which
 * TemplateCompiler turns into faults.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>Turns the text of a setting into the type that the setting has.</summary>
internal static class TextValue
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.IgnoreCase;

    /// <summary>
    /// Holds null for a type without a parser, too, so the search by reflection is not repeated for
    /// it. CanRead and ReadSingle share the entries.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Func<string, object?>?> Parsers = new();

    /// <summary>Type of the entries if the setting is a list or an array.</summary>
    internal static Type? EntryType(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();
        if (!type.IsGenericType)
            return null;
        // Only these four generic types count, compared without their argument: a list of int
        // gives int. A dictionary or a class derived from List gives none. A string is not generic
        // and has left above, so it is not split into characters.
        var open = type.GetGenericTypeDefinition();
        return
            open == typeof(List<>)
            || open == typeof(IReadOnlyList<>)
            || open == typeof(IList<>)
            || open == typeof(IEnumerable<>)
            ? type.GetGenericArguments()[0]
            : null;
    }

    /// <summary>Entries are divided by commas, or by | where they hold commas themselves.</summary>
    internal static string[] Entries(string text) =>
        text.Length == 0 ? [] : text.Split(text.Contains('|') ? '|' : ',', StringSplitOptions.TrimEntries);

    /// <summary>
    /// The interfaces that EntryType accepts get a real List, which can be assigned to each of
    /// them. The values must fit the entry type; null in a value type becomes its default.
    /// </summary>
    internal static object MakeList(Type type, Type entry, IReadOnlyList<object?> values)
    {
        var array = Array.CreateInstance(entry, values.Count);
        for (var i = 0; i < values.Count; i++)
            array.SetValue(values[i], i);
        if (type.IsArray)
            return array;
        // The variable's type must stay Array: an object[] would be spread over the constructor's
        // arguments instead of being passed as its one collection.
        return Activator.CreateInstance(typeof(List<>).MakeGenericType(entry), array)!;
    }

    /// <summary>Lists belong to one component: each gets its own.</summary>
    internal static object? Fresh(object? value) =>
        value switch
        {
            Array array => array.Clone(),
            IList list => Activator.CreateInstance(list.GetType(), list),
            _ => value,
        };

    /// <summary>Whether a template can hold such a value: then it is data, not running state.</summary>
    internal static bool CanRead(Type type) =>
        type.IsValueType
        || type == typeof(string)
        || type == typeof(Template)
        || type.IsAssignableTo(typeof(EngineObject))
        || Parsers.GetOrAdd(type, static t => FindParser(t)) is not null;

    internal static bool TryRead(Type type, string text, out object? value)
    {
        value = null;
        // "none" succeeds with null, so the returned bool and not the value tells success. Other
        // text is read as the inner type: for int?, "7" gives 7.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return text.Equals("none", StringComparison.OrdinalIgnoreCase) || TryRead(inner, text, out value);
        if (type == typeof(string))
        {
            value = text;
            return true;
        }

        if (EntryType(type) is { } entry)
        {
            var parts = Entries(text);
            var values = new object?[parts.Length];
            // One bad entry fails the whole list, and value stays null. "1,2,3" gives three ints;
            // "1,2|3,4" gives two Vector2, since the bar takes over from the comma. Empty text
            // gives an empty list.
            for (var i = 0; i < parts.Length; i++)
                if (!TryRead(entry, parts[i], out values[i]))
                    return false;
            value = MakeList(type, entry, values);
            return true;
        }

        // Null can stand for failure here, because nullable types were dealt with above.
        value = ReadSingle(type, text);
        return value is not null;
    }

    private static object? ReadSingle(Type type, string text)
    {
        // Keeps "1.5" the same number on every machine, whatever its language settings.
        var culture = CultureInfo.InvariantCulture;
        // Names match without regard to case; Enum.TryParse takes numeric text as well.
        if (type.IsEnum)
            return Enum.TryParse(type, text, true, out var member) ? member : null;
        if (type == typeof(float))
            return float.TryParse(text, NumberStyles.Float, culture, out var f) ? f : null;
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.Integer, culture, out var i) ? i : null;
        if (type == typeof(bool))
            return bool.TryParse(text, out var b) ? b : null;
        if (type == typeof(double))
            return double.TryParse(text, NumberStyles.Float, culture, out var d) ? d : null;
        if (type == typeof(long))
            return long.TryParse(text, NumberStyles.Integer, culture, out var l) ? l : null;
        if (type == typeof(Vector2))
            return Numbers(text, 2) is { } two ? new Vector2(two[0], two[1]) : null;
        if (type == typeof(Vector3))
            return Numbers(text, 3) is { } three ? new Vector3(three[0], three[1], three[2]) : null;
        if (type == typeof(Vector4))
            return Numbers(text, 4) is { } four ? new Vector4(four[0], four[1], four[2], four[3]) : null;
        if (type == typeof(Template))
            return Templates.Load(text);
        // Null both when the type has no parser and when its parser rejects the text.
        return Parsers.GetOrAdd(type, static t => FindParser(t))?.Invoke(text);
    }

    /// <summary>
    /// As many numbers as asked. One alone fills all places (a size, a scale); a missing third is 0 (a depth).
    /// </summary>
    internal static float[]? Numbers(string text, int count)
    {
        // For a count of 3, "5" gives 5,5,5, "1,2" gives 1,2,0 since a new array holds zeros, and
        // "1,2,3,4" gives null. For 2 or 4 only the full count or a single number will do. Empty
        // text is one part that is no number, so it fails.
        var parts = text.Split(',');
        var isWithoutDepth = count == 3 && parts.Length == 2;
        if (parts.Length != count && parts.Length != 1 && !isWithoutDepth)
            return null;
        var numbers = new float[count];
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        if (parts.Length == 1)
            Array.Fill(numbers, numbers[0]);
        return numbers;
    }

    /// <summary>Other types: a constant of the type by its name, then its own TryParse or Parse.</summary>
    /// <returns>None if the type has nothing of this.</returns>
    private static Func<string, object?>? FindParser(Type type)
    {
        // The by-ref type is needed to match the out parameter; the plain type would not find the
        // method.
        var tryParse = type.GetMethod("TryParse", Statics, [typeof(string), type.MakeByRefType()]);
        var parse = type.GetMethod("Parse", Statics, [typeof(string)]);
        var hasConstants = type.GetFields(Statics).Any(field => field.FieldType == type);
        if (tryParse is null && parse is null && !hasConstants)
            return null;
        // Constants win over parsers, and Parse is used only where there is no TryParse. Both
        // methods are captured, so later texts need no new search for them.
        return text => FindConstant(type, text) ?? (tryParse is null ? Parse(parse, text) : TryParse(tryParse, text));
    }

    private static object? FindConstant(Type type, string name)
    {
        // Text that does not start with a letter, such as "1.5", goes straight to the parser.
        if (name.Length == 0 || !char.IsLetter(name[0]))
            return null;
        // Fields come before properties, and the member must hold the type itself or one derived
        // from it: a static of another type with that name is passed over.
        if (type.GetField(name, Statics) is { } field && type.IsAssignableFrom(field.FieldType))
            return field.GetValue(null);
        if (type.GetProperty(name, Statics) is { } property && type.IsAssignableFrom(property.PropertyType))
            return property.GetValue(null);
        return null;
    }

    private static object? TryParse(MethodInfo tryParse, string text)
    {
        // Invoke writes the out value back into this array, at index 1.
        object?[] arguments = [text, null];
        var isRead = tryParse.Invoke(null, arguments) is true;
        return isRead ? arguments[1] : null;
    }

    private static object? Parse(MethodInfo? parse, string text)
    {
        try
        {
            // Parse signals bad text by throwing, and Invoke wraps that in a
            // TargetInvocationException, which becomes null below. A type with constants alone has
            // no method to call and gives null, too.
            return parse?.Invoke(null, [text]);
        }
        catch (TargetInvocationException)
        {
            return null;
        }
    }
}
