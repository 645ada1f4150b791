namespace Pelloria.Engine;

/// <summary>What the window, a script or a test has fed in since the last step.</summary>
internal sealed class InputQueue
{
    private readonly List<InputEvent> waiting = [];

    /// <summary>A press has been taken in this step.</summary>
    private bool hasPressed;

    internal void Clear() => waiting.Clear();

    internal void Add(InputEvent next)
    {
        // Of several moves of a pointer in a row, only the last one counts.
        var replacesLast =
            next.Kind == InputKind.Move
            && waiting.Count > 0
            && waiting[^1].Kind == InputKind.Move
            && waiting[^1].Pointer == next.Pointer;
        if (replacesLast)
            waiting[^1] = next;
        else
            waiting.Add(next);
    }

    internal void BeginStep() => hasPressed = false;

    /// <summary>
    /// Takes out what comes next. A quick tap begins and ends in two steps, as a slow one does: so a release waits for
    /// the next step if this one had a press.
    /// </summary>
    /// <returns>False if nothing more happens in this step.</returns>
    internal bool TryDequeue(out InputEvent next)
    {
        next = default;
        if (waiting.Count == 0)
            return false;
        next = waiting[0];
        var mustWait = next.Kind == InputKind.Release && hasPressed;
        if (mustWait)
            return false;
        hasPressed |= next.Kind == InputKind.Press;
        waiting.RemoveAt(0);
        return true;
    }
}
