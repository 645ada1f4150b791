using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>
/// Reads the JSON files of "content/online", which designers write. Mistakes are reported. If one is in an entry of a
/// list, only that entry is left out.
/// </summary>
internal static class ContentFiles
{
    private static readonly JsonDocumentOptions Options = new()
    {
        AllowTrailingCommas = true,
        CommentHandling = JsonCommentHandling.Skip,
    };

    /// <summary>Null if there is no such file, or if it cannot be read as JSON.</summary>
    internal static JsonElement? Read(string path, Action<string> fault)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllBytes(path), Options);
            return document.RootElement.Clone();
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            fault($"{Short(path)}: {e.Message}");
            return null;
        }
    }

    /// <summary>The entries of a list, each by itself.</summary>
    internal static IEnumerable<T> Entries<T>(string path, Action<string> fault, Func<JsonElement, T> read)
    {
        if (Read(path, fault) is not { } root)
            yield break;
        if (root.ValueKind != JsonValueKind.Array)
        {
            fault($"{Short(path)}: is no list");
            yield break;
        }

        var number = 0;
        foreach (var entry in root.EnumerateArray())
        {
            number++;
            T? made;
            try
            {
                made = read(entry);
            }
            catch (Exception e)
                when (e is FormatException or InvalidOperationException or RequestFailedException)
            {
                fault($"{Short(path)}, entry {number}: {e.Message}");
                continue;
            }

            yield return made;
        }
    }

    /// <summary>Returns what an entry must have. A message names it if it is missing.</summary>
    internal static JsonElement Require(JsonElement entry, string name) =>
        entry.TryGetProperty(name, out var value) && value.ValueKind != JsonValueKind.Null
            ? value
            : throw new FormatException($"needs \"{name}\"");

    /// <summary>Reads what an entry must have. A message also names it if it is of the wrong kind.</summary>
    internal static T Require<T>(JsonElement entry, string name, Func<JsonElement, T> read)
    {
        var value = Require(entry, name);
        try
        {
            return read(value);
        }
        catch (Exception e) when (e is InvalidOperationException or FormatException)
        {
            throw new FormatException($"\"{name}\" cannot be {value.GetRawText()}");
        }
    }

    internal static Row ToRow(JsonElement entry)
    {
        if (entry.ValueKind != JsonValueKind.Object)
            throw new FormatException("is no row");
        var row = new Row();
        foreach (var part in entry.EnumerateObject())
            row[part.Name] = part.Value.ValueKind switch
            {
                JsonValueKind.String => part.Value.GetString()!,
                JsonValueKind.Number => Value.Number(part.Value.GetRawText()),
                _ => throw new FormatException($"\"{part.Name}\" is neither a text nor a number"),
            };
        return row;
    }

    internal static string Short(string path) =>
        $"{Path.GetFileName(Path.GetDirectoryName(path))}/{Path.GetFileName(path)}";
}
