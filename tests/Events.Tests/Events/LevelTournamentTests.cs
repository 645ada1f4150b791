/*
 * Checks a tournament's stored state and its clocks without tapping through windows. Begin starts
 * a tournament with a known id and end, Finish wins it and opens the treasure, and Reopen moves
 * the test clock, restarts the game and resumes what was stored. The tests that begin a tournament
 * call Start first. They read the outcome from the manager, from the clocks for the end and for
 * the wait, and from the settings, which carry the state over a restart.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// A tournament over five or ten levels of its own: how it begins, which levels it has, when it returns with harder
/// ones, and what becomes of it while the game is closed.
/// </summary>
public sealed class LevelTournamentTests : ProfileTest
{
    private const int Id = 7;

    /// <summary>Sets of levels, as "tier_set". A tier is for players who have come so far on the road.</summary>
    private const string FirstSet = "1_1",
        SecondSet = "1_2";

    private static TimedEvents Tournaments => TimedEvents.Instance;

    private static LevelTournamentManager Levels => LevelTournamentManager.Instance;

    private static int FinishedTournament => Settings.GetInt(LevelTournamentSearch.FinishedKey);

    private string InHours(double hours) => DateText.WriteForTables(Time.UtcNow.AddHours(hours));

    /// <param name="kind">"Level_5" or "Level_10", by the number of levels.</param>
    /// <param name="hours">Until it ends.</param>
    private void Begin(string kind = "Level_5", double hours = 60)
    {
        UserProfile.SetLastUnlockedLevel(60);
        Settings.SetText("LevelTournamentId", $"{Id}");
        // The start lies an hour back, so the tournament runs at once. A reward is a name and an
        // amount, and the 1.5 of InfiniteLife is later read as 90.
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
        // The number comes from the running tournament, so this serves five levels and ten. The
        // win has to be noted first, as it is what makes the treasure owed.
        LastTournamentLevel.NoteWin(Levels.CurrentTournament.TotalLevels);
        Levels.OpenTreasure();
        LevelTournamentRepeat.BeginOrResumeWait();
    }

    /// <summary>Closes the game for a while, and opens it again.</summary>
    private void Reopen(double hours)
    {
        // Time moves before the restart, so the game finds the new time when it starts. Zero just
        // restarts, and a negative number sets the clock back.
        Time.Advance(hours * 3600);
        Restart();
        UserProfile.SetLastUnlockedLevel(60);
        Levels.ResumeTournament();
        Stage.Run(1);
    }

    [Fact]
    public void Each_set_is_played_once_in_its_order_and_then_mixed_with_an_easy_start()
    {
        Start();
        UserProfile.SetLastUnlockedLevel(60);
        // Until it is won, a set comes again.
        Assert.Equal(FirstSet, Levels.Levels.Choose(TimedEventKind.Level_5));
        Assert.Equal(FirstSet, Levels.Levels.Choose(TimedEventKind.Level_5));

        // Only the second set is new. From then on the levels of a set come in another order.
        List<string> sets = [];
        // The first round notes 1_1 as won and gets 1_2, still unplayed and in plain order. From
        // the second round on both are won, so they take turns and the setting for the mixed order
        // is there.
        for (var i = 0; i < 4; i++)
        {
            TournamentLevelChoice.NoteWon(TimedEventKind.Level_5);
            sets.Add(Levels.Levels.Choose(TimedEventKind.Level_5));
            var isMixed = i > 0;
            Assert.Equal(isMixed, Settings.Has("levelTournament_randomlevels"));
        }

        Assert.Equal([SecondSet, FirstSet, SecondSet, FirstSet], sets);
        Assert.Equal([1, 2, 3, 4, 5], PlayedLevels().Order());

        // An easy level comes first, and the hard one is known wherever it comes.
        var set = Levels.Levels.Table.Find(FirstSet, TimedEventKind.Level_5)!;
        Assert.Equal(LevelDifficulty.EasyMedium, set.GradeOf(PlayedLevels()[0]));
        Levels.Levels.Play(FirstSet, TimedEventKind.Level_5);
        Levels.Levels.Play(FirstSet, TimedEventKind.Level_5);
        // HardPlaces holds places in the order, not level numbers. LevelAt turns the place into
        // its level, which is 5 wherever the mixing has put it.
        Assert.Equal(5, Levels.Levels.Order.LevelAt(Assert.Single(Levels.Levels.Order.HardPlaces)));
        // The order is stored.
        var order = PlayedLevels();
        // Without the reset the check could pass on the order that is still in memory.
        Levels.Levels.Order.Reset();
        Levels.Levels.Order.Read();
        Assert.Equal(order, PlayedLevels());

        static int[] PlayedLevels() => [.. Enumerable.Range(1, 5).Select(Levels.Levels.Order.LevelAt)];
    }

    [Fact]
    public void Every_level_of_every_set_is_there_also_in_its_harder_form()
    {
        // Level 3 of five in set 2 of tier 1 needs Level-3_5-p2-s1.xml and the same name with
        // -upper. A set whose first easy level is not level 1 is listed too, even if its files
        // exist.
        var missing =
            from tier in GameData.Load<TournamentLevelTable>("TournamentLevels")!.Tiers
            from set in tier.Sets
            from level in Enumerable.Range(1, set.TotalLevels)
            from form in (string[])["", "-upper"]
            let name = $"levels/event/Level-{level}_{set.TotalLevels}-p{set.Number}-s{tier.Number}{form}.xml"
            where
                !File.Exists(ContentFolder.At(name))
                || (form.Length == 0 && set.LevelsOf(LevelDifficulty.EasyMedium).FirstOrDefault() != 1)
            select name;
        Assert.Empty(missing);
    }

    /// <summary>
    /// The tournament lasts 60 hours. After 10 there are 50 left; after 59.9 the remaining tenth
    /// rounds to 0 although it still runs; after 61 it is over.
    /// </summary>
    [Theory]
    [InlineData(10, true, 50)]
    [InlineData(59.9, true, 0)]
    [InlineData(61, false, 0)]
    public void A_tournament_goes_on_with_the_time_left(double hoursClosed, bool runs, int hoursLeft)
    {
        Start();
        Begin("Level_10");
        LastTournamentLevel.NoteWin(4);
        Reopen(hoursClosed);
        Assert.Equal(runs, Tournaments.IsLevelTournamentRunning());
        // Without a running tournament the manager reports five levels, so the ten must come from
        // what was stored.
        Assert.Equal(runs ? 10 : 5, Levels.CurrentTournament.TotalLevels);
        Assert.Equal(hoursLeft, (int)Math.Round(LevelTournamentClock.Instance.RemainingTime / 3600));
        Assert.Equal(runs, Settings.GetText("LevelTournamentStatus").Length > 0);
        if (runs)
        {
            Assert.Equal(25, Levels.CurrentTournament.Rewards[0].Amount);
            Assert.Equal(90, Levels.CurrentTournament.Rewards[1].Amount);
        }
    }

    [Fact]
    public void The_treasure_of_a_tournament_won_to_its_last_level_is_owed_also_after_its_time()
    {
        Start();
        Begin();
        LastTournamentLevel.NoteWin(5);
        Reopen(70);
        Assert.True(Levels.IsRewardOwed);
        Finish();
        Assert.False(Levels.IsRewardOwed);
        Assert.False(Tournaments.IsLevelTournamentRunning());
        Assert.Equal(Id, FinishedTournament);
    }

    /// <summary>
    /// In the first case level 2 was won before the game closed, so 3 is next. In the second, level
    /// 3 was begun and not won, which sends the player back to 1.
    /// </summary>
    [Theory]
    [InlineData(2, 2, 3)]
    [InlineData(3, 2, 1)]
    public void A_level_of_the_five_that_was_left_with_the_game_counts_as_lost(int started, int won, int next)
    {
        Start();
        Begin();
        Levels.EnterTournament();
        WonLevels.StoreRecords("Level_5", reached: started, won);
        LastTournamentLevel.NoteWin(won);
        LastTournamentLevel.NoteStart(started);
        Reopen(1);
        Levels.EnterTournament();
        Assert.Equal(next, EventLevels.LastUnlocked);
    }

    [Fact]
    public void A_won_tournament_returns_harder_after_a_wait_that_goes_on_while_the_game_is_closed()
    {
        Start();
        Begin();
        Finish();
        // The wait is a little under 9000 seconds, which are two and a half hours. An hour with
        // the game closed takes 3600 off, so about 5340 remain.
        Assert.InRange(RepeatTournamentClock.Instance.RemainingTime, 8930, 8940);
        Reopen(1);
        Assert.InRange(RepeatTournamentClock.Instance.RemainingTime, 5300, 5400);
        Assert.False(Levels.AreLevelsOpen);
        RepeatTournamentClock.Instance.StartTimer(TimeSpan.FromSeconds(1));
        Stage.Run(3);
        Assert.True(Levels.AreLevelsOpen);
        Assert.True(TournamentRepeatCounter.AreLevelsHarder);
        // The harder levels are of the set just won; a new choice would have given 1_2.
        Assert.Equal(FirstSet, Levels.CurrentTournament.LevelSetId);
        Reopen(5);
        Assert.True(Levels.AreLevelsOpen);
        Assert.True(TournamentRepeatCounter.AreLevelsHarder);
        Assert.Equal(1, TournamentRepeatCounter.Count);
    }

    /// <summary>
    /// The wait is long over in both cases. With an hour left the harder levels open; with 0.2
    /// hours, or twelve minutes, the tournament is closed.
    /// </summary>
    [Theory]
    [InlineData(59, true)]
    [InlineData(59.8, false)]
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
        Start();
        Begin(hours: 90);
        for (var time = 1; time <= 4; time++)
        {
            Assert.Equal(time > 1, TournamentRepeatCounter.AreLevelsHarder);
            Finish();
            // From 20 coins at the start the four treasures lead to 45, 70, 95 and 120.
            Assert.Equal(20 + 25 * time, Wallet.Balance);
            Assert.Equal(time < 4, Tournaments.IsLevelTournamentRunning());
            // After the fourth win there is no wait to end, and this call must open nothing.
            LevelTournamentRepeat.EndWaitByClip();
            Stage.Run(3);
        }

        Assert.False(Levels.AreLevelsOpen);
        Assert.Equal(Id, FinishedTournament);
        Assert.Equal(4, Settings.GetInt("level_5_event_completed_Count"));
    }

    /// <summary>The player waits for two and a half hours, and needs two for the levels.</summary>
    [Theory]
    [InlineData(4.5 * 3600 + 2, true)]
    [InlineData(4.5 * 3600, false)]
    public void A_tournament_returns_only_if_there_is_time_for_the_wait_and_the_levels(double secondsLeft, bool returns)
    {
        Start();
        Begin("Level_10");
        // Two and a half hours and two make 16200 seconds. Just that much is too little, and two
        // seconds more are enough.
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
        // The clock is back inside the tournament's time, but the stored id keeps the won
        // tournament finished.
        Assert.Equal(Id, FinishedTournament);
        Assert.InRange(RepeatTournamentClock.Instance.RemainingTime, 0, 9000);
        // Nine days must not be added to the time left. As at most 96 hours can remain, 97 more
        // end the tournament in either case.
        Assert.InRange(LevelTournamentClock.Instance.RemainingTime, 0, 96 * 3600);
        Reopen(97);
        Assert.False(Tournaments.IsLevelTournamentRunning());
        Assert.Equal("", Settings.GetText("LevelTournamentStatus"));
    }

    /// <summary>
    /// The tournament runs, its treasure is owed, or the player waits for the harder levels, when the date is changed.
    /// </summary>
    [Theory]
    [InlineData("runs", 9)]
    [InlineData("runs", -9)]
    [InlineData("owed", 9)]
    [InlineData("owed", -9)]
    [InlineData("waits", 9)]
    [InlineData("waits", -9)]
    public void Another_date_on_the_device_pays_nothing_twice_and_takes_nothing_away(string phase, int days)
    {
        Start();
        Begin();
        if (phase == "owed")
            LastTournamentLevel.NoteWin(5);
        if (phase == "waits")
            Finish();
        var coins = Wallet.Balance;
        // Changes the date without letting time pass. The running game must go on counting from
        // its 60 hours.
        Time.SetDevice(Time.UtcNow.AddDays(days));
        Stage.Run(2);
        Assert.InRange(LevelTournamentClock.Instance.RemainingTime / 3600, 59.9, 60);
        Assert.Equal(phase == "waits", RepeatTournamentClock.Instance.RemainingTime > 0);

        // The game can only believe the date that it finds at its start.
        Reopen(0);
        Time.SetDevice(Time.UtcNow.AddDays(-days));
        Reopen(0);
        Assert.Equal(phase == "owed", Levels.IsRewardOwed);
        Assert.Equal(coins, Wallet.Balance);
        Assert.True(phase == "waits" || FinishedTournament != Id);
    }
}
