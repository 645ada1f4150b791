using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What requests of all subjects need: guards that are asked before, others for the answer, and ways to write rows. If
/// a guard says no, nothing is sent and nobody is told.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>How often a request is sent again if no answer comes.</summary>
    private const int MaxRetries = 3;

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
        var session = CloudSession.Instance;
        if (session.UserKind != CloudSession.CloudUserKind.NotDefined)
            return false;
        session.StartRoutine(session.SettleUserKind(AskAgain));
        return true;

        void AskAgain(CloudSession.CloudUserKind kind)
        {
            if (kind != CloudSession.CloudUserKind.NotDefined)
                again();
        }
    }

    /// <summary>
    /// Wraps what takes an answer, so that it is not called once somebody else plays: they must not get what was asked
    /// for the last player.
    /// </summary>
    internal Action<T> IfSamePlayer<T>(Action<T> callback)
    {
        var handoversBefore = handover.Count;
        return answer =>
        {
            if (HasSamePlayerAs(handoversBefore))
                callback(answer);
        };
    }

    /// <summary>The gateway is still there, and nobody has taken over the device since.</summary>
    private bool HasSamePlayerAs(int handoversBefore) => this != null && handover.Count == handoversBefore;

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
        var handoversBefore = handover.Count;
        Online.Ask(
            what,
            request,
            heard =>
            {
                var mayWorkNow = heard.Outcome == Outcome.Unreachable && Internet.IsReachable;
                if (mayWorkNow && HasSamePlayerAs(handoversBefore) && retries > 0)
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
    /// Whether a row is not meant for this version of the game. Its list of versions is searched as one text, so 1.8.80
    /// in the list excludes 1.8.8, too.
    /// </summary>
    private static bool IsExcluded(Row row) =>
        row.Text(nameof(EventRow.GoogleExcludeVersions)) is { Length: > 0 } versions
        && versions.Contains(BuildInfo.Version, StringComparison.Ordinal);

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
