using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>
/// Reads and sets fields of a board by their names, private ones too. So written boards and tests can begin in the
/// middle of a level, and look at what no player sees. Lists are written with commas.
/// </summary>
public sealed partial class BoardBuilder
{
    public static void SetField(Board board, string name, string value)
    {
        var (owner, field) = FieldOf(board, name) ?? throw new FormatException($"the board has no field {name}");
        field.SetValue(owner, ParseValue(field.FieldType, value));
    }

    public static string ReadField(Board board, string name) =>
        ValueOf(board, name) switch
        {
            IEnumerable list and not string => string.Join(',', list.Cast<object>().Select(Write)),
            var value => Write(value),
        };

    private static string Write(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;

    /// <summary>A field by this name, or else what everybody can ask.</summary>
    private static object? ValueOf(Board board, string name)
    {
        if (FieldOf(board, name) is var (keeper, field))
            return field.GetValue(keeper);
        foreach (var owner in (IEnumerable<object>)[board, .. board.Parts])
            if (
                owner
                    .GetType()
                    .GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly) is
                { } asked
            )
                return asked.GetValue(owner);
        throw new FormatException($"the board has no field {name}");
    }

    /// <summary>A field of the board or of one of its things, or a property that keeps its value itself.</summary>
    private static (object Owner, FieldInfo Field)? FieldOf(Board board, string name)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var owner in (IEnumerable<object>)[board, .. board.Parts])
            if (
                (owner.GetType().GetField(name, any) ?? owner.GetType().GetField($"<{name}>k__BackingField", any)) is
                { } field
            )
                return (owner, field);
        return null;
    }

    private static object ParseValue(Type type, string text)
    {
        if (type == typeof(Choice))
            return Choice.Parse(text);
        var entry =
            type.IsArray ? type.GetElementType()
            : type.IsGenericType ? type.GetGenericArguments()[0]
            : null;
        if (entry is null)
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        var entries = text.Split(',', StringSplitOptions.RemoveEmptyEntries);
        var array = Array.CreateInstance(entry, entries.Length);
        for (var i = 0; i < entries.Length; i++)
            array.SetValue(ParseValue(entry, entries[i]), i);
        return type.IsArray ? array : Activator.CreateInstance(type, array)!;
    }
}
