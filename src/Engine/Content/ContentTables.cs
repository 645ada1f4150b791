using System.Text.Json;

namespace Pelloria.Engine;

/// <summary>
/// The tables of content/art/palette.json. Table "c" has a key for each colour, and each key has entries such as
/// "mid". A family is a file with <c>{c}</c> in its name: it stands for one item for each key of table "c". Inside it
/// <c>{c}</c> is the key, and <c>{c.mid}</c> is the key's entry "mid".
/// </summary>
public sealed class ContentTables
{
    /// <summary>Entries by table, key, and name of the entry.</summary>
    private readonly Dictionary<string, Dictionary<string, Dictionary<string, string>>> tables = [];

    public static ContentTables Read(string file)
    {
        var result = new ContentTables();
        if (!File.Exists(file))
            return result;
        try
        {
            var options = new JsonDocumentOptions
            {
                AllowTrailingCommas = true,
                CommentHandling = JsonCommentHandling.Skip,
            };
            using var document = JsonDocument.Parse(File.ReadAllBytes(file), options);
            foreach (var table in MembersOf(document.RootElement))
                result.tables[table.Name] = ReadTable(table.Value);
        }
        catch (Exception e)
            // Names that are not valid text are an InvalidOperationException.
            when (e is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"{file}: {e.Message}");
        }

        return result;
    }

    private static Dictionary<string, Dictionary<string, string>> ReadTable(JsonElement table)
    {
        Dictionary<string, Dictionary<string, string>> keys = [];
        foreach (var key in MembersOf(table))
            keys[key.Name] = ReadEntries(key.Value);
        return keys;
    }

    private static Dictionary<string, string> ReadEntries(JsonElement key)
    {
        Dictionary<string, string> entries = [];
        foreach (var entry in MembersOf(key))
            if (entry.Value.ValueKind is not (JsonValueKind.Object or JsonValueKind.Array or JsonValueKind.Null))
                entries[entry.Name] = TextOf(entry.Value);
        return entries;
    }

    private static string TextOf(JsonElement value) =>
        value.ValueKind == JsonValueKind.String ? value.GetString()! : value.GetRawText();

    private static IEnumerable<JsonProperty> MembersOf(JsonElement element) =>
        element.ValueKind == JsonValueKind.Object ? element.EnumerateObject() : [];

    /// <summary>The keys of a table in their order; none if there is no such table.</summary>
    public IReadOnlyCollection<string>? Keys(string table) =>
        tables.TryGetValue(table, out var keys) ? keys.Keys : null;

    public string? Entry(string table, string key, string entry) =>
        tables.TryGetValue(table, out var keys) && keys.TryGetValue(key, out var entries)
            ? entries.GetValueOrDefault(entry)
            : null;

    /// <summary>
    /// Writes out the name of a family: "sweet_{c}" becomes "sweet_1", "sweet_2" and so on. Several placeholders give
    /// every combination of their values. A name without placeholders is its own only member.
    /// </summary>
    /// <param name="findValues">
    /// Finds the values of a placeholder that is no table. If it finds none or cannot read the file, the family has no
    /// members.
    /// </param>
    public IEnumerable<FamilyMember> Members(string name, Func<string, string[]?>? findValues = null)
    {
        List<FamilyMember> members = [new(name, [])];
        foreach (var placeholder in PlaceholdersIn(name).Distinct())
        {
            var values = Keys(placeholder) ?? TryFindValues(placeholder) ?? [];
            members = [.. members.SelectMany(_ => values, (member, value) => member.With(placeholder, value))];
        }

        return members;

        string[]? TryFindValues(string placeholder)
        {
            try
            {
                return findValues?.Invoke(placeholder);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.ErrorOnce($"\"{name}\" is left out: {e.Message}");
                return null;
            }
        }
    }

    /// <summary>What stands between braces: "c" and "shape" in "cone{c}_{shape}".</summary>
    internal static IEnumerable<string> PlaceholdersIn(string name)
    {
        for (var open = name.IndexOf('{'); open >= 0; open = name.IndexOf('{', open + 1))
        {
            var close = name.IndexOf('}', open);
            if (close < 0)
                yield break;
            yield return name[(open + 1)..close];
        }
    }
}

/// <summary>One of the items that a family stands for, with the values of its placeholders.</summary>
public sealed record FamilyMember(string Name, Dictionary<string, string> Values)
{
    internal FamilyMember With(string placeholder, string value) =>
        new(
            Name.Replace($"{{{placeholder}}}", value),
            new Dictionary<string, string>(Values) { [placeholder] = value }
        );
}
