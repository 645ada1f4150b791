using System.Text.Json;
using Table = System.Collections.Generic.Dictionary<string, System.Collections.Generic.Dictionary<string, string>>;

namespace Pelloria.Engine;

/// <summary>Reads a JSON file of tables: each has keys, and each key has entries, which are texts here.</summary>
internal static class TableFile
{
    internal static Dictionary<string, Table> Read(string file)
    {
        Dictionary<string, Table> tables = [];
        if (!File.Exists(file))
            return tables;
        try
        {
            var options = new JsonDocumentOptions
            {
                AllowTrailingCommas = true,
                CommentHandling = JsonCommentHandling.Skip,
            };
            using var document = JsonDocument.Parse(File.ReadAllBytes(file), options);
            foreach (var table in MembersOf(document.RootElement))
                tables[table.Name] = ReadTable(table.Value);
        }
        catch (Exception e)
            // Names that are not valid text are an InvalidOperationException.
            when (e is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"{file}: {e.Message}");
        }

        return tables;
    }

    private static Table ReadTable(JsonElement table)
    {
        Table keys = [];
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
}
