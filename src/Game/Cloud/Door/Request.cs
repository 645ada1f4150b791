using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>One request on its way: answered once, then forgotten.</summary>
internal abstract class Request(string what, RequestTimeout timeout)
{
    internal string What => what;

    internal RequestTimeout Timeout => timeout;

    internal long Frame { get; init; }

    internal double AskedAt { get; init; }

    /// <summary>Real time before which there is no answer.</summary>
    internal double Due { get; init; }

    internal bool IsWrite { get; init; }

    internal Task Work { get; set; } = Task.CompletedTask;

    internal Outcome Outcome { get; set; }

    /// <summary>Why there is no value. Failures that a tester has ordered have no reason.</summary>
    internal Exception? Failure { get; private set; }

    /// <summary>The code is wrong, not the cloud or this machine.</summary>
    internal bool IsFault => Outcome == Outcome.Refused && Failure is not (null or NotDoneException or UnauthorizedAccessException);

    internal abstract bool IsWindowOpened { get; }

    /// <summary>Does the work beside the game; never throws.</summary>
    internal abstract Task Run(Services services);

    /// <summary>Opens the window that will answer. Its end is looked for every frame; what fails before it opens is an answer, too.</summary>
    internal abstract void OpenWindow(Services services);

    internal abstract bool IsWindowClosed { get; }

    internal abstract void Tell();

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

    /// <summary>The failure in words. A cloud's own may hold keys or rows: of what it says only the kind is told.</summary>
    internal string Why()
    {
        var words = new List<string>();
        for (var e = Failure; e is not null; e = e.InnerException)
            if (e is NotDoneException or HttpRequestException) words.Add(e.Message);
            else if (e == Failure) words.Add(e.GetType().Name);
        return string.Join(": ", words);
    }
}

/// <summary>A request that brings a value.</summary>
internal sealed class Request<T>(string what, RequestTimeout timeout, Func<Services, Task<T>> ask, Action<Answer<T>>? answer) : Request(what, timeout)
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

    internal override bool IsWindowClosed
    {
        get
        {
            if (window is not { IsCompleted: true }) return false;
            if (window.IsCompletedSuccessfully) value = window.Result;
            else Fail(window.Exception?.InnerException ?? new TaskCanceledException());
            return true;
        }
    }

    internal override void Tell() => answer?.Invoke(new Answer<T>(Outcome, Outcome == Outcome.Done ? value : default));
}
