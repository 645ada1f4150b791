using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps all requests that have no answer yet, and tells each answer in a later frame. A request that takes too long is
/// given up, and whoever asked hears that.
/// </summary>
/// <param name="stage">Its frames and its clock count.</param>
/// <param name="switches">What testers do to the connection.</param>
/// <param name="services">Those that are asked.</param>
internal sealed class OpenRequests(Stage stage, OnlineSwitches switches, Func<Services> services)
{
    /// <summary>All requests whose answer has not been told.</summary>
    private readonly List<Request> open = [];

    /// <summary>
    /// Requests whose work is done, the earliest first. Each stays <see cref="open"/> until its answer is told, in this
    /// frame or a later one. One that was given up meanwhile is not open any more, and is dropped then.
    /// </summary>
    private readonly List<Request> finished = [];

    private readonly RequestWorkers workers = new(services);

    internal RequestHistory History { get; } = new();

    internal int Count => open.Count;

    // ---- Sending ----

    internal void Send<T>(
        string what,
        Func<Services, Task<T>> ask,
        Action<Answer<T>>? answer,
        RequestTimeout timeout,
        bool isWrite
    )
    {
        MakeServices();
        if (timeout == RequestTimeout.Player)
        {
            // ServeWindows opens the window in the next frame.
            open.Add(
                new WindowRequest<T>(what, ask, answer) { Frame = stage.Frame, SentAt = stage.RealTime }
            );
            return;
        }

        var request = new WorkRequest<T>(what, timeout, ask, answer)
        {
            Frame = stage.Frame,
            SentAt = stage.RealTime,
            EarliestAnswerTime = stage.RealTime + switches.Delay,
            IsWrite = isWrite,
        };
        open.Add(request);
        Begin(request);
    }

    /// <summary>
    /// Makes them on the game's own thread, as they need the scene. Otherwise the first worker would make them.
    /// </summary>
    private void MakeServices() => _ = services();

    private void Begin(WorkRequest request)
    {
        var orderedFailure = switches.TakeFailure(request.Name);
        // A tester wants no answer at all: FailTimedOut ends the request when its time is over.
        var isNeverAnswered = orderedFailure == Outcome.Unreachable && !switches.IsOffline;
        if (!isNeverAnswered)
            workers.Begin(request, orderedFailure);
    }

    // ---- Answering ----

    internal void OnFrame()
    {
        if (open.Count == 0)
            return;
        ServeWindows();
        // In a test, the frame in which an answer comes must not depend on how busy the machine is.
        var isTest = stage.DeviceClock is SteppedClock;
        if (isTest)
            RequestWorkers.Await(open.OfType<WorkRequest>().Where(IsOfEarlierFrame));
        finished.AddRange(workers.TakeFinished());
        FailTimedOut();
        DeliverAnswers();
    }

    /// <summary>
    /// Opens the windows that were asked for, and looks which ones the player has closed. Windows belong to the main
    /// loop.
    /// </summary>
    private void ServeWindows()
    {
        foreach (var request in open.OfType<WindowRequest>().Where(IsOfEarlierFrame).ToArray())
        {
            if (!request.IsWindowOpened)
                request.OpenWindow(services());
            if (request.TryTakeResult())
                finished.Add(request);
        }
    }

    private void FailTimedOut()
    {
        foreach (var request in open.FindAll(IsLate))
        {
            // What comes later is dropped, because the request is no longer open.
            open.Remove(request);
            request.Failure = RequestFailure.Of(new RequestFailedException(Outcome.Unreachable, "no answer in time"));
            Deliver(request);
        }

        bool IsLate(Request request) =>
            stage.RealTime - request.SentAt >= request.TimeoutSeconds && !finished.Contains(request);
    }

    private void DeliverAnswers()
    {
        // Many short frames add up to a little less than the delay that they should make.
        const double rounding = 1e-4;
        var now = stage.RealTime + rounding;
        foreach (var request in finished.FindAll(one => IsOfEarlierFrame(one) && one.EarliestAnswerTime <= now))
        {
            finished.Remove(request);
            // A request that was given up has had its answer.
            if (open.Remove(request))
                Deliver(request);
        }
    }

    /// <summary>No request is answered in the frame in which it was asked.</summary>
    private bool IsOfEarlierFrame(Request request) => request.Frame < stage.Frame;

    private void Deliver(Request request)
    {
        History.Add(request, stage.RealTime - request.SentAt);
        try
        {
            request.DeliverAnswer();
        }
        catch (Exception e)
        {
            Log.Fault(e, $"The answer to \"{request.Name}\"");
        }
    }

    // ---- When the game is closed ----

    /// <summary>The game is closed: what is on its way to be written gets a moment to arrive.</summary>
    internal void FinishWrites() => workers.Finish(open);
}
