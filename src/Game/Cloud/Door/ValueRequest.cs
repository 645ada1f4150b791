using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>A request that brings a value.</summary>
/// <param name="ask">Fetches the value: by work beside the game, or by a window in which the player chooses.</param>
/// <param name="answer">Hears how it ended; null if nobody wants to know.</param>
internal sealed class ValueRequest<T>(
    string what,
    RequestTimeout timeout,
    Func<Services, Task<T>> ask,
    Action<Answer<T>>? answer
) : Request(what, timeout)
{
    private T? value;

    /// <summary>Ends when the player closes the window; null before it is opened.</summary>
    private Task<T>? window;

    internal override void Tell()
    {
        var isDone = Failure is null;
        answer?.Invoke(new Answer<T>(Failure?.Outcome ?? Outcome.Done, isDone ? value : default));
    }

    internal override async Task Run(Services services)
    {
        try
        {
            value = await ask(services).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            Failure = RequestFailure.Of(e);
        }
    }

    internal override bool IsWindowOpened => window is not null;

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

    internal override bool TakeResultOfWindow()
    {
        if (window is not { IsCompleted: true })
            return false;
        if (window.IsCompletedSuccessfully)
            value = window.Result;
        else
            Failure = RequestFailure.Of(window.Exception?.InnerException ?? new TaskCanceledException());
        return true;
    }
}
