using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the clocks that count down to the end of a ranked tournament. They go by the device's clock, like the times
/// in the tournament's rows.
/// </summary>
public abstract class SlotClock<T> : DeadlineClock<T>, ISlotClock
    where T : Component, new()
{
    /// <summary>Once a second: the time that is left, in writing.</summary>
    public event Action<string>? Ticked;

    protected override DateTime Now => Clock.UtcNow;

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Format(left));
        OnTimeLeft(left);
    }

    /// <summary>Tells the tournament, once a second.</summary>
    protected abstract void OnTimeLeft(TimeSpan left);
}
