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
            // An answer may set off further requests, and those come first.
            var isQuiet = timeSinceAnswer >= Math.Min(length, FirstLength);
            return idleTime >= length && isQuiet;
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

    // ---- A pause begins ----

    /// <summary>A request is sent now, and the next one has to wait twice as long as this one had to.</summary>
    internal void BeginLonger() => Begin(Math.Clamp(length * 2, FirstLength, EventsDue.LongestPause));

    /// <summary>Others are asking now: the next request waits 5 seconds.</summary>
    internal void BeginShort() => Begin(FirstLength);

    private void Begin(float seconds) => (length, idleTime, timeSinceAnswer) = (seconds, 0, 0);

    // ---- The pause that runs changes its length ----

    internal void WaitNoLonger() => length = 0;

    internal void WaitFiveSecondsAtMost() => length = Math.Min(length, FirstLength);

    /// <summary>All has arrived: if something is missing later, its first request waits 5 seconds again.</summary>
    internal void WaitFiveSeconds() => length = FirstLength;
}
