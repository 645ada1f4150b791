namespace Pelloria.Game;

/// <summary>The time left of the tournament over levels of its own.</summary>
public sealed class LevelTournamentTimer : DeadlineTimer<LevelTournamentTimer>
{
    public double RemainingTime
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    /// <summary>The time as hours, minutes and seconds, once a second.</summary>
    public static event Action<string>? OnLevelTournamentTimerUpdateEvent;

    public void StartTimer() => StartCountdown();

    public void StopTimer() => Clear();

    protected override void OnTick(TimeSpan left)
    {
        Engine.Listeners.Call(OnLevelTournamentTimerUpdateEvent, Countdown.Write(left));
        if (left <= TimeSpan.Zero) LevelTournamentManager.Instance.OnTimeOver();
    }
}

/// <summary>Shows that time.</summary>
public sealed class LevelTournament_TxtTimer : TimeText
{
    protected override double SecondsLeft => LevelTournamentTimer.Instance.RemainingTime;

    protected override void Listen(bool listens)
    {
        if (listens) LevelTournamentTimer.OnLevelTournamentTimerUpdateEvent += Show;
        else LevelTournamentTimer.OnLevelTournamentTimerUpdateEvent -= Show;
    }
}
