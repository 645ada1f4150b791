using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>
/// Reads and sets fields of a board by their names, private ones too. So written boards and tests can begin in the
/// middle of a level, and look at what no player sees. Lists are written with commas. What a part keeps as rows has the
/// names that the part gives it, see <see cref="IWrittenAsLists"/>.
/// </summary>
public static class NamedFields
{
    private const BindingFlags AnyField = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private const BindingFlags OwnPublicProperty =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    public static void Set(Board board, string name, string value)
    {
        if (FindWrittenList(board, name) is { } list)
        {
            list.Set(EntriesOf(value));
            return;
        }

        var (owner, field) = FindField(board, name) ?? throw NoField(name);
        if (field.GetValue(owner) is OrderTally tally)
            tally.Count = int.Parse(value, CultureInfo.InvariantCulture);
        else
            field.SetValue(owner, ParseValue(field.FieldType, value));
    }

    public static string Read(Board board, string name)
    {
        var value = ReadValue(board, name);
        return value is IEnumerable list and not string
            ? string.Join(',', list.Cast<object>().Select(WriteValue))
            : WriteValue(value);
    }

    private static WrittenList? FindWrittenList(Board board, string name) =>
        board
            .Parts.OfType<IWrittenAsLists>()
            .SelectMany(part => part.WrittenLists)
            .FirstOrDefault(list => list.Name == name);

    /// <summary>
    /// The value of a written list, of a field, or of a public property that works its value out.
    /// </summary>
    private static object? ReadValue(Board board, string name)
    {
        if (FindWrittenList(board, name) is { } list)
            return list.Entries;
        if (FindField(board, name) is var (fieldOwner, field))
        {
            var value = field.GetValue(fieldOwner);
            return value is OrderTally tally ? tally.Count : value;
        }

        foreach (var owner in BoardAndParts(board))
        {
            var property = owner.GetType().GetProperty(name, OwnPublicProperty);
            if (property is not null)
                return property.GetValue(owner);
        }

        throw NoField(name);
    }

    /// <summary>Finds a field, or the hidden field of a property with "get; set;".</summary>
    private static (object Owner, FieldInfo Field)? FindField(Board board, string name)
    {
        foreach (var owner in BoardAndParts(board))
        {
            var type = owner.GetType();
            var field = type.GetField(name, AnyField) ?? type.GetField($"<{name}>k__BackingField", AnyField);
            if (field is not null)
                return (owner, field);
        }

        return null;
    }

    private static IEnumerable<object> BoardAndParts(Board board) => [board, .. board.Parts];

    private static FormatException NoField(string name) => new($"the board has no field {name}");

    private static string WriteValue(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;

    private static string[] EntriesOf(string text) => text.Split(',', StringSplitOptions.RemoveEmptyEntries);

    private static object ParseValue(Type type, string text)
    {
        if (type == typeof(Choice))
            return Choice.Parse(text);
        if (type == typeof(DoughnutColour))
            return DoughnutColour.Parse(text);
        if (type == typeof(Lane))
            return Lane.Parse(text);
        if (type == typeof(ReturningBag))
            return ReturningBag.Parse(text);
        if (type.IsArray)
            return ParseArray(type.GetElementType()!, text);
        if (type.IsGenericType)
            return Activator.CreateInstance(type, ParseArray(type.GetGenericArguments()[0], text))!;
        return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    private static Array ParseArray(Type entryType, string text)
    {
        var entries = EntriesOf(text);
        var array = Array.CreateInstance(entryType, entries.Length);
        for (var i = 0; i < entries.Length; i++)
            array.SetValue(ParseValue(entryType, entries[i]), i);
        return array;
    }
}
