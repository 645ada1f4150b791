using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Pelloria.Platform;

/// <summary>
/// Turns objects into rows of a table, and back. Each public member is the attribute of the same name, unless a
/// <see cref="ColumnAttribute"/> names another one. It holds a text, a number or a bool, which is 0 or 1 in the row.
/// </summary>
public static class RowMapper
{
    private static readonly ConcurrentDictionary<Type, Member[]> Members = new();

    private sealed record Member(string Name, Type Type, Func<object, object?> Get, Action<object, object?> Set);

    /// <summary>A text that is null becomes <see cref="Value.None"/>, which deletes the attribute.</summary>
    public static Row ToRow(object record)
    {
        var row = new Row();
        foreach (var member in MembersOf(record.GetType()))
            row[member.Name] = ToValue(member.Get(record));
        return row;
    }

    public static T FromRow<T>(Row row)
        where T : class, new()
    {
        var record = new T();
        Fill(record, row);
        return record;
    }

    /// <summary>
    /// The record keeps its own value where the row has none, or has a text where a number belongs. Only a bool becomes
    /// false by such a text, even by "true".
    /// </summary>
    public static void Fill(object record, Row row)
    {
        foreach (var member in MembersOf(record.GetType()))
            if (row.TryGetValue(member.Name, out var value) && FromValue(value, member.Type) is { } read)
                member.Set(record, read);
    }

    private static Value ToValue(object? value) =>
        value switch
        {
            null => Value.None,
            string text => text,
            bool yes => yes ? 1 : 0,
            float number when float.IsFinite(number) => Value.Number(Numbers.Write((decimal)number)),
            double number => Value.Of(number),
            int number => number,
            long number => number,
            _ => Value.None,
        };

    /// <returns>Null if the text is no number of this type.</returns>
    private static object? FromValue(Value value, Type type)
    {
        if (type == typeof(string))
            return value.Text;
        if (type == typeof(bool))
            return Numbers.Read(value.Text) != 0;
        if (type == typeof(int))
            return Parse<int>(value.Text, NumberStyles.Integer);
        if (type == typeof(long))
            return Parse<long>(value.Text, NumberStyles.Integer);
        if (type == typeof(float))
            return Parse<float>(value.Text, NumberStyles.Float);
        return Parse<double>(value.Text, NumberStyles.Float);
    }

    private static T? Parse<T>(string text, NumberStyles style)
        where T : struct, INumber<T> =>
        T.TryParse(text, style, CultureInfo.InvariantCulture, out var number) ? number : null;

    private static Member[] MembersOf(Type type) => Members.GetOrAdd(type, static owner => FindMembers(owner));

    private static Member[] FindMembers(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public;
        var fields = type.GetFields(own).Where(field => !field.IsInitOnly && IsKnown(field.FieldType));
        var properties = type.GetProperties(own)
            .Where(property => property is { CanRead: true, CanWrite: true })
            .Where(property => property.GetIndexParameters().Length == 0 && IsKnown(property.PropertyType));
        return
        [
            .. fields.Select(one => new Member(ColumnOf(one), one.FieldType, one.GetValue, one.SetValue)),
            .. properties.Select(one => new Member(ColumnOf(one), one.PropertyType, one.GetValue, one.SetValue)),
        ];
    }

    private static string ColumnOf(MemberInfo member) =>
        member.GetCustomAttribute<ColumnAttribute>()?.Name ?? member.Name;

    private static bool IsKnown(Type type) =>
        type == typeof(string)
        || type == typeof(bool)
        || type == typeof(int)
        || type == typeof(long)
        || type == typeof(float)
        || type == typeof(double);
}
