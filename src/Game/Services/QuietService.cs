using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A service without a server behind it yet: it notes what it was asked for and answers on a later frame, as the
/// real one will, so that no caller comes to rely on an answer at once.
/// </summary>
public abstract class QuietService<T> : Singleton<T> where T : Component, new()
{
    private const int KeptCalls = 100;

    private readonly List<string> calls = [];

    /// <summary>The latest requests, oldest first.</summary>
    public IReadOnlyList<string> Calls => calls;

    protected virtual void Note(string call)
    {
        if (calls.Count == KeptCalls) calls.RemoveAt(0);
        calls.Add(call);
    }

    protected void AnswerLater(Action answer) => StartRoutine(Answer(answer));

    private static IEnumerator<Wait> Answer(Action answer)
    {
        yield return Wait.Frame;
        answer();
    }
}
