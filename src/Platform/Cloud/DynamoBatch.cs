using Amazon.DynamoDBv2;
using Amazon.DynamoDBv2.Model;

namespace Pelloria.Platform;

/// <summary>Writes several rows at once into a table of the real cloud.</summary>
internal static class DynamoBatch
{
    /// <summary>After so many rounds the service is taken for out of reach.</summary>
    private const int MaxRounds = 8;

    /// <param name="rows">At most 25: <see cref="CheckedTables"/> refuses more.</param>
    /// <returns>Always true: all rows are written, or it throws.</returns>
    internal static async Task<bool> Put(AmazonDynamoDBClient client, string table, IReadOnlyList<Row> rows)
    {
        var left = new Dictionary<string, List<WriteRequest>>
        {
            [table] = [.. rows.Select(row => new WriteRequest(new PutRequest(DynamoRows.ToItem(row))))],
        };
        // A busy service leaves some rows over, which are sent again.
        for (var round = 0; left.Count > 0; round++)
        {
            if (round == MaxRounds)
                throw new TimeoutException();
            if (round > 0)
                await Task.Delay(PauseBefore(round)).ConfigureAwait(false);
            var request = new BatchWriteItemRequest { RequestItems = left };
            var answer = await client.BatchWriteItemAsync(request).ConfigureAwait(false);
            left = answer.UnprocessedItems ?? [];
        }

        return true;
    }

    /// <summary>
    /// 0.1 seconds before the second round, twice as long before each one after that, and 1.6 seconds at most.
    /// </summary>
    /// <param name="round">1 for the second one.</param>
    private static TimeSpan PauseBefore(int round)
    {
        const int mostDoublings = 5;
        return TimeSpan.FromMilliseconds(50 << Math.Min(round, mostDoublings));
    }
}
