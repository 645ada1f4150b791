using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// One request to the world outside, on its way. <see cref="OpenRequests"/> sends it, and has it tell its answer once.
/// </summary>
/// <param name="what">A name, for testers.</param>
/// <param name="timeout">How long it may take.</param>
internal abstract class Request(string what, RequestTimeout timeout)
{
    internal string What => what;

    internal RequestTimeout Timeout => timeout;

    /// <summary>Seconds after which the request is given up.</summary>
    internal double LongestTime =>
        timeout switch
        {
            RequestTimeout.Short or RequestTimeout.Quick => 10,
            RequestTimeout.Web => 60,
            RequestTimeout.File => 300,
            _ => double.PositiveInfinity,
        };

    /// <summary>The frame in which it was asked. The answer comes in a later one.</summary>
    internal long Frame { get; init; }

    /// <summary>By <see cref="Engine.Stage.RealTime"/>, in seconds.</summary>
    internal double AskedAt { get; init; }

    /// <summary>
    /// No answer is told before this time, also by <see cref="Engine.Stage.RealTime"/>: testers can slow the connection
    /// down.
    /// </summary>
    internal double Due { get; init; }

    /// <summary>A game that is closed waits for it a moment.</summary>
    internal bool IsWrite { get; init; }

    /// <summary>Null as long as nothing has gone wrong.</summary>
    internal RequestFailure? Failure { get; set; }

    /// <summary>Tells the answer to whoever asked.</summary>
    internal abstract void Tell();

    // ---- Done beside the game ----

    /// <summary>What runs beside the game. Nothing does for a window, or when a tester has ordered silence.</summary>
    internal Task Work { get; set; } = Task.CompletedTask;

    /// <summary>Does the work beside the game; never throws.</summary>
    internal abstract Task Run(Services services);

    // ---- Answered by the player in a window, on the game's own thread ----

    internal bool IsWindow => timeout == RequestTimeout.Player;

    internal abstract bool IsWindowOpened { get; }

    /// <summary>Opens the window. If it cannot be opened, that is the answer.</summary>
    internal abstract void OpenWindow(Services services);

    /// <summary>Takes what the window has brought, if the player has closed it.</summary>
    /// <returns>False while it is open.</returns>
    internal abstract bool TakeResultOfWindow();
}
