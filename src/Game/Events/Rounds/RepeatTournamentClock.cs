using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The wait until a won tournament can be played again.</summary>
public sealed class RepeatTournamentClock : DeadlineClock<RepeatTournamentClock>
{
    private const float StartDelay = 1;

    /// <summary>The time as hours, minutes and seconds, once a second.</summary>
    public static event Action<string>? Ticked;

    public void StopTimer() => Clear();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Write(left));
        if (left <= TimeSpan.Zero) StartRoutine(StartRepeat());
    }

    private static IEnumerator<Wait> StartRepeat()
    {
        yield return Wait.Seconds(StartDelay);
        LevelTournamentManager.Instance.StartRepeat();
    }
}

/// <summary>Shows that time.</summary>
public sealed class RepeatTournamentTimer : EventTimer
{
    protected override double SecondsLeft => RepeatTournamentClock.Instance.RemainingTime;

    protected override void Listen(bool listens)
    {
        if (listens) RepeatTournamentClock.Ticked += Show;
        else RepeatTournamentClock.Ticked -= Show;
    }
}
