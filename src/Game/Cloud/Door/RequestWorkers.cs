using System.Collections.Concurrent;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Does the work of requests on other threads, while the game goes on.</summary>
/// <param name="services">Those that are asked.</param>
internal sealed class RequestWorkers(Func<Services> services)
{
    /// <summary>Requests whose work is done, as the other threads hand them over to the game's own.</summary>
    private readonly ConcurrentQueue<Request> finished = new();

    /// <summary>
    /// The last short request to the world on this machine. The next one begins when it has ended, so that they are
    /// answered in the order of asking.
    /// </summary>
    internal Task LastOfWorld { get; private set; } = Task.CompletedTask;

    /// <param name="orderedFailure">How a tester wants the request to fail; null to let it through.</param>
    internal void Begin(Request request, Outcome? orderedFailure)
    {
        var isForWorld = CloudBuild.IsEmbedded && request.Timeout == RequestTimeout.Short;
        if (isForWorld)
            request.Work = LastOfWorld = LastOfWorld.ContinueWith(_ => Work(), TaskScheduler.Default).Unwrap();
        else
            request.Work = Task.Run(Work);

        async Task Work()
        {
            if (orderedFailure is { } outcome)
                request.Failure = new RequestFailure(outcome, Reason: null);
            else
                await request.Run(services()).ConfigureAwait(false);
            finished.Enqueue(request);
        }
    }

    internal IEnumerable<Request> TakeFinished()
    {
        while (finished.TryDequeue(out var request))
            yield return request;
    }
}
