using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The game's way to the network, and to services such as mail: <see cref="Send{T}"/> sends a request. It runs on
/// another thread, or opens a window on the game's own. It is answered exactly once, in a later frame and on the game's
/// own thread: with a value, or with the reason why there is none.
/// </summary>
public sealed class Online : StageService
{
    private readonly OnlineSwitches switches = new();
    private readonly NetworkCheck network = new();
    private readonly ServiceWindows serviceWindows;
    private readonly ServiceFactory serviceFactory;
    private readonly MainThreadCalls calls = new();
    private Services? services;

    public Online()
    {
        serviceWindows = new ServiceWindows(switches);
        serviceFactory = new ServiceFactory(this, switches);
    }

    public static Online Current => Stage.Current.Service<Online>();

    public static OnlineSwitches Switches => Current.switches;

    /// <summary>
    /// Everything that can be asked for. Most of it is asked by <see cref="Send{T}"/>; some services, such as the store
    /// and telemetry, are also called directly.
    /// </summary>
    public Services Services => services ??= serviceFactory.Make();

    /// <summary>
    /// The file of the invented <see cref="World"/>; none if it lives in memory only. To be set before the first
    /// request.
    /// </summary>
    public string? WorldFile { get; set; }

    /// <summary>
    /// The invented world that answers in place of a cloud, for the developer panel, for tests, and to erase a player's
    /// data there.
    /// </summary>
    public World World => serviceFactory.World;

    /// <summary>Made when it is first used: the constructor does not know the stage yet.</summary>
    private OpenRequests Requests => field ??= new OpenRequests(Stage, switches, () => Services);

    /// <summary>How many requests have no answer yet.</summary>
    public int OpenRequestCount => Requests.Count;

    /// <summary>The latest requests and how they ended, oldest first.</summary>
    public IReadOnlyCollection<string> History => Requests.History.Lines;

    /// <summary>Whether there is a network. The invented world on this machine needs none.</summary>
    public static bool IsReachable =>
        !Switches.IsOffline && (CloudBuild.UsesLocalWorld || Current.network.IsAvailable(Current.Stage.RealTime));

    /// <summary>
    /// Asks for something. If a window or another object has asked, <paramref name="answer"/> must check that it is
    /// still there.
    /// </summary>
    /// <param name="what">A name, for testers.</param>
    /// <param name="request">Runs on another thread. One that opens a window runs on the game's own.</param>
    /// <param name="answer">Hears how it ended.</param>
    /// <param name="timeout">How long it may take.</param>
    /// <param name="isWrite">It also writes something, so a game that is closed waits for it a moment.</param>
    public static void Send<T>(
        string what,
        Func<Services, Task<T>> request,
        Action<Answer<T>>? answer = null,
        RequestTimeout timeout = RequestTimeout.Short,
        bool isWrite = false
    ) => Current.Requests.Send(what, request, answer, timeout, isWrite);

    /// <summary>
    /// Has something done that brings no value. It counts as a write: a game that is closed waits for it a moment.
    /// </summary>
    public static void Send(
        string what,
        Func<Services, Task> request,
        Action<Answer<bool>>? answer = null,
        RequestTimeout timeout = RequestTimeout.Short
    ) =>
        Current.Requests.Send(
            what,
            async services =>
            {
                await request(services).ConfigureAwait(false);
                return true;
            },
            answer,
            timeout,
            isWrite: true
        );

    // ---- With the game's loop ----

    protected override void OnAttach() => Log.Written += ReportFault;

    protected override void OnInput()
    {
        serviceWindows.OpenIfDue(Stage.RealTime);
        calls.RunAll();
        Requests.OnFrame();
    }

    protected override void OnEnd()
    {
        Log.Written -= ReportFault;
        Requests.FinishWrites();
        serviceFactory.Dispose();
    }

    /// <summary>Errors in the log go into the telemetry, too.</summary>
    private void ReportFault(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            services?.Telemetry.LogFault(text);
    }

    /// <summary>For services that hear of something on another thread: the game is told on the next frame.</summary>
    internal void RunOnMainThread(Action action) => calls.Add(action);
}
