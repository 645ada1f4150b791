using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>The clock that players can't move by setting their device to another time.</summary>
public sealed class TrustedClockTests
{
    private static readonly DateTime Noon = new(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <param name="back">Hours by which the device has been set back between two starts; -5 if five hours have
    /// passed.</param>
    /// <param name="hours">From noon to the time in which the game believes then.</param>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(-5, 5)]
    [InlineData(20, 0)]
    // A device that is set back by more than two days is believed: its date was wrong before.
    [InlineData(47, 0)]
    [InlineData(50, -50)]
    public void The_clock_never_goes_back_unless_the_device_was_set_right(int back, int hours)
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-clock-").FullName;
        using (var first = new Stage(StageOptions.Test with { DataFolder = folder, Clock = new SteppedClock(Noon) }))
        {
            ((SteppedClock)first.DeviceClock).SetDeviceTime(Noon.AddYears(1));
            Assert.Equal(Noon, Clock.TrustedUtcNow);
        }

        using (
            new Stage(StageOptions.Test with { DataFolder = folder, Clock = new SteppedClock(Noon.AddHours(-back)) })
        )
            Assert.Equal(Noon.AddHours(hours), Clock.TrustedUtcNow);
        Directory.Delete(folder, true);
    }
}
