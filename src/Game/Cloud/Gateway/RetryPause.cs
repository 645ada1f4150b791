namespace Pelloria.Game;

/// <summary>
/// The pause before <see cref="CatchUp"/> asks again for what the network has not brought. It gets twice as long with
/// each request: 5 seconds, 10, 20, and so on. Seconds in which anybody waits for an answer don't count.
/// </summary>
internal sealed class RetryPause
{
    private const float First = 5;

    /// <summary>0 if the next request need not wait, not even for others that are on their way.</summary>
    private float length;

    /// <summary>Seconds without an open request, in total since this pause began.</summary>
    private float idle;

    /// <summary>Seconds without an open request, since the last one was answered.</summary>
    private float quiet;

    internal bool IsOver => idle >= length && quiet >= Math.Min(length, First);

    /// <summary>A request of anybody has not been answered yet.</summary>
    internal bool IsAnswerOnItsWay => quiet <= 0;

    internal void Count(float seconds, bool hasOpenRequests)
    {
        if (hasOpenRequests)
        {
            quiet = 0;
            return;
        }

        quiet += seconds;
        idle += seconds;
    }

    /// <summary>A request is sent now, and the next one has to wait twice as long as this one had to.</summary>
    internal void BeginNext() => Begin(Math.Clamp(length * 2, First, CloudGateway.LongestPause));

    /// <summary>Others are asking now, so the next request waits as if it were the second one.</summary>
    internal void BeginFirst() => Begin(First);

    /// <summary>The next request need not wait.</summary>
    internal void End() => length = 0;

    /// <summary>The next request waits no longer than the second one does.</summary>
    internal void Shorten() => length = Math.Min(length, First);

    /// <summary>
    /// All has arrived: if something is missing later, its first request waits as the second one does.
    /// </summary>
    internal void Reset() => length = First;

    private void Begin(float seconds) => (length, idle, quiet) = (seconds, 0, 0);
}
