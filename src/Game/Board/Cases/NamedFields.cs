using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>
/// Reads and sets fields of a board and its parts by their names, private ones too: "frogInterval", "3". So written
/// boards and tests can begin in the middle of a level, and look at what no player sees. Whoever gives such a field
/// another name is told by these tests: a name that is not found is an error.
/// </summary>
public static class NamedFields
{
    /// <summary>What a name stands for.</summary>
    /// <param name="Write">Null for what is worked out, and cannot be set.</param>
    private sealed record NamedValue(Func<object?> Read, Action<string>? Write);

    public static void Set(Board board, string name, string value)
    {
        var write = Find(board, name).Write ?? throw MissingField(name);
        write(value);
    }

    /// <returns>Lists with commas.</returns>
    public static string Read(Board board, string name)
    {
        var value = Find(board, name).Read();
        return value is IEnumerable list and not string
            ? string.Join(',', list.Cast<object>().Select(AsText))
            : AsText(value);
    }

    private static string AsText(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;

    // ---- Finding a name ----

    /// <summary>Fields come before properties, which only show what a field says.</summary>
    private static NamedValue Find(Board board, string name)
    {
        object[] owners = [board, .. board.MakeAllParts()];
        return FindList(owners, name)
            ?? RequireSingle(owners.Select(owner => FindField(owner, name)), name)
            ?? RequireSingle(owners.Select(owner => FindProperty(owner, name)), name)
            ?? throw MissingField(name);
    }

    /// <summary>A name that several parts have could mean any of them.</summary>
    private static NamedValue? RequireSingle(IEnumerable<NamedValue?> found, string name)
    {
        List<NamedValue> values = [.. found.OfType<NamedValue>()];
        return values.Count <= 1
            ? values.FirstOrDefault()
            : throw new FormatException($"{values.Count} parts of the board have a field {name}");
    }

    private static FormatException MissingField(string name) => new($"the board has no field {name}");

    /// <summary>
    /// A part that keeps rows gives each column of them a name, see <see cref="ISerializedAsLists"/>.
    /// </summary>
    private static NamedValue? FindList(object[] owners, string name)
    {
        var lists = owners.OfType<ISerializedAsLists>().SelectMany(part => part.WrittenLists);
        return lists.FirstOrDefault(list => list.Name == name) is { } found
            ? new NamedValue(() => found.Entries, text => found.Set(EntriesOf(text)))
            : null;
    }

    /// <summary>Finds a field, or a property that keeps its value, such as "DollsLeft { get; private set; }".</summary>
    private static NamedValue? FindField(object owner, string name)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // The compiler keeps such a value in a field with this name.
        var fieldOfProperty = $"<{name}>k__BackingField";
        var type = owner.GetType();
        var field = type.GetField(name, any) ?? type.GetField(fieldOfProperty, any);
        if (field is null)
            return null;
        if (field.GetValue(owner) is OrderTally tally)
            return CountOf(tally);
        return new NamedValue(
            () => field.GetValue(owner),
            text => field.SetValue(owner, ParseValue(field.FieldType, text))
        );
    }

    /// <summary>
    /// What was collected for an order is written as a number. Its object stays: the order holds it, too.
    /// </summary>
    private static NamedValue CountOf(OrderTally tally) =>
        new(() => tally.Count, text => tally.Count = int.Parse(text, CultureInfo.InvariantCulture));

    /// <summary>Finds a public property that works its value out.</summary>
    private static NamedValue? FindProperty(object owner, string name)
    {
        const BindingFlags ownPublic = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        return owner.GetType().GetProperty(name, ownPublic) is { } property
            ? new NamedValue(() => property.GetValue(owner), Write: null)
            : null;
    }

    // ---- Values ----

    /// <summary>Types that are written in a way of their own. All others are numbers, texts or lists.</summary>
    private static readonly Dictionary<Type, Func<string, object>> Parsers = new()
    {
        [typeof(Choice)] = text => Choice.Parse(text),
        [typeof(DoughnutColour)] = text => DoughnutColour.Parse(text),
        [typeof(Lane)] = text => Lane.Parse(text),
        [typeof(ReturningBag)] = text => ReturningBag.Parse(text),
    };

    private static object ParseValue(Type type, string text)
    {
        if (Parsers.TryGetValue(type, out var parse))
            return parse(text);
        if (type.IsArray)
            return ParseArray(type.GetElementType()!, text);
        // Of fields with a generic type, only lists can be set.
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

    private static string[] EntriesOf(string text) => text.Split(',', StringSplitOptions.RemoveEmptyEntries);
}
