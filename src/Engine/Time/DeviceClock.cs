namespace Pelloria.Engine;

/// <summary>Where date and time come from.</summary>
public class DeviceClock
{
    private readonly DateTime startDate = DateTime.UtcNow;
    private readonly TimeSpan sinceBootAtStart = BootClock.SinceBoot;

    /// <summary>How far all of the game's clocks are ahead of the machine's, for testing what takes days.</summary>
    public TimeSpan Ahead { get; set; }

    public virtual DateTime UtcNow => DateTime.UtcNow + Ahead;

    public virtual DateTime Now => DateTime.Now + Ahead;

    /// <summary>
    /// The start time carried on by the machine's own counter: setting the date later does not move it. A date that was
    /// set back before the start is noticed by <see cref="TrustedClock"/> only.
    /// </summary>
    public virtual DateTime TrustedUtcNow => startDate + (BootClock.SinceBoot - sinceBootAtStart) + Ahead;
}
