using System.Globalization;
using Amazon.DynamoDBv2;
using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;

namespace Pelloria.Platform;

/// <summary>
/// The tables of the real cloud, asked directly. Its service wants changes and conditions as text, such as "SET #n0 =
/// :v0".
/// </summary>
public sealed class DynamoTables : ITables, IDisposable
{
    private static readonly TimeSpan CallTimeout = TimeSpan.FromSeconds(9);

    private readonly AmazonDynamoDBClient client;
    private readonly Func<int> pageSize;

    public DynamoTables(CloudSettings settings, AWSCredentials keys, Func<int> pageSize)
    {
        this.pageSize = pageSize;
        var config = new AmazonDynamoDBConfig
        {
            AuthenticationRegion = settings.Region,
            Timeout = CallTimeout,
            // A count that is sent again counts twice.
            MaxErrorRetry = 0,
        };
        if (settings.TablesAddress.Length > 0)
            config.ServiceURL = settings.TablesAddress;
        else
            config.RegionEndpoint = Amazon.RegionEndpoint.GetBySystemName(settings.Region);
        client = new AmazonDynamoDBClient(keys, config);
    }

    public Task<Row?> Load(string table, Row key) => CloudCalls.Guarded(table, async () =>
        {
            var answer = await client
                .GetItemAsync(
                    new GetItemRequest
                    {
                        TableName = table,
                        Key = ToItem(key),
                        ConsistentRead = true,
                    }
                )
                .ConfigureAwait(false);
            return answer.Item is { Count: > 0 } item ? ToRow(item) : null;
        });

    public Task Save(string table, Row row, Must must = Must.Nothing)
    {
        var found = CloudTables.Find(table);
        var key = found.KeyOf(row);
        var words = new Expression();
        var set = row.Where(one => !key.ContainsKey(one.Key) && !one.Value.IsNone)
            .Select(one => $"{words.Name(one.Key)} = {words.Value(one.Value)}")
            .ToList();
        var remove = row.Where(one => one.Value.IsNone).Select(one => words.Name(one.Key)).ToList();
        var condition = must switch
        {
            Must.BeNew => $"attribute_not_exists({words.Name(found.Key.Name)})",
            Must.Exist => $"attribute_exists({words.Name(found.Key.Name)})",
            _ => null,
        };
        return Update(table, key, words, Join(("SET", set), ("REMOVE", remove)), condition);
    }

    public Task Update(string table, Row key, Change[] changes, params Test[] only)
    {
        var words = new Expression();
        var set = changes
            .Where(one => one.Kind == ChangeKind.Set && !one.Value.IsNone)
            .Select(one => $"{words.Name(one.Name)} = {words.Value(one.Value)}")
            .ToList();
        var raise = changes
            .Where(one => one.Kind == ChangeKind.Raise)
            .Select(one => $"{words.Name(one.Name)} = {words.Name(one.Name)} + {words.Value(one.Value)}")
            .ToList();
        var add = changes
            .Where(one => one.Kind == ChangeKind.Add)
            .Select(one => $"{words.Name(one.Name)} {words.Value(one.Value)}")
            .ToList();
        var remove = changes.Where(one => one.Value.IsNone).Select(one => words.Name(one.Name)).ToList();
        var update = Join(("SET", [.. set, .. raise]), ("ADD", add), ("REMOVE", remove));
        return Update(table, key, words, update, words.Condition(only));
    }

    private Task Update(string table, Row key, Expression words, string? update, string? condition) =>
        CloudCalls.Guarded(table, () => client.UpdateItemAsync(
                new UpdateItemRequest
                {
                    TableName = table,
                    Key = ToItem(key),
                    UpdateExpression = update,
                    ConditionExpression = condition,
                    ExpressionAttributeNames = words.Names,
                    ExpressionAttributeValues = words.Values,
                }
            ));

    public Task Put(string table, IReadOnlyList<Row> rows) => CloudCalls.Guarded(table, async () =>
        {
            var left = new Dictionary<string, List<WriteRequest>>
            {
                [table] = [.. rows.Select(row => new WriteRequest(new PutRequest(ToItem(row))))],
            };
            const int firstPause = 50,
                mostDoublings = 5,
                mostRounds = 8;
            // A busy service leaves some rows over. They are sent again after pauses that grow from a tenth of a second
            // to 1.6.
            for (var round = 0; left.Count > 0; round++)
            {
                if (round > 0)
                    await Task.Delay(firstPause << Math.Min(round, mostDoublings)).ConfigureAwait(false);
                if (round == mostRounds)
                    throw new TimeoutException();
                left = (
                    await client
                        .BatchWriteItemAsync(new BatchWriteItemRequest { RequestItems = left })
                        .ConfigureAwait(false)
                ).UnprocessedItems
                    ?? [];
            }

            return true;
        });

    public Task Delete(string table, Row key) =>
        CloudCalls.Guarded(table, () =>
            client.DeleteItemAsync(new DeleteItemRequest { TableName = table, Key = ToItem(key) })
        );

    public Task<Page> Query(string table, string? index, Row key, Row? from = null) =>
        CloudCalls.Guarded(table, async () =>
        {
            var words = new Expression();
            var listed = CloudTables.Find(table).Projection;
            var answer = await client
                .QueryAsync(
                    new QueryRequest
                    {
                        TableName = table,
                        IndexName = index,
                        KeyConditionExpression = string.Join(
                            " AND ",
                            key.Select(one => $"{words.Name(one.Key)} = {words.Value(one.Value)}")
                        ),
                        ProjectionExpression = listed.Count > 0 ? string.Join(", ", listed.Select(words.Name)) : null,
                        ExpressionAttributeNames = words.Names,
                        ExpressionAttributeValues = words.Values,
                        ScanIndexForward = false,
                        ExclusiveStartKey = from is null ? null : ToItem(from),
                        Limit = Limit ?? CloudCalls.RowsOfPage,
                    }
                )
                .ConfigureAwait(false);
            return ToPage(answer.Items, answer.LastEvaluatedKey);
        });

    public Task<Page> Scan(string table, Row? from = null, params Test[] only) => CloudCalls.Guarded(table, async () =>
        {
            var words = new Expression();
            var filter = words.Condition(only);
            var answer = await client
                .ScanAsync(
                    new ScanRequest
                    {
                        TableName = table,
                        FilterExpression = filter,
                        ExpressionAttributeNames = words.Names,
                        ExpressionAttributeValues = words.Values,
                        ExclusiveStartKey = from is null ? null : ToItem(from),
                        Limit = Limit,
                    }
                )
                .ConfigureAwait(false);
            return ToPage(answer.Items, answer.LastEvaluatedKey);
        });

    public void Dispose() => client.Dispose();

    private int? Limit => pageSize() is > 0 and var size ? size : null;

    // ---- Rows ----

    internal static Dictionary<string, AttributeValue> ToItem(Row row) =>
        row.Where(one => !one.Value.IsNone).ToDictionary(one => one.Key, one => ToAttribute(one.Value));

    private static AttributeValue ToAttribute(Value value) =>
        value.IsNumber ? new AttributeValue { N = value.Text } : new AttributeValue { S = value.Text };

    private static Row ToRow(Dictionary<string, AttributeValue> item)
    {
        var row = new Row();
        // Other kinds of values are none of the game's.
        foreach (var (name, value) in item)
            if (value.N is not null)
                row[name] = new Value(value.N, true);
            else if (value.S is not null)
                row[name] = value.S;
        return row;
    }

    private static Page ToPage(
        List<Dictionary<string, AttributeValue>>? items,
        Dictionary<string, AttributeValue>? next
    ) => new([.. (items ?? []).Select(ToRow)], next is { Count: > 0 } ? ToRow(next) : null);

    /// <summary>Such as "SET #n0 = :v0, #n1 = :v1 REMOVE #n2"; none if there is nothing to change.</summary>
    private static string? Join(params (string Word, List<string> Parts)[] groups)
    {
        var filled = groups
            .Where(group => group.Parts.Count > 0)
            .Select(group => $"{group.Word} {string.Join(", ", group.Parts)}")
            .ToArray();
        return filled.Length > 0 ? string.Join(' ', filled) : null;
    }

    /// <summary>Collects names and values of a request, which travel apart from its text.</summary>
    private sealed class Expression
    {
        private readonly Dictionary<string, string> names = [];
        private readonly Dictionary<string, AttributeValue> values = [];

        /// <summary>The service refuses empty lists.</summary>
        internal Dictionary<string, string>? Names => names.Count == 0 ? null : names;

        internal Dictionary<string, AttributeValue>? Values => values.Count == 0 ? null : values;

        internal string Name(string name)
        {
            foreach (var (mark, known) in names)
                if (known == name)
                    return mark;
            var made = string.Create(CultureInfo.InvariantCulture, $"#n{names.Count}");
            names[made] = name;
            return made;
        }

        internal string Value(Value value)
        {
            var made = string.Create(CultureInfo.InvariantCulture, $":v{values.Count}");
            values[made] = ToAttribute(value);
            return made;
        }

        internal string? Condition(Test[] tests) =>
            tests.Length == 0 ? null : string.Join(" AND ", tests.Select(Condition));

        private string Condition(Test test)
        {
            var sign = test.Comparison switch
            {
                Comparison.Is => "=",
                Comparison.IsNot => "<>",
                Comparison.Below => "<",
                Comparison.AtMost => "<=",
                Comparison.Above => ">",
                _ => ">=",
            };
            var name = Name(test.Name);
            var fits = $"{name} {sign} {Value(test.Value)}";
            if (!test.Value.IsNumber)
                return $"(attribute_exists({name}) AND {fits})";
            // A missing number counts as 0.
            return Tests.Hold([], [test]) ? $"(attribute_not_exists({name}) OR {fits})" : $"({fits})";
        }
    }
}
