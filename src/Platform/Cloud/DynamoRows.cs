using Amazon.DynamoDBv2.Model;

namespace Pelloria.Platform;

/// <summary>Turns rows into the items of the real cloud's service, and back.</summary>
internal static class DynamoRows
{
    internal static Dictionary<string, AttributeValue> ToItem(Row row) =>
        row.Where(one => !one.Value.IsNone).ToDictionary(one => one.Key, one => ToAttribute(one.Value));

    internal static AttributeValue ToAttribute(Value value) =>
        value.IsNumber ? new AttributeValue { N = value.Text } : new AttributeValue { S = value.Text };

    internal static Row ToRow(Dictionary<string, AttributeValue> item)
    {
        var row = new Row();
        // The game only writes numbers and texts. What others have written beside them is left out.
        foreach (var (name, value) in item)
            if (value.N is not null)
                row[name] = Value.Number(value.N);
            else if (value.S is not null)
                row[name] = value.S;
        return row;
    }

    /// <param name="next">The key with which the next page begins; null or empty if this is the last one.</param>
    internal static Page ToPage(
        List<Dictionary<string, AttributeValue>>? items,
        Dictionary<string, AttributeValue>? next
    ) => new([.. (items ?? []).Select(ToRow)], next is { Count: > 0 } ? ToRow(next) : null);
}
