using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The wait until a won tournament can be played again.</summary>
public sealed class LevelTournamentTimer_Repeat : DeadlineTimer<LevelTournamentTimer_Repeat>
{
    private const float StartDelay = 1;

    /// <summary>A clip shortens it to a second.</summary>
    public double RemainingTime_Repeat
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    /// <summary>The time as hours, minutes and seconds, once a second.</summary>
    public static event Action<string>? OnLevelTournamentRepeatModeTimerUpdateEvent;

    public void StartTimer_Repeat() => StartCountdown();

    public void StopTimer() => Clear();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(OnLevelTournamentRepeatModeTimerUpdateEvent, Countdown.Write(left));
        if (left <= TimeSpan.Zero) StartRoutine(StartRepeatLevelTournament());
    }

    private static IEnumerator<Wait> StartRepeatLevelTournament()
    {
        yield return Wait.Seconds(StartDelay);
        LevelTournamentManager.Instance.StartLevelTournament_Repeat();
    }
}

/// <summary>Shows that time.</summary>
public sealed class LevelTournament_TxtTimer_Repeat : TimeText
{
    protected override double SecondsLeft => LevelTournamentTimer_Repeat.Instance.RemainingTime_Repeat;

    protected override void Listen(bool listens)
    {
        if (listens) LevelTournamentTimer_Repeat.OnLevelTournamentRepeatModeTimerUpdateEvent += Show;
        else LevelTournamentTimer_Repeat.OnLevelTournamentRepeatModeTimerUpdateEvent -= Show;
    }
}
