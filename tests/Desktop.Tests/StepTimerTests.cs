using System.Diagnostics;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>
/// The timer that says how many steps of the game are due. Time that is too long to catch up on is missed.
/// </summary>
public sealed class StepTimerTests
{
    /// <summary>
    /// On some systems the stopwatch, by which steps are counted, stands still while the machine sleeps. The time since
    /// the machine was started goes on.
    /// </summary>
    [Fact]
    public void The_sleep_of_the_machine_is_missed_once()
    {
        var sinceBoot = TimeSpan.FromDays(1);
        var timer = new StepTimer(speed: 1, () => sinceBoot);
        timer.WaitForSteps();
        sinceBoot += TimeSpan.FromHours(8);
        timer.WaitForSteps();
        Assert.InRange(timer.MissedSeconds, 8 * 3600 - 5, 8 * 3600 + 5);
        timer.WaitForSteps();
        Assert.InRange(timer.MissedSeconds, 0, 5);
    }

    [Fact]
    public void The_game_runs_no_faster_than_the_clock()
    {
        var begun = Stopwatch.GetTimestamp();
        var timer = new StepTimer(speed: 1);
        var steps = Enumerable.Range(0, 20).Sum(_ => timer.WaitForSteps());
        Assert.InRange(steps, 20, Stopwatch.GetElapsedTime(begun).TotalSeconds * 60 + 2);
    }
}
