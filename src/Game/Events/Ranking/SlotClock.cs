using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the clocks that count down to the end of a ranked tournament. They go by the device's clock, like the times
/// in the tournament's rows.
/// </summary>
public abstract class SlotClock<T> : DeadlineClock<T>, ISlotClock
    where T : Component, new()
{
    public static event Action<string>? OnTicked;

    event Action<string>? ISlotClock.Ticked
    {
        add => OnTicked += value;
        remove => OnTicked -= value;
    }

    protected override DateTime Now => Clock.Utc;

    public void StartTimer() => StartCountdown();

    public void StopTimer() => StopCountdown();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(OnTicked, Countdown.Write(left));
        OnTimeLeft(left);
    }

    /// <summary>Tells the tournament, once a second.</summary>
    protected abstract void OnTimeLeft(TimeSpan left);
}
