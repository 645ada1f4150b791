using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts down until the levels of a won tournament return in a harder form, and lets them return.</summary>
public sealed class RepeatTournamentClock : DeadlineClock<RepeatTournamentClock>
{
    /// <summary>From the end of the wait until the levels are there.</summary>
    private const float StartDelay = 1;

    /// <summary>Tells the time left, such as "25:13:07", once a second.</summary>
    public static event Action<string>? Ticked;

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Format(left));
        var isLastTick = left <= TimeSpan.Zero;
        if (isLastTick)
            StartRoutine(OpenHarderLevels());
    }

    private static IEnumerator<Wait> OpenHarderLevels()
    {
        yield return Wait.Seconds(StartDelay);
        LevelTournamentRepeat.OpenHarderLevels();
    }
}

/// <summary>A text that shows how long the player still waits for the harder levels.</summary>
public sealed class RepeatTournamentTimer : EventTimer
{
    protected override double SecondsLeft => RepeatTournamentClock.Instance.RemainingTime;

    protected override void Listen() => RepeatTournamentClock.Ticked += Show;

    protected override void StopListening() => RepeatTournamentClock.Ticked -= Show;
}
