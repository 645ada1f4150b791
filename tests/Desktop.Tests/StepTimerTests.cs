using System.Diagnostics;
using Xunit;

namespace Pelloria.Desktop.Tests;

public sealed class StepTimerTests
{
    /// <summary>The stopwatch, by which steps are counted, stands still meanwhile on some systems.</summary>
    [Fact]
    public void The_sleep_of_the_machine_is_missed_once()
    {
        var boot = TimeSpan.FromDays(1);
        var timer = new StepTimer(1, () => boot);
        timer.WaitForSteps();
        boot += TimeSpan.FromHours(8);
        timer.WaitForSteps();
        Assert.InRange(timer.Missed, 8 * 3600 - 5, 8 * 3600 + 5);
        timer.WaitForSteps();
        Assert.InRange(timer.Missed, 0, 5);
    }

    [Fact]
    public void The_game_runs_no_faster_than_the_clock()
    {
        var begun = Stopwatch.GetTimestamp();
        var timer = new StepTimer(1);
        var steps = Enumerable.Range(0, 20).Sum(_ => timer.WaitForSteps());
        Assert.InRange(steps, 20, Stopwatch.GetElapsedTime(begun).TotalSeconds * 60 + 2);
    }
}
