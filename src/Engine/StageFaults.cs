namespace Pelloria.Engine;

/// <summary>
/// Keeps the exceptions in game code until the step ends, and throws them there, so that a test fails. Only a strict
/// stage does so; any other one goes on.
/// </summary>
internal sealed class StageFaults(bool isStrict)
{
    private const int MaxKept = 100;

    private readonly List<Exception> all = [];

    internal void Add(Exception exception, string where)
    {
        if (isStrict && all.Count < MaxKept)
            all.Add(new InvalidOperationException($"{where}: {exception.Message}", exception));
    }

    internal void ThrowAll()
    {
        if (all.Count == 0)
            return;
        var thrown = all.ToArray();
        all.Clear();
        throw thrown.Length == 1 ? thrown[0] : new AggregateException(thrown);
    }
}
