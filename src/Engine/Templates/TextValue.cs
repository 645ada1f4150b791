using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Turns the text of a setting into the type that the setting has.</summary>
internal static class TextValue
{
    /// <summary>The types of settings that take a list.</summary>
    private static readonly Type[] ListTypes =
    [
        typeof(List<>),
        typeof(IReadOnlyList<>),
        typeof(IList<>),
        typeof(IEnumerable<>),
    ];

    /// <summary>Type of the entries if the setting is a list or an array.</summary>
    internal static Type? EntryType(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();
        if (!type.IsGenericType)
            return null;
        var isList = ListTypes.Contains(type.GetGenericTypeDefinition());
        return isList ? type.GetGenericArguments()[0] : null;
    }

    /// <summary>Entries are divided by commas, or by | where they hold commas themselves.</summary>
    internal static string[] SplitEntries(string text) =>
        text.Length == 0 ? [] : text.Split(text.Contains('|') ? '|' : ',', StringSplitOptions.TrimEntries);

    internal static object MakeList(Type type, Type entry, IReadOnlyList<object?> values)
    {
        var array = Array.CreateInstance(entry, values.Count);
        for (var i = 0; i < values.Count; i++)
            array.SetValue(values[i], i);
        if (type.IsArray)
            return array;
        return Activator.CreateInstance(typeof(List<>).MakeGenericType(entry), array)!;
    }

    /// <summary>Lists belong to one component: each gets its own.</summary>
    internal static object? CopyList(object? value) =>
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
        || TypeParsers.Find(type) is not null;

    /// <param name="value">null if the text is no such value. Also for "none" in a setting that may be without one,
    /// such as an int?: there the method returns true.</param>
    /// <returns>Whether the text is such a value.</returns>
    internal static bool TryRead(Type type, string text, out object? value)
    {
        value = null;
        // "none" leaves out a number or colour that need not be there.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return text.Equals("none", StringComparison.OrdinalIgnoreCase) || TryRead(inner, text, out value);
        if (type == typeof(string))
        {
            value = text;
            return true;
        }

        value = EntryType(type) is { } entry ? ReadList(type, entry, text) : ReadSingle(type, text);
        return value is not null;
    }

    /// <returns>None if one of the entries is no such value.</returns>
    private static object? ReadList(Type type, Type entry, string text)
    {
        var parts = SplitEntries(text);
        var values = new object?[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (!TryRead(entry, parts[i], out values[i]))
                return null;
        return MakeList(type, entry, values);
    }

    /// <returns>None if the text is no such value.</returns>
    private static object? ReadSingle(Type type, string text)
    {
        var culture = CultureInfo.InvariantCulture;
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out var member) ? member : null;
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => bool.TryParse(text, out var isTrue) ? isTrue : null,
            TypeCode.Int32 => int.TryParse(text, NumberStyles.Integer, culture, out var number) ? number : null,
            TypeCode.Int64 => long.TryParse(text, NumberStyles.Integer, culture, out var number) ? number : null,
            TypeCode.Single => float.TryParse(text, NumberStyles.Float, culture, out var number) ? number : null,
            TypeCode.Double => double.TryParse(text, NumberStyles.Float, culture, out var number) ? number : null,
            _ => ReadEngineType(type, text),
        };
    }

    private static object? ReadEngineType(Type type, string text)
    {
        if (type == typeof(Vector2))
            return ParseNumbers(text, 2) is [var x, var y] ? new Vector2(x, y) : null;
        if (type == typeof(Vector3))
            return ParseNumbers(text, 3) is [var x, var y, var z] ? new Vector3(x, y, z) : null;
        if (type == typeof(Vector4))
            return ParseNumbers(text, 4) is [var x, var y, var z, var w] ? new Vector4(x, y, z, w) : null;
        if (type == typeof(Template))
            return Templates.Load(text);
        return TypeParsers.Find(type)?.Invoke(text);
    }

    /// <summary>
    /// As many numbers as asked. One alone fills all places (a size, a scale); a missing third is 0 (a depth).
    /// </summary>
    internal static float[]? ParseNumbers(string text, int count)
    {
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
}
