using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts over all players, such as how many have bought an offer. Each stands in a row that whoever comes first makes.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>What a purchase was.</summary>
    public enum PurchaseType
    {
        None = 0,
        Coins = 1,
        Bundle = 2,
    }

    /// <summary>Adds to the counters of a row, or makes the row if there is none.</summary>
    /// <param name="table">Where the row stands.</param>
    /// <param name="fresh">The row as the first one makes it, with its key.</param>
    /// <param name="changes">What everybody else changes.</param>
    /// <param name="done">Told whether the row was made.</param>
    /// <param name="only">Tests for a change, besides that the row is there.</param>
    private void CountOrMake(string table, Row fresh, Change[] changes, Action<bool>? done = null, params Test[] only)
    {
        var key = CloudTables.Find(table).KeyOf(fresh);
        Test[] tests = [.. MustExist(key), .. only];
        Online.Ask(
            $"count in {table}",
            services => ChangeOrMake(services.Tables),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog(table, $": {answer.Outcome}");
                else if (this != null)
                    done?.Invoke(answer.Value);
            },
            isWrite: true
        );

        async Task<bool> ChangeOrMake(ITables tables)
        {
            if (await TryWrite(() => tables.Update(table, key, changes, tests)).ConfigureAwait(false))
                return false;
            if (await TryWrite(() => tables.Save(table, fresh, Must.BeNew)).ConfigureAwait(false))
                return true;
            // Two may be first at the same time: the row is there now, so the second one counts.
            await tables.Update(table, key, changes, tests).ConfigureAwait(false);
            return false;
        }
    }

    /// <returns>False if a test has refused the write.</returns>
    private static async Task<bool> TryWrite(Func<Task> write)
    {
        try
        {
            await write().ConfigureAwait(false);
            return true;
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            return false;
        }
    }

    private static Change[] Raise(params IEnumerable<string> counters) =>
        [.. counters.Select(counter => Change.Raise(counter))];

    /// <summary>Gives a new row the counters that it lacks.</summary>
    private static Row Zeros(Row row, params IEnumerable<string> counters)
    {
        foreach (var counter in counters)
            row.TryAdd(counter, 0);
        return row;
    }

    /// <summary>As the names of counters write them.</summary>
    private static readonly string[] Stores = ["Amazon", "Google", "Ios", "Samsung", "Facebook"];
}
