namespace Pelloria.Game;

/// <summary>The time left of the tournament over levels of its own.</summary>
public sealed class LevelTournamentClock : DeadlineClock<LevelTournamentClock>
{
    /// <summary>The time as hours, minutes and seconds, once a second.</summary>
    public static event Action<string>? Ticked;

    public void StopTimer() => Clear();

    protected override void OnTick(TimeSpan left)
    {
        Engine.Listeners.Call(Ticked, Countdown.Write(left));
        if (left <= TimeSpan.Zero) LevelTournamentManager.Instance.OnTimeOver();
    }
}

/// <summary>Shows that time.</summary>
public sealed class LevelTournamentTimer : EventTimer
{
    protected override double SecondsLeft => LevelTournamentClock.Instance.RemainingTime;

    protected override void Listen(bool listens)
    {
        if (listens) LevelTournamentClock.Ticked += Show;
        else LevelTournamentClock.Ticked -= Show;
    }
}
