using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The game looks into the cloud for events. Each kind has a table, whose rows say when an event runs and for whom.
/// </summary>
public sealed class EventCheckTests : CloudTest
{
    /// <summary>
    /// Tables of events: levels of their own, wins in a row, boxes with gifts, tournaments of the leagues.
    /// </summary>
    private const string Levels = "PL_LevelTournament",
        Trophies = "PL_TrophyTournament",
        Gifts = "PL_GiftTournamentDetails",
        Leagues = "PL_Tournaments";

    /// <summary>Hours until an event ends. No event begins in its last two.</summary>
    private const double LongEnough = 9;

    /// <summary>Makes events that began an hour ago the only ones of their table.</summary>
    private void Publish(string table, double hoursLeft, params Row[] rows)
    {
        Empty(table);
        foreach (var row in rows)
        {
            row.TryAdd("StartDate", WorldTime.Write(Time.UtcNow.AddHours(-1)));
            row.TryAdd("EndDate", WorldTime.Write(Time.UtcNow.AddHours(hoursLeft)));
            Put(table, row);
        }
    }

    private static Row OwnLevels(long id) => new() { ["Id"] = id, ["EventType"] = "Level_5" };

    private static Row OwnLevels(string rewards) => new(OwnLevels(7)) { ["Rewards"] = rewards };

    /// <summary>Three boxes. The first one takes one or two levels, and so on.</summary>
    private static Row GiftBoxes(int id) =>
        new()
        {
            ["Id"] = id,
            ["Rewards"] = "Rainbow_1;Rocket_1;Coin_5",
            ["Level_CapLimit_1"] = "1_2",
            ["Level_CapLimit_2"] = "7_10",
            ["Level_CapLimit_3"] = "15_18",
        };

    /// <param name="level">The player's.</param>
    private void LookForEvents(int level = 60)
    {
        UserProfile.SetLastUnlockedLevel(level);
        EventSearch.LookForAll();
        Stage.Run(0.5f);
    }

    public static TheoryData<string, double, int, string, bool> Events => new()
    {
        // Two hours are needed.
        { Trophies, 2.01, 40, "", true },
        { Trophies, 1.99, 40, "", false },
        { Levels, 1.99, 31, "", false },
        { Gifts, 2.01, 16, "", true },
        { Gifts, 1.99, 16, "", false },
        // Players of these levels take part. For wins in a row the row sets an end, too.
        { Trophies, 9, 15, "", false },
        { Trophies, 9, 16, "", true },
        { Trophies, 9, 41, "", false },
        { Levels, 5, 30, "", false },
        // Versions that ignore the event. "own" stands for the one that is tested.
        { Levels, 5, 31, "0.2,0.1", true },
        { Trophies, 9, 40, "own0", false },
    };

    [Theory]
    [MemberData(nameof(Events))]
    public void A_running_event_begins_if_it_is_for_this_player(
        string table,
        double hoursLeft,
        int level,
        string excludedVersions,
        bool begins
    )
    {
        Start();
        var forLaterVersions = new Row
        {
            ["Id"] = 8,
            ["GoogleExcludeVersions"] = BuildInfo.Version,
            ["EventType"] = "Level_10",
        };
        // Each table takes from it what it needs.
        var tested = new Row(GiftBoxes(7))
        {
            ["UptoLevels"] = 40,
            ["EventType"] = "Level_5",
            ["GoogleExcludeVersions"] = excludedVersions.Replace("own", BuildInfo.Version),
        };
        Publish(table, hoursLeft, forLaterVersions, tested);
        LookForEvents(level);
        var running = TimedEvents.Instance.RunningEvents;
        Assert.Equal(
            begins,
            table switch
            {
                Gifts => StoredGiftEvent.HasBoxes && Settings.GetText("GiftEventId") == "7",
                Levels => running.Contains(TimedEventKind.Level_5),
                _ => running.Contains(TimedEventKind.TrophyTournament),
            }
        );
    }

    [Fact]
    public void Whoever_has_no_place_in_a_tournament_keeps_no_note_of_one()
    {
        Start();
        LookForEvents(level: 4);
        Assert.False(Settings.Has("CandyTournamentId"));
    }

    [Fact]
    public void Two_running_rows_are_none_and_a_finished_tournament_does_not_begin_again()
    {
        Start();
        Publish(Levels, LongEnough, new Row { ["Id"] = 7, ["EventType"] = "Random" }, OwnLevels(8));
        LookForEvents();
        Assert.Equal("", Settings.GetText("LevelTournamentId"));

        // The player has finished one of them: the other one begins.
        Settings.SetInt(LevelTournamentSearch.FinishedKey, 8);
        LookForEvents();
        Assert.Equal("7", Settings.GetText("LevelTournamentId"));
    }

    [Fact]
    public void A_tournament_that_has_ended_is_cleared_once_the_stored_events_have_resumed()
    {
        // The game looks for events before those that are stored have resumed.
        new SceneObject("UserProfile").Add<UserProfile>();
        Stage.Step();
        Settings.SetInt("LevelTournament_RepeatModeStatus", 1);
        EventSearch.LookForAll();
        EventSearch.LookForAll();
        Assert.False(Profile.HaveEventsResumed);

        // The stored one still has five seconds.
        UserProfile.SetLastUnlockedLevel(60);
        Settings.SetText("LevelTournamentStatus", WorldTime.Write(Time.UtcNow.AddSeconds(5)));
        Stage.Run(3);
        Assert.True(Settings.Has("LevelTournament_RepeatModeStatus"));

        Stage.Run(3);
        Online.Switches.FailNext = 99;
        LookForEvents();
        Assert.False(Settings.Has("LevelTournament_RepeatModeStatus"));
        Assert.Equal("", Settings.GetText("LevelTournamentId"));
    }

    [Fact]
    public void What_the_player_has_finished_is_reported_until_it_arrives()
    {
        Start();
        Publish(Levels, LongEnough, OwnLevels(7));
        Publish(Gifts, LongEnough, new Row { ["Id"] = 5 });
        LearnId();
        var me = new Row { ["Unique_Id"] = UserProfile.PlayerId };
        Put("PL_UserProfile", new Row(me) { ["Level_5_Tournament_Total_Retries"] = 10 });
        Settings.SetInt("TournamentRetries", 4);
        Settings.SetInt("LevelTournamentCompleted", 1);
        Settings.SetText("LevelTournamentId", "7");
        Settings.SetInt("CompletedGifts", 3);
        Settings.SetText("GiftEventId", "5");
        Online.Switches.Read("fail 2 count");
        LookForEvents();
        Assert.Equal(1, Settings.GetInt("LevelTournamentCompleted"));
        Assert.Equal(3, Settings.GetInt("CompletedGifts"));
        Assert.False(TimedEvents.Instance.IsLevelTournamentRunning());
        LookForEvents();
        Assert.Equal(0, Settings.GetInt("LevelTournamentCompleted"));
        Assert.Equal(0, Settings.GetInt("CompletedGifts"));
        Assert.Equal(1, Load(Levels, new Row { ["Id"] = 7 })!.Number("Total_Completed"));
        Assert.Equal(1, Load(Gifts, new Row { ["Id"] = 5 })!.Number("Gifts_3_Completed"));
        var player = Load("PL_UserProfile", me)!;
        Assert.Equal(
            (4, 14),
            (player.Number("Level_5_Tournament_Retries"), player.Number("Level_5_Tournament_Total_Retries"))
        );
        Assert.Equal(0, Settings.GetInt("TournamentRetries"));
        Assert.True(TimedEvents.Instance.IsLevelTournamentRunning());
        // Won while the clock stood before 2024. No row has ever had that number.
        Settings.SetInt("LevelTournamentCompleted", 1);
        Settings.SetText("LevelTournamentId", "-35000");
        LookForEvents();
        Assert.Equal(0, Settings.GetInt("LevelTournamentCompleted"));
    }

    /// <param name="hoursLeft">
    /// Until the last tournament is over, as it is stored. None lasts longer than 96: the clock stood wrong then.
    /// </param>
    [Theory]
    [InlineData(95, false)]
    [InlineData(97, true)]
    [InlineData(-1, true)]
    public void A_new_tournament_comes_when_the_last_one_is_over_even_if_the_clock_stood_wrong(
        int hoursLeft,
        bool begins
    )
    {
        Start();
        Publish(Levels, LongEnough, OwnLevels(7));
        Settings.SetText("LevelTournamentStatus", WorldTime.Write(Time.UtcNow.AddHours(hoursLeft)));
        LookForEvents();
        Assert.Equal(begins, TimedEvents.Instance.IsLevelTournamentRunning());
    }

    /// <param name="hoursLeft">Until the last event is over, as it is stored. None lasts longer than 96.</param>
    [Theory]
    [InlineData(95, false)]
    [InlineData(97, true)]
    [InlineData(-1, true)]
    public void New_gifts_come_when_the_last_ones_are_over_even_if_the_clock_stood_wrong(int hoursLeft, bool begins)
    {
        Start();
        Publish(Gifts, LongEnough, GiftBoxes(5));
        Settings.SetText("GiftEventCompleteTime", WorldTime.Write(Time.UtcNow.AddHours(hoursLeft)));
        LookForEvents();
        Assert.Equal(begins ? "5" : "", Settings.GetText("GiftEventId"));
    }

    /// <summary>
    /// A row's number may have been typed as 0, or as a date. Whoever has won such levels before is free again.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20270301060000)]
    public void An_event_without_a_number_does_not_begin(long number)
    {
        Start();
        Settings.SetInt("LeaguePrefsResetManually", 1);
        Settings.SetInt("LevelTournamentCompleted", 1);
        Settings.SetText("LevelTournamentId", "0");
        Publish(Levels, LongEnough, OwnLevels(number));
        Publish(Leagues, LongEnough, new Row(League("Blast")) { ["Id"] = $"{number}" });
        LookForEvents();
        Assert.False(TimedEvents.Instance.IsLevelTournamentRunning() || LeagueManager.Instance.Entry.IsOpen);

        Publish(Levels, LongEnough, OwnLevels(7));
        Publish(Leagues, LongEnough, League("Blast"));
        LookForEvents();
        Assert.True(TimedEvents.Instance.IsLevelTournamentRunning() && LeagueManager.Instance.Entry.IsOpen);
    }

    /// <summary>Whoever had begun it would get nothing, also after the row was mended.</summary>
    [Theory]
    [InlineData("Coins_25")]
    [InlineData("Rainbow_1,Coin_2S")]
    [InlineData("Rainbow_1, Coin_25")]
    [InlineData("Rainbow_1,coin_25")]
    [InlineData("Rainbow_1,Coin")]
    public void An_event_begins_when_its_rewards_can_be_read(string typed)
    {
        Start();
        Publish(Levels, LongEnough, OwnLevels(typed));
        LookForEvents();
        Assert.False(TimedEvents.Instance.IsLevelTournamentRunning());

        // A prize that only later versions give takes nothing away.
        Publish(Levels, LongEnough, OwnLevels("Coin_25,Snowball_1"));
        LookForEvents();
        Assert.Equal(25, LevelTournamentManager.Instance.CurrentTournament.Rewards.Single().Amount);
    }

    [Fact]
    public void Gifts_that_last_for_weeks_come_once()
    {
        Start();
        Publish(Gifts, hoursLeft: 400, GiftBoxes(5));
        LookForEvents();
        Assert.True(StoredGiftEvent.HasBoxes);
        LevelGiftEventController.Instance.ForgetEvent();
        LookForEvents();
        Assert.False(StoredGiftEvent.HasBoxes);
    }

    [Fact]
    public void Every_week_of_a_year_has_two_tournaments_over_levels_of_their_own()
    {
        var tuesday = new DateTime(2027, 3, 2, 9, 0, 0, DateTimeKind.Utc);
        Time.SetDevice(tuesday);
        Start();
        HashSet<TimedEventKind> kinds = [];
        for (var week = 0; week < 52; week++)
        {
            PlayOn(tuesday.AddDays(7 * week));
            PlayOn(tuesday.AddDays(7 * week + 4));
        }

        Assert.Equal(2, kinds.Count);

        void PlayOn(DateTime day)
        {
            Time.SetDevice(day);
            LookForEvents();
            var running = LevelTournamentManager.Instance.CurrentTournament;
            Assert.True(running.Exists && running.Rewards.Count > 1, day.ToString("O"));
            kinds.Add(running.Kind);
            LevelTournamentManager.Instance.End();
        }
    }

    // ---- Leagues ----

    /// <summary>A tournament with nine places.</summary>
    /// <param name="kind">"Blast" or "Star".</param>
    /// <param name="players">Who have a place already.</param>
    private static Row League(string kind, int players = 3) =>
        new()
        {
            ["Id"] = "44",
            ["TournamentName"] = kind,
            ["UserCount"] = players,
            ["UserLimit"] = 9,
            ["MinimumScore"] = 20,
            ["UpgradeValue"] = "up",
        };

    /// <summary>
    /// Points for blasts are won in new levels only: somebody near the last one could not win enough.
    /// </summary>
    /// <param name="level">The player's. Negative ones are counted from the last level of the game.</param>
    [Theory]
    [InlineData("Blast", 9, 60, 3, true)]
    [InlineData("Blast", 9, -20, 3, true)]
    [InlineData("Blast", 9, -19, 3, false)]
    [InlineData("Star", 9, -19, 3, true)]
    [InlineData("Star", 2, 60, 3, false)]
    [InlineData("Star", 9, 60, 9, false)]
    [InlineData("Other", 9, 60, 3, false)]
    public void The_league_is_open_or_reset(string kind, double hoursLeft, int level, int players, bool isOpen)
    {
        Start();
        Settings.SetInt("LeaguePrefsResetManually", 1);
        Settings.SetInt("IsLeagueRewardClaimed", 1);
        Settings.SetText("League_EntryScore", "x");
        var forLaterVersions = new Row(League("Star")) { ["Id"] = "45", ["GoogleExcludeVersions"] = BuildInfo.Version };
        Publish(Leagues, hoursLeft, League(kind, players), forLaterVersions);
        LookForEvents(LastEpisode.LevelAt(level));
        Assert.Equal(isOpen, LeagueManager.Instance.Entry.IsOpen);
        Assert.Equal(isOpen ? kind : "None", LeagueTournaments.CurrentKind.ToString());
        Assert.Equal(isOpen, Settings.Has("League_EntryScore"));
        Assert.Equal(isOpen ? 0 : 1, Settings.GetInt("IsLeagueRewardClaimed"));
        Assert.Equal(isOpen ? 44 : 0, ChosenLeagueTournament.Id);
    }

    [Fact]
    public void A_player_with_a_place_goes_on_with_it()
    {
        Start();
        Publish(Leagues, LongEnough, League("Star"));
        Settings.SetText("League_StarTournamentID", "43");
        LearnId();
        var place = new Row
        {
            ["Unique_Id"] = UserProfile.PlayerId,
            ["Tournament_Id"] = "44",
            ["TournamentName"] = "Star",
            ["EndTime"] = WorldTime.Write(Time.UtcNow.AddHours(9)),
            ["SlotNo"] = 2,
            ["Score"] = 31,
            ["SlotTime"] = "2x",
            ["League"] = "Gold",
        };
        Put("PL_Tournamentslot", place);
        LookForEvents();
        Assert.Equal(44, Settings.GetInt("StarTournamentId"));
        Assert.Equal(2, Settings.GetInt("StarTournamentSlotId"));
        Assert.Equal(31, StarTournamentController.Instance.OwnScore);
        Assert.Equal(20, LeagueManager.Instance.Rules.MinimumEntryScore);

        // From now on the stored place is resumed, although the cloud has no row any more.
        Publish(Leagues, LongEnough);
        LookForEvents();
        Assert.Equal(LeagueTournamentType.Star, ChosenLeagueTournament.Kind);
        Assert.Equal(44, ChosenLeagueTournament.Id);
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
    }

    [Fact]
    public void Every_place_in_every_league_has_a_reward_that_can_be_read()
    {
        Start();
        foreach (var league in Enum.GetValues<LeagueType>())
            for (var rank = 1; rank <= Standings.LastPrize; rank++)
            {
                LeaguePrizes.Fetch(LeagueTournamentType.Blast, rank, league);
                LeaguePrizes.Fetch(LeagueTournamentType.Star, rank, league);
                Stage.Run(0.1f);
                foreach (var key in (string[])["League_Blast_Rewards", "League_Star_Rewards"])
                {
                    var text = Settings.GetText(key);
                    var kinds = RewardTexts.Read(text).DistinctBy(reward => reward.Kind);
                    Assert.Equal(text.Split(',').Length, kinds.Count());
                    Settings.Delete(key);
                }
            }

        LeaguePrizes.Fetch(LeagueTournamentType.Blast, Standings.LastPrize + 1, LeagueType.Ruby);
        Stage.Run(0.1f);
        Assert.False(BlastTournamentController.Instance.ShouldShowRewardScreen || Settings.Has("League_Blast_Rewards"));
    }

    [Fact]
    public void An_old_reward_is_taken_out_of_the_rows_for_stars()
    {
        Start();
        Empty("PL_StarLeagueRewards");
        foreach (var (rank, rewards) in new[] { (1, "Coin_100,PlusPower_2,Bomb_1"), (2, "PlusPower_1"), (3, "Coin_5") })
            Put(
                "PL_StarLeagueRewards",
                new Row
                {
                    ["LeagueType"] = "Gold",
                    ["Rank"] = rank,
                    ["Rewards"] = rewards,
                }
            );
        OldRewardRemoval.Begin();
        Stage.Run(4);
        Assert.Equal(
            ["Coin_100,Bomb_1", "PlusPower_1", "Coin_5"],
            Rows("PL_StarLeagueRewards").OrderBy(row => row.Number("Rank")).Select(row => row.Text("Rewards"))
        );
    }

    [Fact]
    public void Counters_never_make_a_row()
    {
        Start();
        LearnId();
        PlayerCounters.CountBegunEvent("Gift_Tournament");
        LeagueInCloud.Send(LeagueType.Gold);
        TrophyTournamentSearch.CountPlayer(99);
        Stage.Run(0.2f);

        var me = new Row { ["Unique_Id"] = UserProfile.PlayerId };
        Assert.Null(Load("PL_UserProfile", me));
        Assert.Null(Load(Trophies, new Row { ["Id"] = 99 }));

        // With a row they count, and leave the rest of it alone.
        Put("PL_UserProfile", new Row(me) { ["Gold"] = 5 });
        PlayerCounters.CountBegunEvent("Gift_Tournament");
        LeagueInCloud.Send(LeagueType.Gold);
        Stage.Run(0.2f);
        var row = Load("PL_UserProfile", me)!;
        Assert.Equal(1, row.Number("Gift_Tournament"));
        Assert.Equal("Gold", row.Text("CurrentLeague"));
        Assert.Equal(5, row.Number("Gold"));
    }
}
