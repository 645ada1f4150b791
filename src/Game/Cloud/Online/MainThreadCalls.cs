using System.Collections.Concurrent;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Collects what other threads want to have done on the game's own thread, and does it in the game's next frame.
/// </summary>
internal sealed class MainThreadCalls
{
    private readonly ConcurrentQueue<Action> calls = new();

    /// <summary>May be called on any thread.</summary>
    internal void Add(Action call) => calls.Enqueue(call);

    /// <summary>Makes the calls that wait now. What is added meanwhile waits for the next frame.</summary>
    internal void RunAll()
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
