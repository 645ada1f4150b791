using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the services that speak to the world outside. They keep a list of what they were asked for, which tests
/// read. <see cref="AnswerLater"/> gives an answer in the next frame, as a network would, even if it is known already.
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
