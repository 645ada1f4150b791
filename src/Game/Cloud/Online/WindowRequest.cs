using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A request that the player answers in a window, such as a login. It belongs to the game's own thread, and is never
/// given up.
/// </summary>
/// <param name="what">A name, for testers.</param>
internal abstract class WindowRequest(string what) : Request(what)
{
    internal override double TimeoutSeconds => double.PositiveInfinity;

    internal abstract bool IsWindowOpened { get; }

    /// <summary>Opens the window. If it cannot be opened, that is the answer.</summary>
    internal abstract void OpenWindow(Services services);

    /// <summary>Takes what the window has brought, if the player has closed it. The answer is made from that.</summary>
    /// <returns>False while it is open.</returns>
    internal abstract bool TryTakeResult();
}

/// <summary>A <see cref="WindowRequest"/> that brings a value of a certain type.</summary>
/// <param name="open">Opens the window, and ends with the value when the player closes it.</param>
/// <param name="answer">Hears how it ended; null if nobody wants to know.</param>
internal sealed class WindowRequest<T>(string what, Func<Services, Task<T>> open, Action<Answer<T>>? answer)
    : WindowRequest(what)
{
    /// <summary>Ends when the player closes the window; null before it is opened.</summary>
    private Task<T>? window;

    private T? value;

    internal override bool IsWindowOpened => window is not null;

    internal override void OpenWindow(Services services)
    {
        try
        {
            window = open(services);
        }
        catch (Exception e)
        {
            window = Task.FromException<T>(e);
        }
    }

    internal override bool TryTakeResult()
    {
        if (window is not { IsCompleted: true })
            return false;
        if (window.IsCompletedSuccessfully)
            value = window.Result;
        else
            Failure = RequestFailure.Of(window.Exception?.InnerException ?? new TaskCanceledException());
        return true;
    }

    internal override void DeliverAnswer() => answer?.Invoke(MakeAnswer(value));
}
