namespace Pelloria.Engine;

/// <summary>
/// Exceptions in game code since the last step ended. A strict stage throws them then, so that a test fails; any other
/// one goes on.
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
