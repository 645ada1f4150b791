using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What requests of all subjects need: guards that are asked before, and ways to read and write rows. If a guard says
/// no, nothing is sent and nobody is told.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>The cloud is switched on and can be reached.</summary>
    private static bool IsCloudAvailable => Constants.IsCloudEnabled && Internet.IsReachable;

    private static Row PlayerKey => new() { ["Unique_Id"] = UserProfile.PlayerId };

    /// <summary>
    /// Whether a request has to wait, as <see cref="CloudSession.UserKind"/> is not known yet. If so, it is made again,
    /// once, a frame later: <c>if (WaitsForUser(() => GetThis(that))) return;</c>
    /// </summary>
    /// <param name="again">Makes the request.</param>
    private static bool WaitsForUser(Action again)
    {
        var user = CloudSession.Instance;
        if (user.UserKind != CloudSession.CloudUserKind.NotDefined)
            return false;
        user.StartRoutine(
            user.SettleUserKind(state =>
            {
                if (state != CloudSession.CloudUserKind.NotDefined)
                    again();
            })
        );
        return true;
    }

    /// <summary>
    /// Wraps what takes an answer, so that it is not called once somebody else plays: they must not get what was asked
    /// for the last player.
    /// </summary>
    internal Action<T> IfSamePlayer<T>(Action<T> callback)
    {
        var handovers = handover.Count;
        return answer =>
        {
            if (this != null && handovers == handover.Count)
                callback(answer);
        };
    }

    /// <summary>All rows of a player, for work that runs beside the game.</summary>
    private static Task<List<Row>> RowsOf(ITables tables, string table, string player) =>
        RowsOf(tables, table, new Row { ["Unique_Id"] = player });

    private static async Task<List<Row>> RowsOf(ITables tables, string table, Row key, string? index = null)
    {
        List<Row> rows = [];
        Row? from = null;
        do
        {
            var page = await tables.Query(table, index, key, from).ConfigureAwait(false);
            rows.AddRange(page.Rows);
            from = page.Next;
        } while (from is not null);
        return rows;
    }

    /// <summary>
    /// Reads a table page by page. The last step comes once, behind the last page; a page that fails ends the reading.
    /// </summary>
    /// <param name="table">Which one.</param>
    /// <param name="only">Conditions for the rows.</param>
    /// <param name="fill">Takes a row.</param>
    /// <param name="after">Takes the number of rows of the last page.</param>
    /// <param name="failed">Called instead when a page could not be had.</param>
    private void ReadTable(
        string table,
        Test[] only,
        Action<Row> fill,
        Action<int> after,
        Action<Outcome>? failed = null
    ) =>
        ReadPages(
            $"read {table}",
            (services, from) => services.Tables.Scan(table, from, only),
            fill,
            after,
            failed,
            null
        );

    /// <summary>The same for the rows of one key, the highest range key first.</summary>
    private void ReadRows(
        string table,
        string? index,
        Row key,
        Action<Row> fill,
        Action<int> after,
        Action<Outcome>? failed = null
    ) =>
        ReadPages(
            $"look up {table}",
            (services, from) => services.Tables.Query(table, index, key, from),
            fill,
            after,
            failed,
            null
        );

    private void ReadPages(
        string what,
        Func<Services, Row?, Task<Page>> ask,
        Action<Row> fill,
        Action<int> after,
        Action<Outcome>? failed,
        Row? from
    ) =>
        Online.Ask(
            what,
            services => ask(services, from),
            answer =>
            {
                if (this == null)
                    return;
                if (answer.Value is not { } page)
                {
                    failed?.Invoke(answer.Outcome);
                    return;
                }

                foreach (var row in page.Rows)
                    fill(row);
                if (page.Next is { } next)
                    ReadPages(what, ask, fill, after, failed, next);
                else
                    after(page.Rows.Count);
            }
        );

    /// <summary>
    /// Asks again if no answer comes. Only for requests that may run twice, as the first one may have arrived all the
    /// same.
    /// </summary>
    private void AskWithRetries<T>(
        string what,
        Func<Services, Task<T>> request,
        Action<Answer<T>> answer,
        int retries = MaxRetries
    )
    {
        var handovers = handover.Count;
        Online.Ask(
            what,
            request,
            heard =>
            {
                var isSamePlayer = this != null && handovers == handover.Count;
                var mayWorkNow = heard.Outcome == Outcome.Unreachable && Internet.IsReachable;
                if (mayWorkNow && isSamePlayer && retries > 0)
                    AskWithRetries(what, request, answer, retries - 1);
                else
                    answer(heard);
            },
            isWrite: true
        );
    }

    /// <summary>Events that have begun and not ended. The order of these texts is that of the times.</summary>
    private static Test[] RunningNow()
    {
        var now = WorldTime.Write(CloudSession.GetUtcNow());
        return [new Test("StartDate", Comparison.AtMost, now), new Test("EndDate", Comparison.Above, now)];
    }

    /// <summary>
    /// Whether a row is not meant for this version of the game; the list is one text, and a part of a version counts
    /// too.
    /// </summary>
    private static bool IsExcluded(Row row) =>
        row.Text(nameof(EventRow.GoogleExcludeVersions)) is { Length: > 0 } versions
        && versions.Contains(UserProfile.Instance.AppVersion, StringComparison.Ordinal);

    /// <summary>
    /// Changes attributes of a row without reading it first. A row that is not there is not made; what fails is lost.
    /// </summary>
    private void UpdateRow(string tag, string table, Row key, Change[] changes, Action? done = null) =>
        Online.Ask(
            $"count in {table}",
            services => services.Tables.Update(table, key, changes, MustExist(key)),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog(tag, $"{table}: {answer.Outcome}");
                else if (this != null)
                    done?.Invoke();
            }
        );

    /// <summary>
    /// Tests whether the row exists: a missing text fails, and a missing number counts as 0, which no key is.
    /// </summary>
    private static Test[] MustExist(Row key) => [.. key.Select(part => new Test(part.Key, Comparison.Is, part.Value))];

    /// <summary>Lines of the cloud's own log; only while it is switched on, and without ids.</summary>
    public static void WriteLog(string functionName, string message)
    {
        if (CloudSession.IsTrialCloud)
            Log.Info($"PL {functionName}{message}");
    }
}
