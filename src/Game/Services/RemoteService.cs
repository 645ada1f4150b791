using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the services that speak to the world outside. They keep a list of what they were asked for, which developers
/// and tests can see. Like a network, they never answer in the same frame: no caller may come to rely on that.
/// </summary>
public abstract class RemoteService<T> : Singleton<T>
    where T : Component, new()
{
    private const int KeptCalls = 100;

    private readonly List<string> calls = [];

    /// <summary>The latest requests, oldest first.</summary>
    public IReadOnlyList<string> Calls => calls;

    internal void RecordCall(string call)
    {
        if (calls.Count == KeptCalls)
            calls.RemoveAt(0);
        calls.Add(call);
    }

    internal void AnswerLater(Action answer) => StartRoutine(AnswerInNextFrame(answer));

    private static IEnumerator<Wait> AnswerInNextFrame(Action answer)
    {
        yield return Wait.Frame;
        answer();
    }
}
