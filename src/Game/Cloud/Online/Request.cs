using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// One request to the world outside, on its way. It is either a <see cref="WorkRequest"/>, which runs beside the game,
/// or a <see cref="WindowRequest"/>, which the player answers. <see cref="OpenRequests"/> sends it, and has it tell its
/// answer once.
/// </summary>
/// <param name="what">A name, for testers.</param>
internal abstract class Request(string what)
{
    internal string Name => what;

    /// <summary>The number of the frame in which it was asked. The answer comes in a later one.</summary>
    internal long Frame { get; init; }

    // ---- Times, in seconds of Stage.RealTime ----

    internal double SentAt { get; init; }

    /// <summary>No answer is told before this time: testers can slow the connection down.</summary>
    internal double EarliestAnswerTime { get; init; }

    /// <summary>After so many seconds the request is given up.</summary>
    internal abstract double TimeoutSeconds { get; }

    // ---- The answer ----

    /// <summary>Null as long as nothing has gone wrong.</summary>
    internal RequestFailure? Failure { get; set; }

    /// <summary>Tells the answer to whoever asked.</summary>
    internal abstract void DeliverAnswer();

    /// <param name="value">What the request has brought; it counts only if nothing has gone wrong.</param>
    protected Answer<T> MakeAnswer<T>(T? value) =>
        Failure is { } failure ? new Answer<T>(failure.Outcome, Value: default) : new Answer<T>(Outcome.Done, value);
}
