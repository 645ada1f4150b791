using System.Text;
using System.Text.Json;
using Table = System.Collections.Generic.Dictionary<string, System.Collections.Generic.Dictionary<string, string>>;

namespace Pelloria.Engine;

/// <summary>
/// Reads a JSON file of tables: each has keys, and each key has entries, which are texts here. After a slip in the file,
/// all that stands before it is still there.
/// </summary>
internal static class TableFile
{
    private static readonly JsonReaderOptions Options = new()
    {
        AllowTrailingCommas = true,
        CommentHandling = JsonCommentHandling.Skip,
    };

    /// <summary>Takes a member of an object, and reads its value to the end.</summary>
    private delegate void MemberReader(string name, ref Utf8JsonReader value);

    internal static Dictionary<string, Table> Read(string file)
    {
        Dictionary<string, Table> tables = [];
        if (!File.Exists(file))
            return tables;
        try
        {
            ReadInto(tables, File.ReadAllBytes(file));
        }
        catch (Exception e)
            // Names that are not valid text are an InvalidOperationException.
            when (e is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"{file}: {e.Message}");
        }

        return tables;
    }

    private static void ReadInto(Dictionary<string, Table> tables, byte[] text)
    {
        var file = new Utf8JsonReader(text, Options);
        file.Read();
        ReadMembers(ref file, (tableName, ref table) =>
        {
            var keys = tables[tableName] = [];
            ReadMembers(ref table, (keyName, ref key) =>
            {
                var entries = keys[keyName] = [];
                ReadMembers(ref key, (entryName, ref entry) => ReadEntry(entries, entryName, ref entry));
            });
        });

        // Throws if anything follows.
        file.Read();
    }

    private static void ReadEntry(Dictionary<string, string> entries, string name, ref Utf8JsonReader value)
    {
        if (value.TokenType == JsonTokenType.String)
            entries[name] = value.GetString()!;
        else if (value.TokenType is JsonTokenType.Number or JsonTokenType.True or JsonTokenType.False)
            entries[name] = Encoding.UTF8.GetString(value.ValueSpan);
        else
            value.Skip();
    }

    /// <summary>Reads the members of an object one after the other. Any other value has none.</summary>
    private static void ReadMembers(ref Utf8JsonReader reader, MemberReader read)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
        {
            reader.Skip();
            return;
        }

        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString()!;
            reader.Read();
            read(name, ref reader);
        }
    }
}
