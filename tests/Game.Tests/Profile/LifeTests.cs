using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

public sealed class LifeTests : StageTest
{
    private readonly List<string> countdown = [];
    private readonly List<(int, bool)> counts = [];

    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    private LifeController Start(int? lives = null, double stampAgo = 0)
    {
        if (lives is { } count)
            Settings.SetInt("livesCount", count);
        if (lives is not null)
            Settings.SetText(
                "lastLifeRefilledTime",
                Clock.Utc.AddSeconds(-stampAgo).ToLocalTime().ToBinary().ToString()
            );
        LifeController.OnLifeTimerUpdated += countdown.Add;
        LifeController.OnLifeCountUpdated += (n, full) => counts.Add((n, full));
        var controller = new SceneObject("lives").Add<LifeController>();
        Stage.Step();
        return controller;
    }

    private void Away(double seconds)
    {
        Stage.SetFocus(false);
        Time.Advance(seconds);
        Stage.SetFocus(true);
    }

    [Fact]
    public void The_first_lost_life_starts_the_countdown()
    {
        var lives = Start();
        Stage.Run(2);
        Assert.Empty(countdown);
        Assert.True(lives.TakeLife());
        Stage.Run(1.01f);
        Assert.Equal(["29:59"], countdown);
        Assert.Equal(4, Settings.GetInt("livesCount"));
        Stage.PassRealTime(1797.99);
        Stage.Run(1.01f);
        Assert.Equal("00:00", countdown[^1]);
        Assert.Equal((5, true), counts[^1]);
        var told = countdown.Count;
        Stage.Run(3);
        Assert.Equal(told, countdown.Count);
    }

    /// <summary>
    /// The clock of a device is set right, or put on for the summer; the machine sleeps while the game runs.
    /// </summary>
    [Fact]
    public void Lives_follow_the_clock_and_not_the_frames()
    {
        var lives = Start(2, 600);
        Time.LocalOffset = TimeSpan.FromHours(1);
        Stage.Run(2);
        Assert.Equal((2, 1198), (lives.LivesCount, lives.SecondsToNextLife));
        Stage.PassRealTime(1200);
        Stage.Run(0.1f);
        Assert.Equal(3, lives.LivesCount);
        Time.SetDevice(Time.UtcNow.AddDays(-1));
        Stage.Run(1);
        Assert.InRange(lives.SecondsToNextLife, 1799, 1800);
        Stage.PassRealTime(1800);
        Stage.Run(0.1f);
        Assert.Equal(4, lives.LivesCount);
    }

    [Theory]
    [InlineData(2, 65 * 60, 4, 1500)]
    [InlineData(2, 1799, 2, 1)]
    [InlineData(2, 3 * 1800, 5, 1800)]
    [InlineData(0, -500, 0, 1800)]
    [InlineData(3, 1e9, 5, 1800)]
    public void Lives_come_back_while_the_game_is_closed(int lives, double ago, int expected, int refill)
    {
        var controller = Start(lives, ago);
        Assert.Equal((expected, refill), (controller.LivesCount, controller.SecondsToNextLife));
    }

    [Fact]
    public void Coming_back_twice_does_not_give_the_same_lives_again()
    {
        var lives = Start(0, 1800 + 100);
        Assert.Equal(1, lives.LivesCount);
        Stage.Run(2.1f);
        Away(10);
        Away(10);
        Assert.Equal(1, lives.LivesCount);
        Assert.InRange(lives.SecondsToNextLife, 1677, 1679);
        Away(1800);
        Assert.Equal(2, lives.LivesCount);
    }

    /// <summary>Ireland and Morocco count their summer time otherwise than all others.</summary>
    [Theory]
    [InlineData("Europe/Dublin")]
    [InlineData("Europe/Berlin")]
    public void A_lost_life_stays_lost_in_the_hour_that_clocks_show_twice(string zone)
    {
        var before = Environment.GetEnvironmentVariable("TZ");
        try
        {
            SetZone(zone);
            Time.SetDevice(new DateTime(2027, 10, 31, 0, 10, 0, DateTimeKind.Utc));
            var lives = Start();
            Stage.Run(2.1f);
            for (; Time.UtcNow.Hour < 3; Time.Advance(600))
            {
                lives.AddLives(5);
                lives.TakeLife();
                Away(0);
                Assert.Equal((4, 1800), (lives.LivesCount, lives.SecondsToNextLife));
            }
        }
        finally
        {
            SetZone(before);
        }

        static void SetZone(string? name)
        {
            Environment.SetEnvironmentVariable("TZ", name);
            TimeZoneInfo.ClearCachedData();
        }
    }

    [Theory]
    [InlineData("nonsense")]
    [InlineData("0")]
    [InlineData("9223372036854775807")]
    public void A_stamp_that_cannot_be_read_is_long_past(string stamp)
    {
        Settings.SetInt("livesCount", 1);
        Settings.SetText("lastLifeRefilledTime", stamp);
        Assert.Equal(5, Start().LivesCount);
    }

    [Fact]
    public void No_life_left_and_gifts()
    {
        var lives = Start(0);
        Assert.False(lives.TakeLife());
        lives.AddLives(1);
        Assert.Equal(1, lives.LivesCount);
        lives.AddLives(5);
        Assert.Equal((5, (5, true)), (lives.LivesCount, counts[^1]));
        Stage.Run(2);
        Assert.Empty(countdown);
    }

    [Fact]
    public void Whoever_plays_next_sees_their_own()
    {
        var lives = Start(5);
        Settings.SetInt("livesCount", 1);
        lives.ReadStored();
        Assert.Equal((1, false), counts[^1]);
    }

    [Fact]
    public void Countdown_begins_anew_after_endless_lives()
    {
        var lives = Start(3, 1500);
        lives.RefillForInfiniteLives();
        Stage.Run(2);
        lives.TakeLife();
        Assert.Equal(1800, lives.SecondsToNextLife);
    }

    [Fact]
    public void Endless_lives_take_none_and_end_when_the_clock_is_set_back()
    {
        var lives = Start();
        Stage.Run(2.1f);
        Settings.SetText(InfiniteLives.StateKey, InfiniteLives.Started);
        UnixTime.Store(InfiniteLives.LastSeenKey, UnixTime.Now - 10);
        UnixTime.Store(InfiniteLives.EndKey, UnixTime.Now + 100);
        Assert.Equal(100, lives.GetInfiniteLivesTimeLeft());
        Assert.True(lives.TakeLife());
        Assert.Equal(5, lives.LivesCount);
        Stage.SetFocus(false);
        Time.SetDevice(Time.UtcNow.AddHours(-1));
        Stage.SetFocus(true);
        Assert.Equal(-1, lives.GetInfiniteLivesTimeLeft());
        Assert.Equal(InfiniteLives.Ended, Settings.GetText(InfiniteLives.StateKey));
    }
}
