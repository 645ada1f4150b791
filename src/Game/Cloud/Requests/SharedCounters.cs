using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts over all players, such as how many have bought an offer. Each count stands in a row of the cloud, which the
/// first player to count there makes.
/// </summary>
internal static class SharedCounters
{
    /// <summary>
    /// Columns that count purchases by the store: its name, as <see cref="BuildInfo.Platform"/> says it.
    /// </summary>
    internal static readonly string[] StoreColumns = ["Amazon", "Google", "Ios", "Samsung", "Facebook"];

    /// <summary>
    /// Changes counters in a row of all players. Whoever comes first makes the row: say the first buyer writes one with
    /// 1 buyer, and all others raise that number. A request that fails is not repeated: it might count somebody twice.
    /// </summary>
    /// <param name="table">Where the row stands.</param>
    /// <param name="firstRow">The row as the first player makes it, with its key.</param>
    /// <param name="changes">What every other player changes.</param>
    /// <param name="done">Called when the player is counted: true if this has made the row.</param>
    /// <param name="conditions">Must hold for a change, besides that the row is there.</param>
    internal static void IncrementOrCreate(
        string table,
        Row firstRow,
        Change[] changes,
        Action<bool>? done = null,
        params Test[] conditions
    )
    {
        var key = CloudTables.Find(table).KeyOf(firstRow);
        Test[] tests = [.. CloudRow.MustExist(key), .. conditions];
        Online.Send(
            $"count in {table}",
            services =>
                ChangeOrMake(
                    changeRow: () => services.Tables.Update(table, key, changes, tests),
                    makeRow: () => services.Tables.Save(table, firstRow, Must.BeNew)
                ),
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure(table, answer.Outcome);
                else
                    done?.Invoke(answer.Value);
            },
            isWrite: true
        );
    }

    /// <returns>Whether this has made the row.</returns>
    private static async Task<bool> ChangeOrMake(Func<Task> changeRow, Func<Task> makeRow)
    {
        if (await TryWrite(changeRow).ConfigureAwait(false))
            return false;
        if (await TryWrite(makeRow).ConfigureAwait(false))
            return true;
        // The row is there, and was not changed. If another player has made it just now, it can be changed this time.
        // If a condition does not hold, this fails, and so does the request.
        await changeRow().ConfigureAwait(false);
        return false;
    }

    /// <returns>False if a test has refused the write.</returns>
    private static async Task<bool> TryWrite(Func<Task> write)
    {
        try
        {
            await write().ConfigureAwait(false);
            return true;
        }
        catch (RequestFailedException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            return false;
        }
    }

    internal static Change[] Increment(params IEnumerable<string> counters) =>
        [.. counters.Select(counter => Change.Increment(counter))];

    /// <summary>Gives a new row the counters that it lacks.</summary>
    internal static Row AddZeros(Row row, params IEnumerable<string> counters)
    {
        foreach (var counter in counters)
            row.TryAdd(counter, 0);
        return row;
    }
}
