using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time left of the event for wins in a row. Above 0 means that it runs.</summary>
public sealed class TrophyClock : DeadlineClock<TrophyClock>
{
    /// <summary>The time as hours, minutes and seconds, once a second.</summary>
    public static event Action<string>? Ticked;

    public void StopTimer() => Clear();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Write(left));
        if (left <= TimeSpan.Zero) TrophyTournamentManager.Instance.End();
    }
}

/// <summary>Shows that time.</summary>
public sealed class TrophyTimer : EventTimer
{
    protected override double SecondsLeft => TrophyClock.Instance.RemainingTime;

    protected override void Listen(bool listens)
    {
        if (listens) TrophyClock.Ticked += Show;
        else TrophyClock.Ticked -= Show;
    }
}
