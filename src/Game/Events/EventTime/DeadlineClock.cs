using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the clocks that count down to a deadline, such as the end of an event or a sale, and tell once a second how
/// much time is left.
/// </summary>
public abstract class DeadlineClock<T> : Singleton<T>
    where T : Component, new()
{
    private DateTime end = DateTime.MinValue;
    private Routine? countdown;

    /// <summary>By the trusted clock, unless the event itself follows the device's.</summary>
    protected virtual DateTime Now => Clock.TrustedUtcNow;

    /// <summary>Seconds until the deadline; 0 once it is over.</summary>
    public double RemainingTime => Math.Max((end - Now).TotalSeconds, 0);

    /// <summary>Sets the deadline, and from now on tells once a second what is left.</summary>
    public void StartTimer(TimeSpan left)
    {
        MoveEnd(left);
        StartCountdown();
    }

    /// <summary>
    /// Changes only the deadline. A countdown that is running continues to the new one; if there is none, none begins.
    /// </summary>
    public void MoveEnd(TimeSpan left)
    {
        // If a stored end could not be read, less than nothing is left.
        var seconds = Math.Clamp(left.TotalSeconds, 0, uint.MaxValue);
        end = Now.AddSeconds(seconds);
    }

    /// <summary>Tells from now on, once a second, what is left until the deadline that was set before.</summary>
    public void StartCountdown()
    {
        StopCountdown();
        countdown = Countdown.Run(this, () => end - Now, OnTick);
    }

    /// <summary>The deadline stays.</summary>
    public void StopCountdown() => StopRoutine(countdown);

    /// <summary>Stops the countdown, and leaves no time. <see cref="OnTick"/> is not called for that.</summary>
    public void Clear()
    {
        StopCountdown();
        end = DateTime.MinValue;
    }

    /// <param name="left">In whole seconds; 0 the last time.</param>
    protected abstract void OnTick(TimeSpan left);
}
