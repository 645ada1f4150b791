using System.Collections.Concurrent;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Does the work of requests on other threads, while the game goes on.</summary>
/// <param name="services">Those that are asked.</param>
internal sealed class RequestWorkers(Func<Services> services)
{
    /// <summary>How long a game that is closed waits for what it is still writing.</summary>
    private static readonly TimeSpan MaxShutdownWait = TimeSpan.FromSeconds(2);

    /// <summary>How long a test waits for an answer. Then it goes on without.</summary>
    private static readonly TimeSpan MaxTestWait = TimeSpan.FromSeconds(30);

    /// <summary>Requests whose work is done, as the other threads hand them over to the game's own.</summary>
    private readonly ConcurrentQueue<WorkRequest> finished = new();

    /// <summary>
    /// The last short request to the invented <see cref="World"/> on this machine. The next one begins when it has
    /// ended, so that they are answered in the order of asking.
    /// </summary>
    private Task lastForWorld = Task.CompletedTask;

    /// <param name="orderedFailure">How a tester wants the request to fail; null to let it through.</param>
    internal void Begin(WorkRequest request, Outcome? orderedFailure)
    {
        // Those that may take longer run side by side.
        var waitsForTurn = CloudBuild.UsesLocalWorld && request.Timeout == RequestTimeout.Short;
        if (!waitsForTurn)
        {
            request.Work = Task.Run(() => Work(request, orderedFailure));
            return;
        }

        request.Work = WorkAfter(lastForWorld, request, orderedFailure);
        lastForWorld = request.Work;
    }

    private Task WorkAfter(Task earlier, WorkRequest request, Outcome? orderedFailure) =>
        earlier.ContinueWith(_ => Work(request, orderedFailure), TaskScheduler.Default).Unwrap();

    private async Task Work(WorkRequest request, Outcome? orderedFailure)
    {
        if (orderedFailure is { } outcome)
            request.Failure = new RequestFailure(outcome, Reason: null);
        else
            await request.Run(services()).ConfigureAwait(false);
        finished.Enqueue(request);
    }

    internal IEnumerable<WorkRequest> TakeFinished()
    {
        while (finished.TryDequeue(out var request))
            yield return request;
    }

    // ---- Waiting for the work ----

    /// <summary>Lets a test wait until the work of some requests is done.</summary>
    internal static void Await(IEnumerable<WorkRequest> requests)
    {
        foreach (var request in requests.Where(one => !one.Work.IsCompleted))
        {
            // Tests ask between two frames: what they changed there is still to be saved.
            PlayerFiles.Current.Flush();
            request.Work.Wait(MaxTestWait);
        }
    }

    /// <summary>
    /// Waits a moment, as the game is closed, for requests that write something, and for the last short one to the
    /// invented world.
    /// </summary>
    internal void Finish(IReadOnlyCollection<Request> requests)
    {
        // Some wait until what they tell is on disk here.
        if (requests.Count > 0)
            PlayerFiles.Current.Flush();
        var writes = requests.OfType<WorkRequest>().Where(one => one.IsWrite).Select(one => one.Work);
        Task.WaitAll([.. writes, lastForWorld], MaxShutdownWait);
    }
}
