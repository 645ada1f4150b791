using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>
/// Lives are lost with levels and come back, one each half hour, whether or not the game runs and whatever the clock
/// does.
/// </summary>
public sealed class LifeTests : StageTest
{
    private const int MostLives = LifeController.MaxLivesCount;

    /// <summary>Seconds until a lost life comes back.</summary>
    private const int RefillTime = LifeStock.RefillSeconds;

    /// <summary>What the game has shown of the time to the next life, such as "29:59".</summary>
    private readonly List<string> countdown = [];
    private readonly List<(int Lives, bool IsFull)> counts = [];

    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    /// <param name="lives">Null for a new player.</param>
    /// <param name="lostAgo">Seconds since the time to the next life began.</param>
    private LifeController Start(int? lives = null, double lostAgo = 0)
    {
        if (lives is { } count)
        {
            Settings.SetInt("livesCount", count);
            var stamp = Clock.UtcNow.AddSeconds(-lostAgo).ToLocalTime();
            Settings.SetText("lastLifeRefilledTime", stamp.ToBinary().ToString());
        }

        LifeController.OnLifeTimerUpdated += countdown.Add;
        LifeController.OnLifeCountUpdated += (now, isFull) => counts.Add((now, isFull));
        var controller = new SceneObject("lives").Add<LifeController>();
        Stage.Step();
        return controller;
    }

    private void LeaveAndComeBack(double seconds)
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
        Assert.Equal([$"{TimeSpan.FromSeconds(RefillTime - 1):mm\\:ss}"], countdown);
        Assert.Equal(MostLives - 1, Settings.GetInt("livesCount"));

        Stage.AdvanceRealTime(RefillTime - 2.01);
        Stage.Run(1.01f);
        Assert.Equal("00:00", countdown[^1]);
        Assert.Equal((MostLives, true), counts[^1]);

        // With all lives there is nothing to count down.
        var length = countdown.Count;
        Stage.Run(3);
        Assert.Equal(length, countdown.Count);
    }

    /// <summary>
    /// The clock of a device is set right, or put on for the summer; the machine sleeps while the game runs.
    /// </summary>
    [Fact]
    public void Lives_follow_the_clock_and_not_the_frames()
    {
        var lives = Start(lives: 2, lostAgo: 600);
        Time.LocalOffset = TimeSpan.FromHours(1);
        Stage.Run(2);
        Assert.Equal((2, RefillTime - 602), (lives.LivesCount, lives.SecondsToNextLife));
        Stage.AdvanceRealTime(RefillTime - 600);
        Stage.Run(0.1f);
        Assert.Equal(3, lives.LivesCount);

        Time.SetDeviceTime(Time.UtcNow.AddDays(-1));
        Stage.Run(1);
        Assert.InRange(lives.SecondsToNextLife, RefillTime - 1, RefillTime);
        Stage.AdvanceRealTime(RefillTime);
        Stage.Run(0.1f);
        Assert.Equal(4, lives.LivesCount);
    }

    /// <param name="lives">When the game was closed.</param>
    /// <param name="lostAgo">Seconds; less than zero where the clock has been set back.</param>
    /// <param name="expected">Lives now.</param>
    /// <param name="toNext">Seconds to the next one.</param>
    [Theory]
    [InlineData(2, 2 * RefillTime + 300, 4, RefillTime - 300)]
    [InlineData(2, RefillTime - 1, 2, 1)]
    [InlineData(MostLives - 3, 3 * RefillTime, MostLives, RefillTime)]
    [InlineData(0, -500, 0, RefillTime)]
    [InlineData(3, 1e9, MostLives, RefillTime)]
    public void Lives_come_back_while_the_game_is_closed(int lives, double lostAgo, int expected, int toNext)
    {
        var controller = Start(lives, lostAgo);
        Assert.Equal((expected, toNext), (controller.LivesCount, controller.SecondsToNextLife));
    }

    [Fact]
    public void Coming_back_twice_does_not_give_the_same_lives_again()
    {
        var lives = Start(lives: 0, lostAgo: RefillTime + 100);
        Assert.Equal(1, lives.LivesCount);
        Stage.Run(2.1f);
        LeaveAndComeBack(10);
        LeaveAndComeBack(10);
        Assert.Equal(1, lives.LivesCount);
        const int passed = 100 + 2 + 10 + 10;
        Assert.InRange(lives.SecondsToNextLife, RefillTime - passed - 1, RefillTime - passed + 1);
        LeaveAndComeBack(RefillTime);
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
            // Ten minutes past midnight in the night in which clocks go back.
            Time.SetDeviceTime(new DateTime(2027, 10, 31, 0, 10, 0, DateTimeKind.Utc));
            var lives = Start();
            Stage.Run(2.1f);
            while (Time.UtcNow.Hour < 3)
            {
                lives.AddLives(MostLives);
                lives.TakeLife();
                LeaveAndComeBack(0);
                Assert.Equal((MostLives - 1, RefillTime), (lives.LivesCount, lives.SecondsToNextLife));
                Time.Advance(600);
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
        Assert.Equal(MostLives, Start().LivesCount);
    }

    [Fact]
    public void Without_a_life_none_is_taken_and_given_ones_fill_up()
    {
        var lives = Start(lives: 0);
        Assert.False(lives.TakeLife());
        lives.AddLives(1);
        Assert.Equal(1, lives.LivesCount);
        lives.AddLives(MostLives);
        Assert.Equal(MostLives, lives.LivesCount);
        Assert.Equal((MostLives, true), counts[^1]);
        Stage.Run(2);
        Assert.Empty(countdown);
    }

    [Fact]
    public void Whoever_plays_next_sees_their_own()
    {
        var lives = Start(MostLives);
        // Another player has logged in, with one life.
        Settings.SetInt("livesCount", 1);
        lives.RefillLives();
        Assert.Equal((1, false), counts[^1]);
    }

    [Fact]
    public void Countdown_begins_anew_after_endless_lives()
    {
        var lives = Start(lives: 3, lostAgo: RefillTime - 300);
        lives.RefillForInfiniteLives();
        Stage.Run(2);
        lives.TakeLife();
        Assert.Equal(RefillTime, lives.SecondsToNextLife);
    }

    [Fact]
    public void Endless_lives_take_none_and_end_when_the_clock_is_set_back()
    {
        var lives = Start();
        Stage.Run(2.1f);
        Settings.SetText(InfiniteLives.StateKey, InfiniteLives.Started);
        UnixTime.Store(InfiniteLives.LastSeenKey, UnixTime.Now - 10);
        UnixTime.Store(InfiniteLives.EndKey, UnixTime.Now + 100);

        Assert.Equal(100, InfiniteLives.CheckTimeLeft());
        Assert.True(lives.TakeLife());
        Assert.Equal(MostLives, lives.LivesCount);

        Stage.SetFocus(false);
        Time.SetDeviceTime(Time.UtcNow.AddHours(-1));
        Stage.SetFocus(true);
        const int none = -1;
        Assert.Equal(none, InfiniteLives.CheckTimeLeft());
        Assert.Equal(InfiniteLives.Ended, Settings.GetText(InfiniteLives.StateKey));
    }
}
