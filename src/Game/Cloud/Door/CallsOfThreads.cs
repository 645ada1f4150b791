using System.Collections.Concurrent;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Collects what other threads want to have done on the game's own thread, and does it in its next frame.
/// </summary>
internal sealed class CallsOfThreads
{
    private readonly ConcurrentQueue<Action> calls = new();

    internal void Add(Action call) => calls.Enqueue(call);

    /// <summary>Does what waits now. What is added meanwhile waits for the next frame.</summary>
    internal void MakeAll()
    {
        var count = calls.Count;
        for (var i = 0; i < count && calls.TryDequeue(out var call); i++)
            Make(call);
    }

    private static void Make(Action call)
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
