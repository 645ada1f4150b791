using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// A tournament over five or ten levels of its own: when it returns with harder levels, and what becomes of it while
/// the game is closed.
/// </summary>
public sealed class LevelTournamentTests : ProfileTest
{
    private const int Id = 7;

    private const int Hour = 3600;

    /// <summary>Hours that the tournament lasts in most tests, and those that none outlasts.</summary>
    private const double Duration = 60,
        LongestDuration = SeasonPlans.MaxHours;

    /// <summary>
    /// Seconds from the treasure to the harder levels, and those that the player needs to play them: the tournament
    /// returns only if it runs that long.
    /// </summary>
    private const double Wait = TournamentRepeatTimes.DefaultWaitSeconds,
        TimeToPlay = TournamentRepeatTimes.DefaultSecondsAfterWait;

    /// <summary>Stores when the tournament ends; empty if none runs.</summary>
    private const string EndKey = "LevelTournamentStatus";

    /// <summary>How far the player is in the tournament when the date is changed.</summary>
    public enum Progress
    {
        Begun,

        /// <summary>The last level is won, and the treasure has not been opened.</summary>
        TreasureOwed,
        WaitingForHarderLevels,
    }

    private static LevelTournamentManager Levels => LevelTournamentManager.Instance;

    private static TimedEvents Tournaments => TimedEvents.Instance;

    private static int FinishedTournament => Settings.GetInt(LevelTournamentSearch.FinishedKey);

    [Theory]
    [InlineData(10, 50)]
    [InlineData(Duration - 0.1, 0)]
    public void A_tournament_goes_on_with_the_time_left(double hoursClosed, int hoursLeft)
    {
        const int coins = 25,
            minutesOfLives = 90;
        Start();
        Begin("Level_10");
        LastTournamentLevel.RecordWin(4);
        Reopen(hoursClosed);
        Assert.True(Tournaments.IsLevelTournamentRunning());
        Assert.Equal(10, Levels.CurrentTournament.TotalLevels);
        Assert.Equal(hoursLeft, (int)Math.Round(LevelTournamentClock.Instance.RemainingTime / Hour));
        Assert.NotEqual("", Settings.GetText(EndKey));
        Assert.Equal([coins, minutesOfLives], Levels.CurrentTournament.Rewards.Select(one => one.Amount));
    }

    [Fact]
    public void A_tournament_that_ended_while_the_game_was_closed_is_forgotten()
    {
        const int withoutTournament = 5;
        Start();
        Begin("Level_10");
        LastTournamentLevel.RecordWin(4);
        Reopen(Duration + 1);
        Assert.False(Tournaments.IsLevelTournamentRunning());
        Assert.Equal(withoutTournament, Levels.CurrentTournament.TotalLevels);
        Assert.Equal(0, (int)Math.Round(LevelTournamentClock.Instance.RemainingTime / Hour));
        Assert.Equal("", Settings.GetText(EndKey));
    }

    [Fact]
    public void The_treasure_of_a_tournament_won_to_its_last_level_is_owed_also_after_its_time()
    {
        Start();
        Begin();
        LastTournamentLevel.RecordWin(5);
        Reopen(Duration + 10);
        Assert.True(Levels.IsRewardOwed);
        Finish();
        Assert.False(Levels.IsRewardOwed);
        Assert.False(Tournaments.IsLevelTournamentRunning());
        Assert.Equal(Id, FinishedTournament);
    }

    /// <param name="started">The level that the player began last.</param>
    /// <param name="won">The last one that was won.</param>
    /// <param name="next">The one that comes after the next start. A loss leads back to the first.</param>
    [Theory]
    [InlineData(2, 2, 3)]
    [InlineData(3, 2, 1)]
    public void A_level_of_the_five_that_was_left_with_the_game_counts_as_lost(int started, int won, int next)
    {
        Start();
        Begin();
        Levels.EnterTournament();
        WonLevels.StoreRecords("Level_5", reached: started, won);
        LastTournamentLevel.RecordWin(won);
        LastTournamentLevel.RecordStart(started);
        Reopen(1);
        Levels.EnterTournament();
        Assert.Equal(next, EventLevels.LastUnlocked);
    }

    [Fact]
    public void A_won_tournament_returns_harder_after_a_wait_that_goes_on_while_the_game_is_closed()
    {
        const string firstSet = "1_1";
        Start();
        Begin();
        Finish();
        var wait = TournamentRepeatTimes.WaitUntilReturn.TotalSeconds;
        Assert.InRange(RepeatTournamentClock.Instance.RemainingTime, wait - 10, wait);
        Reopen(1);
        Assert.InRange(RepeatTournamentClock.Instance.RemainingTime, wait - Hour - 40, wait - Hour);
        Assert.False(Levels.AreLevelsOpen);

        // The last second of the wait.
        RepeatTournamentClock.Instance.StartTimer(TimeSpan.FromSeconds(1));
        Stage.Run(3);
        Assert.True(Levels.AreLevelsOpen);
        Assert.True(TournamentRepeatCounter.AreLevelsHarder);
        Assert.Equal(firstSet, Levels.CurrentTournament.LevelSetId);
        Reopen(5);
        Assert.True(Levels.AreLevelsOpen);
        Assert.True(TournamentRepeatCounter.AreLevelsHarder);
        Assert.Equal(1, TournamentRepeatCounter.Count);
    }

    /// <summary>They come only while more than a quarter of an hour is left.</summary>
    [Theory]
    [InlineData(Duration - 1, true)]
    [InlineData(Duration - 0.2, false)]
    public void A_player_who_comes_late_still_finds_the_harder_levels(double hours, bool isThere)
    {
        Start();
        Begin();
        Finish();
        Reopen(hours);
        Assert.Equal(isThere, Tournaments.IsLevelTournamentRunning());
        Assert.Equal(isThere, Levels.AreLevelsOpen);
    }

    [Fact]
    public void A_tournament_is_won_four_times_at_most_and_each_treasure_is_paid()
    {
        const int treasure = 25;
        Start();
        Begin(hours: 90);
        var coins = Wallet.Balance;
        for (var time = 1; time <= 4; time++)
        {
            Assert.Equal(time > 1, TournamentRepeatCounter.AreLevelsHarder);
            Finish();
            Assert.Equal(coins + treasure * time, Wallet.Balance);
            Assert.Equal(time < 4, Tournaments.IsLevelTournamentRunning());
            LevelTournamentRepeat.EndWaitByClip();
            Stage.Run(3);
        }

        Assert.False(Levels.AreLevelsOpen);
        Assert.Equal(Id, FinishedTournament);
        Assert.Equal(4, Settings.GetInt("level_5_event_completed_Count"));
    }

    [Fact]
    public void A_clip_that_has_ended_the_wait_is_not_reported_for_the_next_tournament()
    {
        Start();
        Begin();
        Finish();
        LevelTournamentRepeat.EndWaitByClip();
        Assert.True(StoredTournamentRepeat.IsEndedByClip);
        // The time is over before the harder levels have come.
        Levels.End();
        Assert.False(StoredTournamentRepeat.IsEndedByClip);
    }

    [Theory]
    [InlineData(Wait + TimeToPlay + 2, true)]
    [InlineData(Wait + TimeToPlay, false)]
    public void A_tournament_returns_only_if_there_is_time_for_the_wait_and_the_levels(double secondsLeft, bool returns)
    {
        Start();
        Begin("Level_10");
        LevelTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(secondsLeft));
        Finish();
        Assert.Equal(returns, Tournaments.IsLevelTournamentRunning());
        Assert.Equal(returns ? -1 : Id, Settings.GetInt(LevelTournamentSearch.FinishedKey, -1));
    }

    [Theory]
    [InlineData(24 * 9)]
    [InlineData(-24 * 9)]
    public void A_clock_that_is_moved_and_moved_back_neither_brings_a_won_tournament_back_nor_keeps_the_next_away(
        int hours
    )
    {
        Start();
        Begin();
        Finish();
        Reopen(hours);
        Reopen(-hours);
        Assert.Equal(Id, FinishedTournament);
        Assert.InRange(RepeatTournamentClock.Instance.RemainingTime, 0, Wait);
        Assert.InRange(LevelTournamentClock.Instance.RemainingTime, 0, LongestDuration * Hour);
        Reopen(LongestDuration + 1);
        Assert.False(Tournaments.IsLevelTournamentRunning());
        Assert.Equal("", Settings.GetText(EndKey));
    }

    [Theory]
    [InlineData(Progress.Begun, 9)]
    [InlineData(Progress.Begun, -9)]
    [InlineData(Progress.TreasureOwed, 9)]
    [InlineData(Progress.TreasureOwed, -9)]
    [InlineData(Progress.WaitingForHarderLevels, 9)]
    [InlineData(Progress.WaitingForHarderLevels, -9)]
    public void Another_date_on_the_device_pays_nothing_twice_and_takes_nothing_away(Progress progress, int days)
    {
        var (isOwed, waits) = (progress == Progress.TreasureOwed, progress == Progress.WaitingForHarderLevels);
        Start();
        Begin();
        if (isOwed)
            LastTournamentLevel.RecordWin(5);
        if (waits)
            Finish();
        var coins = Wallet.Balance;
        Time.SetDeviceTime(Time.UtcNow.AddDays(days));
        Stage.Run(2);
        Assert.InRange(LevelTournamentClock.Instance.RemainingTime / Hour, Duration - 0.1, Duration);
        Assert.Equal(waits, RepeatTournamentClock.Instance.RemainingTime > 0);

        // The game can only believe the date that it finds at its start.
        Reopen(0);
        Time.SetDeviceTime(Time.UtcNow.AddDays(-days));
        Reopen(0);
        Assert.Equal(isOwed, Levels.IsRewardOwed);
        Assert.Equal(coins, Wallet.Balance);
        // Whoever has had the treasure is done with the tournament. All others can still win it.
        Assert.Equal(waits, FinishedTournament == Id);
    }

    private string InHours(double hours) => DateText.WriteForTables(Time.UtcNow.AddHours(hours));

    /// <param name="kind">"Level_5" or "Level_10", by the number of levels.</param>
    /// <param name="hours">Until it ends.</param>
    private void Begin(string kind = "Level_5", double hours = Duration)
    {
        UserProfile.SetLastUnlockedLevel(60);
        Settings.SetText("LevelTournamentId", $"{Id}");
        Levels.StartLevelTournament(
            new LevelTournamentRow
            {
                Id = Id,
                EventType = kind,
                StartDate = InHours(-1),
                EndDate = InHours(hours),
                Rewards = "Coin_25,InfiniteLife_1.5",
            }
        );
    }

    /// <summary>Wins the last level and opens the treasure. The wait for the harder levels begins.</summary>
    private static void Finish()
    {
        LastTournamentLevel.RecordWin(Levels.CurrentTournament.TotalLevels);
        LevelTournamentWin.OpenTreasure();
        LevelTournamentRepeat.StartOrResumeWait();
    }

    /// <summary>Closes the game for a while, and opens it again.</summary>
    private void Reopen(double hours)
    {
        Time.Advance(hours * Hour);
        Restart();
        UserProfile.SetLastUnlockedLevel(60);
        Levels.ResumeTournament();
        Stage.Run(1);
    }
}
