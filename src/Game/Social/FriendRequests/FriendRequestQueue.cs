namespace Pelloria.Game;

/// <summary>
/// Friends to whom the same request is to be sent. The network takes fifty at a time, so it is sent several times.
/// </summary>
internal sealed class FriendRequestQueue
{
    private const int MaxBatchSize = 50;

    private readonly List<string> waitingIds = [];

    internal bool IsSending { get; private set; }

    /// <summary>How many friends have got the request.</summary>
    internal int ReachedCount { get; private set; }

    internal void Begin(IEnumerable<string> friendIds)
    {
        waitingIds.Clear();
        waitingIds.AddRange(friendIds);
        ReachedCount = 0;
        IsSending = waitingIds.Count > 0;
    }

    /// <summary>Takes the next fifty friends out of the queue. Nobody is left once it gives an empty list.</summary>
    internal string[] TakeNext()
    {
        string[] next = [.. waitingIds.Take(MaxBatchSize)];
        waitingIds.RemoveRange(0, next.Length);
        IsSending = next.Length > 0;
        return next;
    }

    /// <param name="count">How many friends have got the request that was sent last.</param>
    internal void AddReached(int count)
    {
        ReachedCount += count;
        // Without a connection the others would wait in vain, too.
        if (count == 0)
            waitingIds.Clear();
    }
}
