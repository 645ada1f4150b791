namespace Pelloria.Game;

/// <summary>
/// Says when the levels of a won tournament return in a harder form. The player waits for some hours first, and the
/// wait only begins if there is time for the levels after it.
/// </summary>
internal static class TournamentRepeatTimes
{
    internal const int DefaultWaitSeconds = 9000,
        DefaultSecondsAfterWait = 7200;

    // ---- As the levels are won ----

    /// <summary>What has to be left of the event for the wait alone.</summary>
    internal static TimeSpan Wait { get; private set; } = TimeSpan.FromSeconds(DefaultWaitSeconds);

    /// <summary>
    /// How long the player really waits: a minute less. So the levels surely return while there is time for them.
    /// </summary>
    internal static TimeSpan WaitUntilReturn => Wait - TimeSpan.FromMinutes(1);

    /// <summary>What has to be left after that for playing the levels, or the wait does not begin.</summary>
    internal static TimeSpan NeededAfterWait { get; private set; } = TimeSpan.FromSeconds(DefaultSecondsAfterWait);

    // ---- After the wait ----

    /// <summary>The levels return only while more than this is left of the event.</summary>
    internal static readonly TimeSpan MinTimeToPlay = TimeSpan.FromMinutes(15);

    /// <summary>Takes the times that were chosen for this build.</summary>
    internal static void Read(BuildSettings values)
    {
        Wait = TimeSpan.FromSeconds(values.GetInt("LT_RepeatModeStartSeconds", DefaultWaitSeconds));
        NeededAfterWait = TimeSpan.FromSeconds(values.GetInt("LT_EndSecondsbeforEndTime", DefaultSecondsAfterWait));
    }
}
