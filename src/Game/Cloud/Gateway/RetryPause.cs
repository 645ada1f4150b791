namespace Pelloria.Game;

/// <summary>
/// The pause before <see cref="CatchUp"/> asks again for what the network has not brought. It gets twice as long with
/// each request: 5 seconds, 10, 20, and so on. Seconds in which any request of the game waits for its answer don't
/// count.
/// </summary>
internal sealed class RetryPause
{
    /// <summary>Seconds.</summary>
    private const float FirstLength = 5;

    /// <summary>Seconds that this pause lasts. 0 after <see cref="EndNow"/>.</summary>
    private float length;

    /// <summary>Seconds of this pause that have counted so far.</summary>
    private float elapsedTime;

    /// <summary>
    /// Seconds since the last request of the game was answered; 0 while one is on its way, and in the frame that sends
    /// it.
    /// </summary>
    private float timeSinceAnswer;

    internal bool IsOver
    {
        get
        {
            // An answer may set off further requests, and those come first: they get 5 seconds, or the whole pause if
            // it is shorter.
            var timeForOthers = Math.Min(length, FirstLength);
            return elapsedTime >= length && timeSinceAnswer >= timeForOthers;
        }
    }

    internal void CountTime(float seconds, bool hasOpenRequests)
    {
        if (hasOpenRequests)
        {
            timeSinceAnswer = 0;
            return;
        }

        timeSinceAnswer += seconds;
        elapsedTime += seconds;
    }

    // ---- A new pause begins ----

    /// <summary>A request is sent now: begins a pause that is twice as long as the one before it.</summary>
    internal void BeginTwiceAsLong() => Begin(Math.Clamp(length * 2, FirstLength, EventSearchSchedule.MaxPause));

    /// <summary>The first request was sent: begins a pause of 5 seconds.</summary>
    internal void BeginFirst() => Begin(FirstLength);

    private void Begin(float seconds) => (length, elapsedTime, timeSinceAnswer) = (seconds, 0, 0);

    // ---- The present pause changes ----

    /// <summary>The next request is sent at once, also while others wait for their answer.</summary>
    internal void EndNow() => length = 0;

    /// <summary>However long the pause has become, it lasts 5 seconds at most.</summary>
    internal void ShortenToFirst() => length = Math.Min(length, FirstLength);

    /// <summary>
    /// Nothing is missing: the next time that something is, it is asked for as soon as 5 seconds have passed since the
    /// last answer, and then again after 10 seconds, 20, and so on. An answer that is still on its way may fail to
    /// come, so until then the pause stays as long as it is.
    /// </summary>
    internal void StartOverUnlessAsking()
    {
        var isAnswerOnItsWay = timeSinceAnswer <= 0;
        if (!isAnswerOnItsWay)
            length = FirstLength;
    }
}
