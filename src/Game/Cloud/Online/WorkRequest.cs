using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A request that is worked on beside the game, such as one to the cloud's tables. <see cref="RequestWorkers"/> does
/// so.
/// </summary>
/// <param name="what">A name, for testers.</param>
/// <param name="timeout">How long it may take.</param>
internal abstract class WorkRequest(string what, RequestTimeout timeout) : Request(what)
{
    /// <summary>A game that is closed waits for it a moment.</summary>
    internal bool IsWrite { get; init; }

    internal RequestTimeout Timeout => timeout;

    // Whoever raises one of these limits also raises those of CloudCalls, HttpWeb, CloudWait and CurrentLogin.
    internal override double TimeoutSeconds =>
        timeout switch
        {
            RequestTimeout.Web => 60,
            RequestTimeout.File => 300,
            _ => 10,
        };

    /// <summary>
    /// Ends when the work is done. Has ended from the start if a tester wants no answer: then no work is begun.
    /// </summary>
    internal Task Work { get; set; } = Task.CompletedTask;

    /// <summary>Does the work; never throws.</summary>
    internal abstract Task Run(Services services);
}

/// <summary>A <see cref="WorkRequest"/> that brings a value of a certain type.</summary>
/// <param name="ask">Fetches the value, beside the game.</param>
/// <param name="answer">Hears how it ended; null if nobody wants to know.</param>
internal sealed class WorkRequest<T>(
    string what,
    RequestTimeout timeout,
    Func<Services, Task<T>> ask,
    Action<Answer<T>>? answer
) : WorkRequest(what, timeout)
{
    private T? value;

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

    internal override void DeliverAnswer() => answer?.Invoke(MakeAnswer(value));
}
