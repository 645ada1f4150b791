using System.Collections.Concurrent;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Has each request done beside the game, and tells its answer on a later frame. A request is sent, finished and
/// answered; if it takes too long, it is given up, and that is the answer.
/// </summary>
public sealed partial class Online
{
    /// <summary>How long a game that is closed waits for what it is still writing.</summary>
    private static readonly TimeSpan LongestGoodbye = TimeSpan.FromSeconds(2);

    /// <summary>
    /// All requests whose answer has not been told. A request that is done is also in <see cref="finished"/>, and then
    /// in <see cref="answers"/>.
    /// </summary>
    private readonly List<Request> open = [];

    /// <summary>Requests whose work is done, as the worker threads hand them over to the game's own thread.</summary>
    private readonly ConcurrentQueue<Request> finished = new();

    /// <summary>
    /// Requests whose work is done and whose answer is still to be told, in this frame or a later one.
    /// </summary>
    private readonly List<Request> answers = [];

    /// <summary>
    /// The last short request to the world on this machine. The next one begins when it has ended, so that they are
    /// answered in the order of asking.
    /// </summary>
    private Task lastOfWorld = Task.CompletedTask;

    private readonly RequestHistory history = new();

    /// <summary>How many requests have no answer yet.</summary>
    public int OpenRequests => open.Count;

    /// <summary>The latest requests and how they ended, oldest first.</summary>
    public IReadOnlyCollection<string> History => history.Lines;

    // ---- Sending ----

    private void Send<T>(
        string what,
        Func<Services, Task<T>> ask,
        Action<Answer<T>>? answer,
        RequestTimeout timeout,
        bool isWrite
    )
    {
        // Made here and not by the first worker: it looks at the scene.
        _ = Services;
        var isWindow = timeout == RequestTimeout.Player;
        var request = new Request<T>(what, timeout, ask, answer)
        {
            Frame = Stage.Frame,
            AskedAt = Stage.RealTime,
            Due = isWindow ? 0 : Stage.RealTime + switches.Delay,
            IsWrite = isWrite,
        };
        open.Add(request);
        // A window is opened by ServeWindows, in the next frame.
        if (!isWindow)
            Begin(request);
    }

    private void Begin(Request request)
    {
        var orderedFailure = switches.TakeFailure(request.What);
        // A tester wants no answer at all: GiveUpOnLate ends the request when its time is over.
        var isNeverAnswered = orderedFailure == Outcome.Unreachable && !switches.Offline;
        if (isNeverAnswered)
            return;
        request.Work = Start(request, orderedFailure);
    }

    private Task Start(Request request, Outcome? orderedFailure)
    {
        var isForWorld = IsEmbedded && request.Timeout == RequestTimeout.Short;
        if (!isForWorld)
            return Task.Run(Work);
        lastOfWorld = lastOfWorld.ContinueWith(_ => Work(), TaskScheduler.Default).Unwrap();
        return lastOfWorld;

        async Task Work()
        {
            if (orderedFailure is { } failure)
                request.FailOnOrder(failure);
            else
                await request.Run(Services).ConfigureAwait(false);
            finished.Enqueue(request);
        }
    }

    // ---- Answering ----

    private void AnswerRequests()
    {
        if (open.Count == 0)
            return;

        ServeWindows();
        var isTest = Stage.DeviceClock is SteppedClock;
        if (isTest)
            AwaitWorkers();
        while (finished.TryDequeue(out var request))
            answers.Add(request);
        GiveUpOnLate();
        TellAnswers();
    }

    private void TellAnswers()
    {
        const double rounding = 1e-4;
        var due = answers.FindAll(request => IsOfEarlierFrame(request) && request.Due <= Stage.RealTime + rounding);
        foreach (var request in due)
        {
            answers.Remove(request);
            // A request that was given up has had its answer.
            if (open.Remove(request))
                Tell(request);
        }
    }

    /// <summary>No request is answered in the frame in which it was asked.</summary>
    private bool IsOfEarlierFrame(Request request) => request.Frame < Stage.Frame;

    /// <summary>
    /// Opens the windows that were asked for, and looks which ones the player has closed. Windows belong to the main
    /// loop.
    /// </summary>
    private void ServeWindows()
    {
        foreach (var request in open.FindAll(one => one.IsWindow && IsOfEarlierFrame(one)))
        {
            if (!request.IsWindowOpened)
                request.OpenWindow(Services);
            if (!answers.Contains(request) && request.TakeResultOfWindow())
                answers.Add(request);
        }
    }

    /// <summary>In a test an answer comes exactly one frame later, however busy the machine is.</summary>
    private void AwaitWorkers()
    {
        foreach (var request in open)
        {
            var isRunning = !request.IsWindow && !request.Work.IsCompleted;
            if (!isRunning || !IsOfEarlierFrame(request))
                continue;
            // Tests ask between two frames: what they changed there is still to be saved.
            PlayerFiles.Current.Flush();
            request.Work.Wait(TimeSpan.FromSeconds(30));
        }
    }

    private void GiveUpOnLate()
    {
        foreach (var request in open.FindAll(IsLate))
        {
            // What comes later is dropped, because the request is no longer open.
            open.Remove(request);
            request.Fail(new NotDoneException(Outcome.Unreachable, "no answer in time"));
            Tell(request);
        }

        bool IsLate(Request request) =>
            Stage.RealTime - request.AskedAt >= request.LongestTime && !answers.Contains(request);
    }

    private void Tell(Request request)
    {
        history.Add(request, Stage.RealTime - request.AskedAt);
        try
        {
            request.Tell();
        }
        catch (Exception e)
        {
            Log.Fault(e, $"The answer to \"{request.What}\"");
        }
    }

    /// <summary>What is on its way to be written gets a moment to arrive, when the game is closed.</summary>
    private void FinishWrites()
    {
        // Some wait until what they tell is on disk here.
        if (open.Count > 0)
            PlayerFiles.Current.Flush();
        var writes = open.Where(request => request.IsWrite && !request.Work.IsCompleted)
            .Select(request => request.Work)
            .Append(lastOfWorld)
            .ToArray();
        Task.WaitAll(writes, LongestGoodbye);
    }
}
