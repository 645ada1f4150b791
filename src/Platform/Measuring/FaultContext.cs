namespace Pelloria.Platform;

/// <summary>
/// What the game did before something went wrong: its last steps, and values such as the level that is played. Safe to
/// use from any thread.
/// </summary>
internal sealed class FaultContext
{
    /// <summary>Each step more pushes out the oldest.</summary>
    private const int MaxSteps = 60;

    private readonly Lock gate = new();
    private readonly Queue<string> steps = new();
    private readonly SortedDictionary<string, string> values = new(StringComparer.Ordinal);

    /// <summary>For the report of a fault.</summary>
    internal (string Name, object Value)[] Values
    {
        get
        {
            lock (gate)
                return
                [
                    ("steps", string.Join(" | ", steps)),
                    .. values.Select(value => (value.Key, (object)value.Value)),
                ];
        }
    }

    internal void AddStep(string text)
    {
        lock (gate)
        {
            steps.Enqueue(text);
            if (steps.Count > MaxSteps)
                steps.Dequeue();
        }
    }

    internal void Set(string name, string value)
    {
        lock (gate)
            values[name] = value;
    }

    internal void Clear()
    {
        lock (gate)
        {
            steps.Clear();
            values.Clear();
        }
    }
}
