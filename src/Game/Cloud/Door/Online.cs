using System.Collections.Concurrent;
using System.Net.NetworkInformation;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The game's only door to the network and to services such as the store: <see cref="Ask{T}"/> sends a request. It runs
/// beside the game, and its answer comes on a later frame, before the per-frame calls, never inside the call. Each is
/// answered exactly once: with a value, or with why there is none.
/// </summary>
public sealed partial class Online : StageService
{
    /// <summary>How long a game that is closed waits for what it is still writing.</summary>
    private static readonly TimeSpan LongestGoodbye = TimeSpan.FromSeconds(2);

    private readonly OnlineSwitches switches = new();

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

    /// <summary>What other threads want to have done on the game's own; see <see cref="Call"/>.</summary>
    private readonly ConcurrentQueue<Action> calls = new();

    private readonly RequestHistory history = new();
    private Services? services;

    /// <summary>
    /// The last short request to the world on this machine. The next one begins when it has ended, so that they are
    /// answered in the order of asking.
    /// </summary>
    private Task lastOfWorld = Task.CompletedTask;

    /// <summary>Time goes on by steps, as in tests. Then the game waits for the worker threads.</summary>
    private bool isStepped;

    public static Online Current => Stage.Current.Service<Online>();

    public static OnlineSwitches Switches => Current.switches;

    /// <summary>Everything that can be asked for. Only the developer panel and tests look at it directly.</summary>
    public Services Services => services ??= MakeServices();

    /// <summary>The latest requests and how they ended, oldest first.</summary>
    public IReadOnlyCollection<string> History => history.Lines;

    /// <summary>How many requests have no answer yet.</summary>
    public int OpenRequests => open.Count;

    // ---- Asking ----

    /// <summary>Asks for something. Whoever answers checks that the object which asked is still there.</summary>
    /// <param name="what">A name, for testers.</param>
    /// <param name="request">Runs beside the game.</param>
    /// <param name="answer">Hears how it ended.</param>
    /// <param name="timeout">How long it may take.</param>
    /// <param name="isWrite">It also tells something: a game that is closed waits for it a moment.</param>
    public static void Ask<T>(
        string what,
        Func<Services, Task<T>> request,
        Action<Answer<T>>? answer = null,
        RequestTimeout timeout = RequestTimeout.Short,
        bool isWrite = false
    ) => Current.Send(what, request, answer, timeout, isWrite);

    /// <summary>Asks for something that brings no value, only whether it was done.</summary>
    public static void Ask(
        string what,
        Func<Services, Task> request,
        Action<Answer<bool>>? answer = null,
        RequestTimeout timeout = RequestTimeout.Short
    ) =>
        Current.Send(
            what,
            async services =>
            {
                await request(services).ConfigureAwait(false);
                return true;
            },
            answer,
            timeout,
            true
        );

    /// <summary>
    /// How the game is played and where it fails. Needs no answer, so it is told at once; what the player has not
    /// agreed to is not kept.
    /// </summary>
    public static ITelemetry Telemetry
    {
        get
        {
            FollowConsent();
            return Current.Services.Telemetry;
        }
    }

    /// <summary>The player has answered, or changed their mind: what waited is written or dropped at once.</summary>
    public static void FollowConsent() => Current.Services.Telemetry.IsAllowed = ConsentController.AnalyticsAnswer;

    /// <summary>For services that hear of something on another thread: the game is told on the next frame.</summary>
    internal void Call(Action action) => calls.Enqueue(action);

    protected override void OnAttach()
    {
        isStepped = Stage.DeviceClock is SteppedClock;
        Log.Written += NoteFault;
    }

    private void NoteFault(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            services?.Telemetry.Fault(text);
    }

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
        // ServeWindows opens it in the next frame.
        if (isWindow)
            return;

        var orderedFailure = switches.TakeFailure(what);
        // A tester wants no answer at all: GiveUpOnLate ends the request when its time is over.
        var isNeverAnswered = orderedFailure == Outcome.Unreachable && !switches.Offline;
        if (isNeverAnswered)
            return;
        request.Outcome = orderedFailure ?? Outcome.Done;
        request.Work = Start(request);
    }

    private Task Start(Request request)
    {
        var isForWorld = IsEmbedded && request.Timeout == RequestTimeout.Short;
        if (!isForWorld)
            return Task.Run(Work);
        lastOfWorld = lastOfWorld.ContinueWith(_ => Work(), TaskScheduler.Default).Unwrap();
        return lastOfWorld;

        async Task Work()
        {
            if (request.Outcome == Outcome.Done)
                await request.Run(Services).ConfigureAwait(false);
            finished.Enqueue(request);
        }
    }

    // ---- Answers ----

    protected override void OnInput()
    {
        if (switches.Show.Length > 0 && Stage.RealTime > ShownAfter)
            ShowWindow();
        MakeCalls();
        if (open.Count == 0)
            return;

        ServeWindows();
        if (isStepped)
            AwaitWorkers();
        while (finished.TryDequeue(out var request))
            answers.Add(request);
        GiveUpOnLate();
        TellAnswers();
    }

    /// <summary>Does what waits now. What is added meanwhile waits for the next frame.</summary>
    private void MakeCalls()
    {
        var count = calls.Count;
        for (var i = 0; i < count && calls.TryDequeue(out var call); i++)
            Guarded(call);
    }

    private void TellAnswers()
    {
        const double rounding = 1e-4;
        var due = answers.FindAll(request => request.Frame < Stage.Frame && request.Due <= Stage.RealTime + rounding);
        foreach (var request in due)
        {
            answers.Remove(request);
            // A request that was given up has had its answer.
            if (open.Remove(request))
                Tell(request);
        }
    }

    /// <summary>
    /// Opens the windows that were asked for, and looks which ones the player has closed. Windows belong to the main
    /// loop.
    /// </summary>
    private void ServeWindows()
    {
        for (var i = 0; i < open.Count; i++)
        {
            var request = open[i];
            if (request.Timeout != RequestTimeout.Player || request.Frame >= Stage.Frame)
                continue;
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
            if (request.Timeout == RequestTimeout.Player || request.Frame >= Stage.Frame || request.Work.IsCompleted)
                continue;
            // Tests ask between two frames: what they changed there is still to be saved.
            PlayerFiles.Current.Flush();
            request.Work.Wait(TimeSpan.FromSeconds(30));
        }
    }

    private void GiveUpOnLate()
    {
        for (var i = 0; i < open.Count; i++)
        {
            var request = open[i];
            var isLate = Stage.RealTime - request.AskedAt >= SecondsOf(request.Timeout);
            if (!isLate || answers.Contains(request))
                continue;
            // What comes later is dropped, because the request is no longer open.
            open.RemoveAt(i--);
            request.Fail(new NotDoneException(Outcome.Unreachable, "no answer in time"));
            Tell(request);
        }
    }

    private static double SecondsOf(RequestTimeout timeout) =>
        timeout switch
        {
            RequestTimeout.Short or RequestTimeout.Quick => 10,
            RequestTimeout.Web => 60,
            RequestTimeout.File => 300,
            _ => double.PositiveInfinity,
        };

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

    private static void Guarded(Action call)
    {
        try
        {
            call();
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{call.Method.DeclaringType?.Name}.{call.Method.Name}");
        }
    }

    /// <summary>What was on its way to be written gets a moment to arrive.</summary>
    protected override void OnEnd()
    {
        Log.Written -= NoteFault;
        // Some wait until what they tell is on disk here.
        if (open.Count > 0)
            PlayerFiles.Current.Flush();
        var writes = open.Where(request => request.IsWrite && !request.Work.IsCompleted)
            .Select(request => request.Work)
            .Append(lastOfWorld)
            .ToArray();
        Task.WaitAll(writes, LongestGoodbye);
        CloseServices();
    }

    // ---- Network ----

    /// <summary>Seconds between two looks for a network: screens ask in every frame.</summary>
    private const double LookInterval = 5;

    private bool hasNetwork = true;
    private double lookedAt = double.NegativeInfinity;

    /// <summary>Whether there is a network. The world on this machine needs none.</summary>
    public static bool IsReachable => !Switches.Offline && (Current.IsEmbedded || Current.HasNetwork());

    private bool HasNetwork()
    {
        if (Stage.RealTime - lookedAt >= LookInterval)
        {
            lookedAt = Stage.RealTime;
            hasNetwork = NetworkInterface.GetIsNetworkAvailable();
        }

        return hasNetwork;
    }
}
