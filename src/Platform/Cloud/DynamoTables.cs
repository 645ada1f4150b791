using Amazon.DynamoDBv2;
using Amazon.DynamoDBv2.Model;
using Amazon.Runtime;

namespace Pelloria.Platform;

/// <summary>Reads and writes the tables of the real cloud.</summary>
public sealed class DynamoTables : ITables, IDisposable
{
    private readonly AmazonDynamoDBClient client;
    private readonly Func<int> pageSize;

    public DynamoTables(CloudSettings settings, AWSCredentials keys, Func<int> pageSize)
    {
        this.pageSize = pageSize;
        var config = new AmazonDynamoDBConfig
        {
            AuthenticationRegion = settings.Region,
            Timeout = CloudCalls.Timeout,
            // A count that is sent again counts twice.
            MaxErrorRetry = 0,
        };
        if (settings.TablesAddress.Length > 0)
            config.ServiceURL = settings.TablesAddress;
        else
            config.RegionEndpoint = Amazon.RegionEndpoint.GetBySystemName(settings.Region);
        client = new AmazonDynamoDBClient(keys, config);
    }

    // ---- Reading ----

    public Task<Row?> Load(string table, Row key)
    {
        var request = new GetItemRequest
        {
            TableName = table,
            Key = DynamoRows.ToItem(key),
            ConsistentRead = true,
        };
        return CloudCalls.Guarded(table, async () =>
        {
            var answer = await client.GetItemAsync(request).ConfigureAwait(false);
            return answer.Item is { Count: > 0 } item ? DynamoRows.ToRow(item) : null;
        });
    }

    public Task<Page> Query(string table, string? index, Row key, Row? from = null)
    {
        var expression = new DynamoExpression();
        var listed = CloudTables.Find(table).Projection;
        var request = new QueryRequest
        {
            TableName = table,
            IndexName = index,
            KeyConditionExpression = expression.KeyCondition(key),
            ProjectionExpression = listed.Count > 0 ? string.Join(", ", listed.Select(expression.MarkOf)) : null,
            ExpressionAttributeNames = expression.Names,
            ExpressionAttributeValues = expression.Values,
            // The highest range key comes first.
            ScanIndexForward = false,
            ExclusiveStartKey = from is null ? null : DynamoRows.ToItem(from),
            Limit = Limit ?? CloudCalls.PageSize,
        };
        return CloudCalls.Guarded(table, async () =>
        {
            var answer = await client.QueryAsync(request).ConfigureAwait(false);
            return DynamoRows.ToPage(answer.Items, answer.LastEvaluatedKey);
        });
    }

    /// <summary>Pages are as long as the cloud likes, unless testers want shorter ones.</summary>
    public Task<Page> Scan(string table, Row? from = null, params Test[] conditions)
    {
        var expression = new DynamoExpression();
        var request = new ScanRequest
        {
            TableName = table,
            FilterExpression = expression.Conditions(conditions),
            ExpressionAttributeNames = expression.Names,
            ExpressionAttributeValues = expression.Values,
            ExclusiveStartKey = from is null ? null : DynamoRows.ToItem(from),
            Limit = Limit,
        };
        return CloudCalls.Guarded(table, async () =>
        {
            var answer = await client.ScanAsync(request).ConfigureAwait(false);
            return DynamoRows.ToPage(answer.Items, answer.LastEvaluatedKey);
        });
    }

    /// <summary>Most rows on a page, if testers have set that.</summary>
    private int? Limit => pageSize() is > 0 and var size ? size : null;

    // ---- Writing ----

    public Task Save(string table, Row row, Must must = Must.Nothing)
    {
        var found = CloudTables.Find(table);
        var key = found.KeyOf(row);
        var expression = new DynamoExpression();
        var changes = row.Where(one => !key.ContainsKey(one.Key)).Select(one => Change.Set(one.Key, one.Value));
        var update = expression.Changes([.. changes]);
        var condition = must switch
        {
            Must.BeNew => $"attribute_not_exists({expression.MarkOf(found.Key.Name)})",
            Must.Exist => $"attribute_exists({expression.MarkOf(found.Key.Name)})",
            _ => null,
        };
        return Update(table, key, expression, update, condition);
    }

    public Task Update(string table, Row key, Change[] changes, params Test[] conditions)
    {
        var expression = new DynamoExpression();
        var update = expression.Changes(changes);
        return Update(table, key, expression, update, expression.Conditions(conditions));
    }

    /// <param name="expression">Has written the two texts, and so knows all marks in them.</param>
    private Task Update(string table, Row key, DynamoExpression expression, string? update, string? condition)
    {
        var request = new UpdateItemRequest
        {
            TableName = table,
            Key = DynamoRows.ToItem(key),
            UpdateExpression = update,
            ConditionExpression = condition,
            ExpressionAttributeNames = expression.Names,
            ExpressionAttributeValues = expression.Values,
        };
        return CloudCalls.Guarded(table, () => client.UpdateItemAsync(request));
    }

    public Task ReplaceRows(string table, IReadOnlyList<Row> rows) =>
        CloudCalls.Guarded(table, () => DynamoBatch.Put(client, table, rows));

    public Task Delete(string table, Row key) =>
        CloudCalls.Guarded(table, () =>
            client.DeleteItemAsync(new DeleteItemRequest { TableName = table, Key = DynamoRows.ToItem(key) })
        );

    public void Dispose() => client.Dispose();
}
