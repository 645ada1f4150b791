using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>
/// Reads and sets fields of a board by their names, private ones too. So written boards and tests can begin in the
/// middle of a level, and look at what no player sees. Lists are written with commas. What a part keeps as rows has the
/// names that the part gives it, see <see cref="IWrittenAsLists"/>.
/// </summary>
public sealed partial class BoardBuilder
{
    private const BindingFlags AnyField = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private const BindingFlags OwnPublicProperty =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    public static void SetField(Board board, string name, string value)
    {
        if (WrittenListOf(board, name) is { } list)
        {
            list.Set(EntriesOf(value));
            return;
        }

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

    private static WrittenList? WrittenListOf(Board board, string name) =>
        board
            .Parts.OfType<IWrittenAsLists>()
            .SelectMany(part => part.WrittenLists)
            .FirstOrDefault(list => list.Name == name);

    /// <summary>A written list or a field by this name, or else what everybody can ask.</summary>
    private static object? ValueOf(Board board, string name)
    {
        if (WrittenListOf(board, name) is { } list)
            return list.Entries;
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

    /// <summary>The value of a field, or of a public property that works its value out.</summary>
    private static object? ReadValue(Board board, string name)
    {
        if (FindField(board, name) is var (fieldOwner, field))
            return field.GetValue(fieldOwner);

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

    private static string[] EntriesOf(string text) => text.Split(',', StringSplitOptions.RemoveEmptyEntries);

    private static object ParseValue(Type type, string text)
    {
        var entry =
            type.IsArray ? type.GetElementType()
            : type.IsGenericType ? type.GetGenericArguments()[0]
            : null;
        if (entry is null)
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        var entries = EntriesOf(text);
        var array = Array.CreateInstance(entry, entries.Length);
        for (var i = 0; i < entries.Length; i++)
            array.SetValue(ParseValue(entryType, entries[i]), i);
        return array;
    }
}
