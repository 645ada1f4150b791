using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// One request to the world outside, on its way. <see cref="Online"/> sends it, and tells its answer once.
/// </summary>
/// <param name="what">A name, for testers.</param>
/// <param name="timeout">How long it may take.</param>
internal abstract class Request(string what, RequestTimeout timeout)
{
    internal string What => what;

    internal RequestTimeout Timeout => timeout;

    /// <summary>The player answers in a window, on the game's own thread.</summary>
    internal bool IsWindow => timeout == RequestTimeout.Player;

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

    /// <summary>What runs beside the game. Nothing does for a window, or when a tester has ordered silence.</summary>
    internal Task Work { get; set; } = Task.CompletedTask;

    /// <summary>How it has ended. <see cref="Outcome.Done"/> until then.</summary>
    internal Outcome Outcome { get; private set; }

    /// <summary>Why there is no value. Failures that a tester has ordered have no reason.</summary>
    internal Exception? Failure { get; private set; }

    /// <summary>The code is wrong, not the cloud or this machine.</summary>
    internal bool IsFault =>
        Outcome == Outcome.Refused && Failure is not (null or NotDoneException or UnauthorizedAccessException);

    /// <summary>Only for requests that the player answers in a window.</summary>
    internal abstract bool IsWindowOpened { get; }

    /// <summary>Does the work beside the game; never throws.</summary>
    internal abstract Task Run(Services services);

    /// <summary>Opens the window in which the player answers. If it cannot be opened, that is the answer.</summary>
    internal abstract void OpenWindow(Services services);

    /// <summary>Takes what the window has brought, if the player has closed it.</summary>
    /// <returns>False while it is open.</returns>
    internal abstract bool TakeResultOfWindow();

    /// <summary>Tells the answer to whoever asked.</summary>
    internal abstract void Tell();

    /// <summary>A tester has ordered this request to fail.</summary>
    internal void FailOnOrder(Outcome failure) => Outcome = failure;

    internal void Fail(Exception e)
    {
        Failure = e;
        Outcome = e switch
        {
            NotDoneException known => known.Outcome,
            TimeoutException or HttpRequestException or TaskCanceledException or IOException => Outcome.Unreachable,
            _ => Outcome.Refused,
        };
    }

    /// <summary>
    /// The failure in words. What a cloud's own package says may hold keys or rows, so only the kind of such a failure
    /// is named.
    /// </summary>
    internal string Why()
    {
        var reasons = new List<string>();
        for (var e = Failure; e is not null; e = e.InnerException)
        {
            if (e is NotDoneException or HttpRequestException)
                reasons.Add(e.Message);
            else if (e == Failure)
                reasons.Add(e.GetType().Name);
        }

        return string.Join(": ", reasons);
    }
}

/// <summary>A request that brings a value.</summary>
internal sealed class Request<T>(
    string what,
    RequestTimeout timeout,
    Func<Services, Task<T>> ask,
    Action<Answer<T>>? answer
) : Request(what, timeout)
{
    private T? value;
    private Task<T>? window;

    internal override async Task Run(Services services)
    {
        try
        {
            value = await ask(services).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            Fail(e);
        }
    }

    internal override void OpenWindow(Services services)
    {
        try
        {
            window = ask(services);
        }
        catch (Exception e)
        {
            window = Task.FromException<T>(e);
        }
    }

    internal override bool IsWindowOpened => window is not null;

    internal override bool TakeResultOfWindow()
    {
        if (window is not { IsCompleted: true })
            return false;
        if (window.IsCompletedSuccessfully)
            value = window.Result;
        else
            Fail(window.Exception?.InnerException ?? new TaskCanceledException());
        return true;
    }

    internal override void Tell() => answer?.Invoke(new Answer<T>(Outcome, Outcome == Outcome.Done ? value : default));
}
