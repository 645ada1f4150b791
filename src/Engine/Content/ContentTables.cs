using System.Text.Json;

namespace Pelloria.Engine;

/// <summary>
/// The tables of content/art/palette.json. A file with <c>{c}</c> in its name stands for one item for each key of
/// table "c"; inside it <c>{c}</c> is the key and <c>{c.mid}</c> an entry of that key.
/// </summary>
public sealed class ContentTables
{
    private readonly Dictionary<string, Dictionary<string, Dictionary<string, string>>> tables = [];

    public static ContentTables Read(string file)
    {
        var result = new ContentTables();
        if (!File.Exists(file))
            return result;
        try
        {
            var reader = new Utf8JsonReader(
                File.ReadAllBytes(file),
                new JsonReaderOptions { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip }
            );
            result.Read(ref reader);
        }
        // The second: bytes that are no text.
        catch (Exception e)
            when (e is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"{file}: {e.Message}");
        }

        return result;
    }

    private void Read(ref Utf8JsonReader reader)
    {
        Dictionary<string, Dictionary<string, string>> table = [];
        Dictionary<string, string> key = [];
        var name = "";
        while (reader.Read())
            switch (reader.TokenType)
            {
                case JsonTokenType.PropertyName:
                    name = reader.GetString()!;
                    if (reader.CurrentDepth == 1)
                        tables[name] = table = [];
                    else if (reader.CurrentDepth == 2)
                        table[name] = key = [];
                    break;
                case JsonTokenType.String when reader.CurrentDepth == 3:
                    key[name] = reader.GetString()!;
                    break;
                case JsonTokenType.Number or JsonTokenType.True or JsonTokenType.False when reader.CurrentDepth == 3:
                    key[name] = System.Text.Encoding.UTF8.GetString(reader.ValueSpan);
                    break;
            }
    }

    /// <summary>The keys of a table in their order; none if there is no such table.</summary>
    public IReadOnlyCollection<string>? Keys(string table) =>
        tables.TryGetValue(table, out var keys) ? keys.Keys : null;

    public string? Entry(string table, string key, string entry) =>
        tables.TryGetValue(table, out var keys) && keys.TryGetValue(key, out var entries)
            ? entries.GetValueOrDefault(entry)
            : null;

    /// <summary>
    /// Writes out a name with placeholders: one member for each combination of what they stand for. Placeholders that
    /// are no table are asked for; without an answer there is no member, nor if the file that has it cannot be read.
    /// </summary>
    public IEnumerable<(string Name, Dictionary<string, string> Values)> Members(
        string name,
        Func<string, string[]?>? ask = null
    )
    {
        List<(string Name, Dictionary<string, string> Values)> members = [(name, [])];
        for (var open = name.IndexOf('{'); open >= 0; open = name.IndexOf('{', open + 1))
        {
            var close = name.IndexOf('}', open);
            if (close < 0)
                break;
            var placeholder = name[(open + 1)..close];
            if (members.Count > 0 && members[0].Values.ContainsKey(placeholder))
                continue;
            var values = Keys(placeholder) ?? Ask(placeholder) ?? [];
            members =
            [
                .. members.SelectMany(
                    _ => values,
                    (member, value) =>
                        (
                            member.Name.Replace($"{{{placeholder}}}", value),
                            new Dictionary<string, string>(member.Values) { [placeholder] = value }
                        )
                ),
            ];
        }

        return members;

        string[]? Ask(string placeholder)
        {
            try
            {
                return ask?.Invoke(placeholder);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.ErrorOnce($"\"{name}\" is left out: {e.Message}");
                return null;
            }
        }
    }
}
