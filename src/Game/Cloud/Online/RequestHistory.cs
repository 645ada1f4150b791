using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Remembers how the latest requests ended, for the developer panel, and writes failures into the log.
/// </summary>
internal sealed class RequestHistory
{
    private const int MaxLines = 60;

    private readonly Queue<string> lines = new();

    /// <summary>Oldest first.</summary>
    internal IReadOnlyCollection<string> Lines => lines;

    /// <param name="request">One that has ended.</param>
    /// <param name="seconds">How long it took.</param>
    internal void Add(Request request, double seconds)
    {
        var failure = request.Failure;
        var outcome = failure?.Outcome ?? Outcome.Done;
        var description = failure?.Describe() ?? "";
        if (lines.Count == MaxLines)
            lines.Dequeue();
        var line = $"{request.Name}: {outcome} after {seconds * 1000:0} ms";
        lines.Enqueue(description.Length > 0 ? $"{line}, {description}" : line);

        // A write whose condition is not met is a normal answer.
        var hasFailed = description.Length > 0 && outcome != Outcome.ConditionFailed;
        if (failure is { IsFault: true, Reason: { } fault })
            Log.Fault(fault, $"The request \"{request.Name}\"");
        else if (hasFailed)
            Log.WarnOnce($"The request \"{request.Name}\" failed: {description}");
    }
}
