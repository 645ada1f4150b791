namespace Pelloria.Game;

/// <summary>
/// Says how long the player still has to wait for something, such as the harder levels of a tournament. The end of the
/// wait is stored by <see cref="EventEnd"/>.
/// </summary>
internal static class WaitEnd
{
    /// <summary>
    /// How much time is left. If that is more than the whole wait, a clock is wrong, and the wait starts over: this
    /// stores a new end.
    /// </summary>
    /// <param name="trustedKey">The setting with the end by the trusted clock.</param>
    internal static TimeSpan ReadAndCorrectTimeLeft(string trustedKey, TimeSpan wholeWait)
    {
        var left = EventEnd.ReadTimeLeft(trustedKey);
        if (left <= wholeWait)
            return left;
        EventEnd.Store(trustedKey, wholeWait);
        return wholeWait;
    }
}
