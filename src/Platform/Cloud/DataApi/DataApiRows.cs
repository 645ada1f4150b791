using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>
/// Turns rows into the JSON of the makers' server, and back. Each value is marked there as a number or a text, such as
/// {"N":"5"}.
/// </summary>
internal static class DataApiRows
{
    private const string Number = "N",
        Text = "S";

    internal static JsonObject ToJson(Value value) => new() { [value.IsNumber ? Number : Text] = value.Text };

    internal static JsonObject ToItem(Row row) =>
        new(
            row.Where(one => !one.Value.IsNone)
                .Select(one => KeyValuePair.Create<string, JsonNode?>(one.Key, ToJson(one.Value)))
        );

    internal static Row ToRow(JsonObject item)
    {
        var row = new Row();
        // The game only writes numbers and texts. What others have written beside them is left out.
        foreach (var (name, node) in item)
            if (node is JsonObject value && (value[Number] ?? value[Text]) is { } text)
                row[name] = new Value(DataApiCall.TextOf(text), value.ContainsKey(Number));
        return row;
    }
}
