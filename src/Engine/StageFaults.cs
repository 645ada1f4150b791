namespace Pelloria.Engine;

/// <summary>Exceptions in game code since the last step ended. They are thrown then, so that a test fails.</summary>
internal sealed class StageFaults
{
    private const int MostKept = 100;

    private readonly List<Exception> all = [];

    internal void Add(Exception exception, string where)
    {
        if (all.Count < MostKept)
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
