namespace Pelloria.Game;

/// <summary>
/// The pause before <see cref="CatchUp"/> asks again for what the network has not brought. It gets twice as long with
/// each request: 5 seconds, 10, 20, and so on. Seconds in which anybody waits for an answer don't count.
/// </summary>
internal sealed class RetryPause
{
    private const float FirstLength = 5;

    /// <summary>0 if the next request need not wait, not even for others that are on their way.</summary>
    private float length;

    /// <summary>Seconds without an open request, in total since this pause began.</summary>
    private float idleTime;

    /// <summary>Seconds without an open request, since the last one was answered.</summary>
    private float timeSinceAnswer;

    internal bool IsOver
    {
        get
        {
            var isLongEnough = idleTime >= length;
            var isQuiet = timeSinceAnswer >= Math.Min(length, FirstLength);
            return isLongEnough && isQuiet;
        }
    }

    /// <summary>A request of anybody has not been answered yet.</summary>
    internal bool IsAnswerOnItsWay => timeSinceAnswer <= 0;

    internal void Count(float seconds, bool hasOpenRequests)
    {
        if (hasOpenRequests)
        {
            timeSinceAnswer = 0;
            return;
        }

        timeSinceAnswer += seconds;
        idleTime += seconds;
    }

    /// <summary>A request is sent now, and the next one has to wait twice as long as this one had to.</summary>
    internal void BeginNext() => Begin(Math.Clamp(length * 2, FirstLength, EventSearch.LongestPause));

    /// <summary>Others are asking now: the next request waits 5 seconds.</summary>
    internal void BeginFirst() => Begin(FirstLength);

    /// <summary>The next request need not wait.</summary>
    internal void End() => length = 0;

    /// <summary>The next request waits 5 seconds at most.</summary>
    internal void Shorten() => length = Math.Min(length, FirstLength);

    /// <summary>All has arrived: if something is missing later, its first request waits 5 seconds.</summary>
    internal void Reset() => length = FirstLength;

    private void Begin(float seconds) => (length, idleTime, timeSinceAnswer) = (seconds, 0, 0);
}
