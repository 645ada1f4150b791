using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>A player's way through tournaments of the leagues, in the world as it comes with the game.</summary>
public sealed class LeagueTests : CloudTest
{
    /// <summary>Days of 2027: the tournament for blasts begins on a Monday, the one for stars on a Thursday.</summary>
    private static readonly DateTime Monday = new(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc),
        Thursday = new(2027, 3, 4, 13, 0, 0, DateTimeKind.Utc);

    private const int Hour = 3600;

    private static LeagueManager League => LeagueManager.Instance;

    private static BlastTournamentController Blasts => BlastTournamentController.Instance;

    private static Row Place =>
        Load(
            "PL_Tournamentslot",
            new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = Blasts.TournamentId.ToString() }
        )!;

    private static string State =>
        FormattableString.Invariant(
            $"{(Blasts.IsRunning ? "runs" : Blasts.IsOver ? "over" : League.IsEntryOpen ? "entry" : "none")} {Blasts.OwnScore}"
        );

    /// <summary>The world is still there after a restart.</summary>
    protected override void Start()
    {
        Online.Current.WorldFile = PathOf("world.db");
        base.Start();
    }

    private void Check()
    {
        UserProfile.SetLastUnlockedLevel(60);
        Gateway.LookForEvents();
        Stage.Run(1);
    }

    private void Begin(DateTime time, LeagueType league = LeagueType.Silver)
    {
        Time.SetDevice(time);
        Settings.SetInt("LeaguePrefsResetManually", 1);
        Settings.SetInt("ResetAllTournamentData", 1);
        Settings.SetInt("CurrentLeagueStatus", (int)league);
        Start();
        LearnId();
        Check();
    }

    /// <summary>The game is closed at once and started again later.</summary>
    private void StartAgain(double secondsLater = 0)
    {
        Stage.Step();
        Restart();
        Time.Advance(secondsLater);
        Check();
    }

    private void Win(int points, int stars = 0, int moves = 0, string eventName = "")
    {
        EventCredits.LevelWon(
            new WonLevel(new LevelRecord { LevelNo = 60 }, eventName, true, 0, 0, moves, points, 0) { Stars = stars }
        );
        Stage.Run(0.5f);
    }

    private void Join(int points = 30)
    {
        Begin(Monday);
        Win(points);
    }

    [Fact]
    public void From_the_announcement_to_a_new_league()
    {
        Begin(Monday);
        Assert.Equal("entry 0", State);
        Win(League.MinimumEntryScore - 1);
        StartAgain();
        Assert.Equal(("entry 0", League.MinimumEntryScore - 1), (State, League.EntryScore));
        Win(5);
        Assert.Equal(
            ($"runs {League.MinimumEntryScore + 4}", 1, 41),
            (State, Settings.GetInt("League_EntryRewardGiven"), Blasts.Players.Count)
        );

        // Others gain while the player is away, and what was won counts from the moment of the win.
        var rivals = Blasts.Players.Sum(one => one.IsMe ? 0 : one.Score);
        Blasts.AddScore(5000);
        StartAgain(30 * Hour);
        Assert.Equal(($"runs {League.MinimumEntryScore + 5004}", 1), (State, Blasts.OwnRank));
        Assert.True(Blasts.Players.Sum(one => one.IsMe ? 0 : one.Score) > rivals);
        Assert.Equal(Blasts.OwnScore, Place.Number("Score"));

        StartAgain(60 * Hour);
        Assert.Equal(
            (true, 1, 1),
            (Blasts.ShouldShowRewardScreen, Settings.GetInt("League_UserRank"), League.ResultChange)
        );
        var coins = UserProfile.CoinBalance;
        var prize = Blasts.Prizes.Single(one => one.Kind == GameRewardType.Coin).Value;
        Blasts.ClaimPrize(null);
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        Assert.Equal(
            (0, coins + prize, (int)LeagueType.Gold),
            (Blasts.TournamentId, UserProfile.CoinBalance, Settings.GetInt("CurrentLeagueStatus"))
        );

        // The news comes after the next start, and the league moves once.
        StartAgain();
        Assert.True(Settings.Has(LeagueManager.NewsKey) && Settings.GetInt(LeagueManager.ClaimedKey) == 1);
        League.ApplyResult();
        League.ApplyResult();
        Assert.Equal((LeagueType.Gold, false), (League.League, Settings.Has(LeagueManager.NewsKey)));
        Check();
        Assert.Equal(("entry 0", LeagueTournamentType.Star), (State, LeagueManager.CurrentTournament));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_closed_between_claim_and_answer_pays_once(bool hasArrived)
    {
        Join();
        Blasts.AddScore(5000);
        StartAgain(90 * Hour);
        var (coins, prize, id) = (
            UserProfile.CoinBalance,
            Blasts.Prizes.Single(one => one.Kind == GameRewardType.Coin).Value,
            Blasts.TournamentId.ToString()
        );
        if (!hasArrived)
            Online.Switches.FailNext = 99;
        Blasts.ClaimPrize(null);
        var key = new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = id };
        for (
            var tries = 0;
            hasArrived && tries < 200 && Load("PL_Tournamentslot", key)!.Number("isClaim") == 0;
            tries++
        )
            Thread.Sleep(10);
        Settings.Save();
        Restart();
        Assert.Equal(coins, UserProfile.CoinBalance);
        Check();
        Assert.Equal(hasArrived ? coins + prize : coins, UserProfile.CoinBalance);
        if (!hasArrived)
            Blasts.ClaimPrize(null);
        StartAgain();
        StartAgain();
        Assert.Equal((coins + prize, 1), (UserProfile.CoinBalance, Settings.GetInt(LeagueManager.ClaimedKey)));
    }

    /// <param name="lookedUp">Frames between one more request for the place and the moment when the end is
    /// seen.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_ends_low_falls_hears_of_it_and_gets_no_prize(int lookedUp)
    {
        Join();
        StartAgain(90 * Hour);
        Assert.Equal(
            (true, false, -1),
            (Blasts.ShouldShowCloseScreen, Blasts.ShouldShowRewardScreen, League.ResultChange)
        );
        Blasts.JoinOrResume();
        for (var i = 0; i < lookedUp; i++)
            Stage.Step();
        Blasts.EndWithoutPrize(null);
        Stage.Run(1);
        Assert.Equal((-1, 0), (League.ResultChange, Settings.GetInt("TournamentId")));
        StartAgain();
        League.ApplyResult();
        Assert.Equal((LeagueType.Bronze, LeagueTournamentType.Star), (League.League, LeagueManager.CurrentTournament));
    }

    [Fact]
    public void The_tournament_for_stars_counts_stars_and_the_moves_left()
    {
        Begin(Thursday, LeagueType.Ruby);
        Win(999, stars: 3, moves: 20);
        var stars = StarTournamentController.Instance;
        Assert.Equal(
            (true, 20, 0, 0),
            (
                stars.IsRunning,
                stars.OwnScore,
                Settings.GetInt("Show_PreviousLevel_Help"),
                Settings.GetInt("TournamentId")
            )
        );
        Win(0, stars: 2, moves: 7);
        Assert.Equal(32, stars.OwnScore);
        stars.AddScore(9000);
        Time.Advance(90 * Hour);
        Stage.Run(2);
        Assert.Equal((1, 2), (stars.OwnRank, Settings.GetInt(LeagueManager.TypeKey)));
        stars.ClaimPrize(null);
        Stage.Run(1);
        // There is nothing above the last league.
        Assert.Equal(
            (-1, (int)LeagueType.Ruby, 0),
            (stars.OwnRank, Settings.GetInt("CurrentLeagueStatus"), League.ResultChange)
        );
    }

    [Fact]
    public void Points_of_the_five_levels_are_handed_over_once()
    {
        Begin(Monday);
        Win(30, eventName: "Level_5");
        Win(12, eventName: "Level_5");
        Assert.Equal(("runs 30", 42), (State, Settings.GetInt("BlastTournamentScore")));
        LevelTournamentManager.Instance.Run(
            new LevelTournament { TournamentType = TournamentType.Level_5 },
            TimeSpan.FromHours(1)
        );
        League.HandOverBankedScore();
        League.HandOverBankedScore();
        Assert.Equal(("runs 42", false), (State, Settings.Has("BlastTournamentScore")));
    }

    /// <summary>
    /// Without a network the place is still to be had: the first of the five levels is won, the second given up, again
    /// and again.
    /// </summary>
    [Fact]
    public void Points_of_lost_levels_bring_a_place_and_no_more()
    {
        Begin(Monday);
        Online.Switches.Offline = true;
        Win(7);
        for (var round = 0; round < 12; round++)
        {
            Win(18, eventName: "Level_5");
            Profile.ForgetFiveLevels();
        }

        Win(5);
        Assert.Equal(League.MinimumEntryScore + 5, League.EntryScore);
        Online.Switches.Offline = false;
        StartAgain();
        Assert.Equal($"runs {League.MinimumEntryScore + 5}", State);
    }

    // ---- A clock that is moved ----

    [Fact]
    public void A_clock_set_forward_and_back_pays_nothing_twice_and_loses_nothing()
    {
        Join();
        Blasts.AddScore(5000);
        // To the end: the result is there. Back: the tournament goes on.
        Time.SetDevice(Monday.AddDays(4));
        Stage.Run(2);
        Assert.True(Blasts.ShouldShowRewardScreen);
        Time.SetDevice(Monday.AddHours(2));
        StartAgain();
        Assert.Equal("runs 5030", State);
        // Beyond the month for which events are kept: the prize is there all the same.
        Time.SetDevice(Monday.AddDays(80));
        StartAgain();
        Assert.True(Blasts.ShouldShowRewardScreen);
        var coins = UserProfile.CoinBalance;
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        Assert.True(UserProfile.CoinBalance > coins);
        coins = UserProfile.CoinBalance;
        League.ApplyResult();
        // It does not begin again, and the next one comes at its time.
        Time.SetDevice(Monday.AddHours(3));
        StartAgain();
        Assert.Equal(("none 0", coins), (State, UserProfile.CoinBalance));
        Time.SetDevice(Thursday);
        StartAgain();
        Assert.Equal("entry 0", State);
    }

    [Theory]
    [InlineData(80)]
    [InlineData(-80)]
    public void A_clock_moved_while_the_player_gets_in_keeps_no_tournament_away(int days)
    {
        Begin(Monday);
        Win(12);
        Time.SetDevice(Monday.AddDays(days));
        Stage.Run(2);
        StartAgain();
        Time.SetDevice(Monday.AddHours(1));
        Stage.Run(2);
        StartAgain();
        Assert.Equal("entry 0", State);
        Win(League.MinimumEntryScore);
        Assert.StartsWith("runs", State);
        Assert.Equal(1, Settings.GetInt("League_EntryRewardGiven"));
    }

    [Fact]
    public void A_place_taken_in_the_future_waits_for_its_time()
    {
        Begin(Monday.AddDays(70));
        Win(40);
        Assert.Equal("runs 40", State);
        Time.SetDevice(Monday);
        Stage.Run(2);
        Assert.Equal("none 0", State);
        Check();
        Assert.Equal("entry 0", State);
        Win(50);
        Assert.Equal("runs 50", State);
        Blasts.ResetTournament();
        Time.SetDevice(Monday.AddDays(70));
        StartAgain();
        Assert.Equal("runs 40", State);
    }

    [Fact]
    public void Too_late_for_the_entry_nothing_counts_and_the_next_tournament_comes()
    {
        Begin(Monday);
        Win(5);
        Time.SetDevice(Monday.AddHours(73.5));
        Win(50);
        Assert.Equal(
            ("entry 0", true, 5),
            (State, League.ShouldShowEntryCloseScreen, Settings.GetInt("League_EntryScore"))
        );
        Time.SetDevice(Thursday);
        Check();
        Assert.Equal((LeagueTournamentType.Star, 0), (LeagueManager.CurrentTournament, League.EntryScore));
    }

    // ---- Connections ----

    [Fact]
    public void Without_a_connection_the_points_go_on_counting_and_the_reward_is_due_once()
    {
        Begin(Monday);
        Online.Switches.Offline = true;
        Win(30);
        Settings.SetInt("League_EntryRewardGiven", 2);
        Win(10);
        Assert.Equal((true, 2), (League.IsEntryOpen, Settings.GetInt("League_EntryRewardGiven")));
        Online.Switches.Offline = false;
        Win(2);
        Assert.Equal(("runs 42", 2), (State, Settings.GetInt("League_EntryRewardGiven")));
    }

    /// <summary>Each request with which a session begins, in its turn.</summary>
    [Fact]
    public void Points_count_although_an_answer_was_lost_at_the_start()
    {
        Join();
        Stage.Run(1);
        List<string> lost = [""],
            faults = [];
        for (var i = 0; i < lost.Count; i++)
        {
            Restart();
            (Online.Switches.FailNext, Online.Switches.FailOnly, Online.Switches.FailSilently) = (
                i == 0 ? 0 : 1,
                lost[i],
                true
            );
            UserProfile.SetLastUnlockedLevel(60);
            Gateway.BeginSync(UserProfile.PlayerId);
            Stage.Run(12);
            if (i == 0)
                lost.AddRange(Online.Current.History.Select(line => line[..line.IndexOf(':')]).Distinct());
            if (State != "runs 30")
                faults.Add($"\"{lost[i]}\" lost: {State}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_second_request_for_a_place_neither_counts_twice_nor_ends_the_first()
    {
        Begin(Monday);
        var before = Tournament.Number("UserCount");
        League.AddEntryScore(30);
        Blasts.JoinOrResume();
        Gateway.JoinOrResumeLeagueTournament(0, LeagueTournamentType.Blast, _ => { });
        Stage.Run(1);
        Assert.Equal(
            ("runs 30", before + 1, 41),
            (State, Tournament.Number("UserCount"), Tournament.Number("League2UserCount"))
        );
    }

    private static Row Tournament =>
        Rows("PL_Tournaments").Single(row => row.Number("Id") == Gateway.LeagueTournamentId);

    // ---- Makers who change rows ----

    /// <param name="hoursAway">The tournament lasts 76.</param>
    [Theory]
    [InlineData(2)]
    [InlineData(90)]
    public void Another_row_in_its_place_ends_no_tournament(int hoursAway)
    {
        Join();
        Blasts.AddScore(5000);
        Stage.Run(0.5f);
        Empty("PL_Tournaments");
        Put(
            "PL_Tournaments",
            new Row
            {
                ["Id"] = "9",
                ["TournamentName"] = "Star",
                ["StartDate"] = WorldTime.Write(Monday),
                ["EndDate"] = WorldTime.Write(Monday.AddDays(9)),
                ["UserLimit"] = 99,
            }
        );
        StartAgain(hoursAway * Hour);
        if (hoursAway < 76)
        {
            Assert.Equal("runs 5030", State);
            StartAgain(90 * Hour);
        }

        Assert.Equal((true, 1, 1), (Blasts.ShouldShowRewardScreen, Blasts.OwnRank, League.ResultChange));
    }

    [Theory]
    [InlineData(400_000, 76, "over", true)]
    [InlineData(76, 100, "runs", true)]
    [InlineData(400_000, 76, "over", false)]
    [InlineData(76, 100, "runs", false)]
    public void An_end_that_is_put_right_holds_for_all_who_have_joined(
        int typed,
        int right,
        string expected,
        bool isClosed
    )
    {
        Begin(Monday);
        void End(int hours) =>
            Put("PL_Tournaments", new Row(Tournament) { ["EndDate"] = WorldTime.Write(Monday.AddHours(hours)) });
        End(typed);
        Win(30);
        End(right);
        if (isClosed)
        {
            StartAgain(80 * Hour);
        }
        else
        {
            Check();
            Time.Advance(80 * Hour);
            Stage.Run(2);
        }

        Assert.StartsWith(expected, State);
    }

    [Fact]
    public void A_tournament_that_is_prolonged_after_its_end_runs_again_without_a_result()
    {
        Join();
        Blasts.AddScore(5000);
        StartAgain(80 * Hour);
        Assert.Equal((true, true), (Blasts.IsOver, Blasts.ShouldShowRewardScreen));

        Put("PL_Tournaments", new Row(Tournament) { ["EndDate"] = WorldTime.Write(Monday.AddHours(100)) });
        Check();
        Assert.Equal((true, false, false), (Blasts.IsRunning, Blasts.IsOver, Blasts.ShouldShowRewardScreen));
    }

    [Theory]
    [InlineData("Coins_100", true)]
    [InlineData("Rainbow_1,Coin_1OO", true)]
    [InlineData("Coins_100", false)]
    public void A_mistyped_prize_can_be_mended_for_a_day(string typed, bool isMended)
    {
        Join();
        Blasts.AddScore(5000);
        void Write(string prize) =>
            Put(
                "PL_BlastLeagueRewards",
                new Row
                {
                    ["LeagueType"] = "Silver",
                    ["Rank"] = 1,
                    ["Rewards"] = prize,
                }
            );
        Write(typed);
        StartAgain(80 * Hour);
        Assert.Equal(
            (true, false, false),
            (Blasts.IsOver, Blasts.ShouldShowRewardScreen, Blasts.ShouldShowCloseScreen)
        );
        if (isMended)
            Write("Coin_100,Snowball_1");
        StartAgain((isMended ? 1 : 24) * Hour);
        Assert.Equal((isMended, !isMended), (Blasts.ShouldShowRewardScreen, Blasts.ShouldShowCloseScreen));
        Assert.Equal(isMended ? 100 : 0, Blasts.Prizes.Sum(one => one.Value));
    }

    // ---- A year of the plan ----

    [Fact]
    public void Every_week_of_a_year_has_both_tournaments_and_each_lets_the_player_in()
    {
        Begin(Monday);
        for (var week = 0; week < 52; week++)
            foreach (
                var (begins, kind) in new[]
                {
                    (Monday, LeagueTournamentType.Blast),
                    (Thursday, LeagueTournamentType.Star),
                }
            )
            {
                Time.SetDevice(begins.AddDays(week * 7));
                Stage.Run(1.1f);
                Check();
                Assert.Equal((kind, true), (LeagueManager.CurrentTournament, League.IsEntryOpen));
                Assert.True(kind == LeagueTournamentType.Blast || League.MinimumEntryScore % 5 == 0);
                foreach (var league in Enum.GetValues<LeagueType>())
                {
                    Assert.Contains($"{league}_", Gateway.LeagueRow.PromotionPercents);
                    Assert.Contains($"{league}_", Gateway.LeagueRow.DemotionPercents);
                }
            }
    }

    // ---- Rules ----

    [Theory]
    [InlineData(LeagueType.Gold, "Silver_15;Gold_12", "Gold_x", 100, 12, 50)]
    [InlineData(LeagueType.Ruby, "Silver_15;Gold_12", "", 20, 2, 10)]
    [InlineData(LeagueType.Silver, "", "", 14, 7, 2)]
    [InlineData(LeagueType.Silver, "", "", 15, 1, 7)]
    [InlineData(LeagueType.Gold, "Gold_5", "", 16, 1, 8)]
    public void How_many_rise_and_fall(
        LeagueType league,
        string up,
        string down,
        int players,
        int lastUp,
        int firstDown
    )
    {
        League.MoveTo(league);
        League.SetLeagueChangePercents(up, down);
        Assert.Equal((lastUp, firstDown), (League.GetLastPromotedRank(players), League.GetFirstDemotedRank(players)));
    }

    [Fact]
    public void Equal_scores_share_a_place()
    {
        var players = Standings.Sort(new[] { 70, 50, 90, 70 }.Select(score => new TournamentPlayer("", "", score)));
        Assert.Equal([1, 2, 2, 4], Standings.WithRanks(players).Select(one => one.Rank));
        Assert.Equal("Ann color=red Lee", Standings.Readable("Ann\n<color=red> Lee"));
        Assert.Equal(24, Standings.Readable(new string('x', 500)).Length);
        // A letter may have two accents; a pile of them would cover the name above.
        foreach (var pile in (string[])["\u0301\u0301\u0301\u0301", "\u0301\u200b\u0301\u200b\u0301"])
            Assert.Equal(
                [2, 2],
                new[] { Standings.Readable($"A{pile}nn"), People.CleanName($"A{pile}nn")! }.Select(name =>
                    name.Count(letter => letter == '\u0301')
                )
            );
    }

    [Fact]
    public void Postponed_places_are_told_apart_even_if_their_texts_end_alike()
    {
        var places = new PostponedPlaces("Postponed");
        places.Add(7, "2020-05-01 10:00:00");
        places.Add(17, "2020-05-01 10:00:00");
        Assert.Equal([7, 17, 0], Enumerable.Range(0, 3).Select(_ => places.TakeFirstDue()));
    }

    [Fact]
    public void A_place_is_taken_up_at_any_moment_even_if_its_end_cannot_be_read()
    {
        Join();
        var row = RowMapper.FromRow<LeaguePlaceRow>(Place);
        for (var moment = 0; moment < 50; moment++, Time.Advance(0.1234567))
            Blasts.SetPlace(row, endTime: "soon");
        Assert.Equal(0, Blasts.EndClock.RemainingTime);
    }

    [Fact]
    public void A_place_of_an_older_form_is_found_again()
    {
        Join();
        var row = Place;
        row["SlotTime"] = row["StartTime"];
        Put("PL_Tournamentslot", row);
        Settings.SetInt("SlotTimeSetManually", 0);
        StartAgain();
        Assert.Equal(
            ("1" + row.Text("StartTime"), 30, 1),
            (Place.Text("SlotTime"), Place.Number("Score"), Settings.GetInt("SlotTimeSetManually"))
        );
    }
}
