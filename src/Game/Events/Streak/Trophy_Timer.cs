using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time left of the event for wins in a row. Above 0 means that it runs.</summary>
public sealed class Trophy_Timer : DeadlineTimer<Trophy_Timer>
{
    public double TrophyTime
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    /// <summary>The time as hours, minutes and seconds, once a second.</summary>
    public static event Action<string>? onTrophyTournamentTimerUpdateText;

    public void StartTrophyTimer() => StartCountdown();

    public void StopTimer() => Clear();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(onTrophyTournamentTimerUpdateText, Countdown.Write(left));
        if (left <= TimeSpan.Zero) TrophyTournamentManager.Instance.End();
    }
}

/// <summary>Shows that time.</summary>
public sealed class Trophy_TimerText : TimeText
{
    protected override double SecondsLeft => Trophy_Timer.Instance.TrophyTime;

    protected override void Listen(bool listens)
    {
        if (listens) Trophy_Timer.onTrophyTournamentTimerUpdateText += Show;
        else Trophy_Timer.onTrophyTournamentTimerUpdateText -= Show;
    }
}
