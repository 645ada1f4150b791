using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the clocks of events: a deadline, looked at once a second.</summary>
public abstract class DeadlineClock<T> : Singleton<T> where T : Component, new()
{
    private DateTime end = DateTime.MinValue;
    private Routine? countdown;

    /// <summary>By the trusted clock, unless the event itself follows the device's.</summary>
    protected virtual DateTime Now => Clock.TrustedUtc;

    /// <summary>Seconds until the deadline; 0 once it is over.</summary>
    public double RemainingTime => Math.Max((end - Now).TotalSeconds, 0);

    /// <summary>Sets the deadline, and from now on tells once a second what is left.</summary>
    public void StartTimer(TimeSpan left)
    {
        MoveEnd(left);
        StartCountdown();
    }

    /// <summary>Sets the deadline alone: a countdown that runs goes on with it, and none begins.</summary>
    // An end that could not be read gives a value out of range.
    public void MoveEnd(TimeSpan left) => end = Now.AddSeconds(Math.Clamp(left.TotalSeconds, 0, uint.MaxValue));

    protected void StartCountdown()
    {
        StopCountdown();
        countdown = Countdown.Run(this, () => end - Now, OnTick);
    }

    protected void StopCountdown() => StopRoutine(countdown);

    /// <summary>Nothing is left, and nobody is told.</summary>
    protected void Clear()
    {
        StopCountdown();
        end = DateTime.MinValue;
    }

    /// <summary>What is left in whole seconds; the last time it is nothing.</summary>
    protected abstract void OnTick(TimeSpan left);
}
