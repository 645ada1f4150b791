namespace Pelloria.Engine;

/// <summary>A clock for tests: moves with the steps and can be set.</summary>
public sealed class SteppedClock(DateTime utc) : DeviceClock
{
    /// <summary>The device's date, which <see cref="SetDeviceTime"/> changes.</summary>
    private DateTime utc = utc;

    /// <summary>The date that the device would have if nobody had changed it.</summary>
    private DateTime trusted = utc;

    public TimeSpan LocalOffset { get; set; }

    public override DateTime UtcNow => utc + Ahead;

    public override DateTime Now => DateTime.SpecifyKind(UtcNow + LocalOffset, DateTimeKind.Local);

    public override DateTime TrustedUtcNow => trusted + Ahead;

    /// <summary>What a player does who changes the date of the device.</summary>
    public void SetDeviceTime(DateTime value) => utc = value;

    public void Advance(double seconds)
    {
        utc = utc.AddSeconds(seconds);
        trusted = trusted.AddSeconds(seconds);
    }
}
