using System.Collections.Concurrent;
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
    private readonly OnlineSwitches switches = new();
    private readonly NetworkCheck network = new();
    private Services? services;

    /// <summary>What other threads want to have done on the game's own; see <see cref="Call"/>.</summary>
    private readonly ConcurrentQueue<Action> calls = new();

    public static Online Current => Stage.Current.Service<Online>();

    public static OnlineSwitches Switches => Current.switches;

    /// <summary>Everything that can be asked for. Only the developer panel and tests look at it directly.</summary>
    public Services Services => services ??= MakeServices();

    /// <summary>Whether there is a network. The world on this machine needs none.</summary>
    public static bool IsReachable =>
        !Switches.Offline && (Current.IsEmbedded || Current.network.IsAvailable(Current.Stage.RealTime));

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
            isWrite: true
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

    // ---- With the game's loop ----

    protected override void OnAttach() => Log.Written += NoteFault;

    protected override void OnInput()
    {
        if (switches.Show.Length > 0 && Stage.RealTime > ShownAfter)
            ShowWindow();
        MakeCalls();
        AnswerRequests();
    }

    protected override void OnEnd()
    {
        Log.Written -= NoteFault;
        FinishWrites();
        CloseServices();
    }

    private void NoteFault(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            services?.Telemetry.Fault(text);
    }

    /// <summary>For services that hear of something on another thread: the game is told on the next frame.</summary>
    internal void Call(Action action) => calls.Enqueue(action);

    /// <summary>Does what waits now. What is added meanwhile waits for the next frame.</summary>
    private void MakeCalls()
    {
        var count = calls.Count;
        for (var i = 0; i < count && calls.TryDequeue(out var call); i++)
            Guarded(call);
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
}
