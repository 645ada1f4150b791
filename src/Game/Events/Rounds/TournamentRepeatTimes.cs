namespace Pelloria.Game;

/// <summary>
/// Says when the levels of a won tournament return in a harder form: after a wait, if the event still runs long enough
/// to play them. All times are in seconds.
/// </summary>
internal static class TournamentRepeatTimes
{
    /// <summary>The levels return only while more than this is left of the event.</summary>
    internal const int LeastTimeToPlay = 900;

    private const int DefaultWait = 9000,
        DefaultReserve = 7200;

    /// <summary>From the win until the levels return, as this build was given it.</summary>
    internal static int Wait { get; private set; } = DefaultWait;

    /// <summary>The wait that is stored when the levels have been won: they return a minute earlier.</summary>
    internal static TimeSpan WaitUntilReturn => TimeSpan.FromSeconds(Wait - 60);

    /// <summary>
    /// What has to be left of the event after the wait, or the levels are not promised to the player. By default the
    /// wait begins only if the event runs for another 2.5 + 2 hours.
    /// </summary>
    internal static int Reserve { get; private set; } = DefaultReserve;

    /// <summary>Takes the times that were chosen for this build.</summary>
    internal static void Read(KeyManager values)
    {
        Wait = values.GetInt("LT_RepeatModeStartSeconds", DefaultWait);
        Reserve = values.GetInt("LT_EndSecondsbeforEndTime", DefaultReserve);
    }
}
