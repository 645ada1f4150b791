using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// A player's way through tournaments of the leagues, in the world as it comes with the game. Whoever wins enough
/// points while the entry is open gets a place among 40 rivals. At the end the first ones win prizes and rise to the
/// next league, and the last ones fall.
/// </summary>
public sealed class LeagueTests : CloudTest
{
    /// <summary>Days of 2027: the tournament for blasts begins on a Monday, the one for stars on a Thursday.</summary>
    private static readonly DateTime Monday = new(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc),
        Thursday = new(2027, 3, 4, 13, 0, 0, DateTimeKind.Utc);

    private const int Hour = 3600;

    /// <summary>The event whose five levels are played in a row, apart from the map.</summary>
    private const string FiveLevels = nameof(TimedEventKind.Level_5);

    /// <summary>Seconds after the beginning of a tournament. It lasts 76 hours.</summary>
    private const int AfterTheEnd = 90 * Hour;

    /// <summary>Points that no rival wins in a whole tournament.</summary>
    private const int EnoughToLead = 5000;

    /// <summary>What a result means for the player's league.</summary>
    private const LeagueChange Rise = LeagueChange.Rises,
        Fall = LeagueChange.Falls;

    /// <summary>Values of <see cref="LeagueEntryGift.Key"/>: the gift for getting in.</summary>
    private const int GiftIsDue = 1,
        GiftIsTaken = 2;

    private static LeagueManager League => LeagueManager.Instance;

    private static BlastTournamentController Blasts => BlastTournamentController.Instance;

    private static LeagueType StoredLeague => (LeagueType)Settings.GetInt("CurrentLeagueStatus");

    /// <summary>The player's place in the tournament for blasts, as the cloud knows it.</summary>
    private static Row Place => PlaceIn(Blasts.TournamentId);

    private static Row PlaceIn(int tournament) =>
        Load(
            "PL_Tournamentslot",
            new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = $"{tournament}" }
        )!;

    /// <summary>The tournament for blasts, and the player's points in it.</summary>
    private static (Phase Phase, int Score) State =>
        (
            Blasts.IsRunning ? Phase.Running
            : Blasts.IsOver ? Phase.Over
            : League.Entry.IsOpen ? Phase.Entry
            : Phase.None,
            Blasts.OwnScore
        );

    /// <summary>The world is still there after a restart.</summary>
    protected override void Start()
    {
        Online.Current.WorldFile = PathOf("world.db");
        base.Start();
    }

    /// <summary>The game looks for events, as at the beginning of a session.</summary>
    private void LookForEvents()
    {
        UserProfile.SetLastUnlockedLevel(60);
        EventSearch.LookForAll();
        Stage.Run(1);
    }

    private void Begin(DateTime time, LeagueType league = LeagueType.Silver)
    {
        Time.SetDevice(time);
        // Both are done already: clearing up after versions long before this one.
        Settings.SetInt("LeaguePrefsResetManually", 1);
        Settings.SetInt("ResetAllTournamentData", 1);
        Settings.SetInt("CurrentLeagueStatus", (int)league);
        Start();
        LearnId();
        LookForEvents();
    }

    /// <summary>The game is closed at once and started again later.</summary>
    private void StartAgain(double secondsLater = 0)
    {
        Stage.Step();
        Restart();
        Time.Advance(secondsLater);
        LookForEvents();
    }

    /// <param name="points">What the level brings in the tournament for blasts.</param>
    private void Win(int points, int stars = 0, int movesLeft = 0, string eventName = "")
    {
        EventCredits.LevelWon(WonLevels.Of(60, eventName, movesLeft, blasts: points) with { Stars = stars });
        Stage.Run(0.5f);
    }

    /// <summary>The player has a place in the tournament for blasts, with 30 points.</summary>
    private void Join()
    {
        Begin(Monday);
        Win(30);
    }

    [Fact]
    public void From_the_announcement_to_a_new_league()
    {
        Begin(Monday);
        Assert.Equal((Phase.Entry, 0), State);

        // One point is missing. It is still there after a restart, and the next win brings the place.
        Win(League.Rules.MinimumEntryScore - 1);
        StartAgain();
        Assert.Equal((Phase.Entry, 0), State);
        Assert.Equal(League.Rules.MinimumEntryScore - 1, League.Entry.Points.Total);
        Win(5);
        Assert.Equal((Phase.Running, League.Rules.MinimumEntryScore + 4), State);
        Assert.Equal(GiftIsDue, Settings.GetInt(LeagueEntryGift.Key));
        Assert.Equal(41, Blasts.Players.Count);

        // Others gain while the player is away, and what was won counts from the moment of the win.
        var rivalsBefore = ScoreOfRivals();
        Blasts.AddScore(EnoughToLead);
        StartAgain(30 * Hour);
        Assert.Equal((Phase.Running, League.Rules.MinimumEntryScore + 4 + EnoughToLead), State);
        Assert.Equal(1, Blasts.OwnRank);
        Assert.True(ScoreOfRivals() > rivalsBefore);
        Assert.Equal(Blasts.OwnScore, Place.Number("Score"));

        // At the end the player is first. An impatient one gets the prize once.
        StartAgain(60 * Hour);
        Assert.True(Blasts.ShouldShowRewardScreen);
        Assert.Equal(1, Settings.GetInt(StoredLeagueResult.RankKey));
        Assert.Equal(Rise, StoredLeagueResult.Change);
        var coins = Wallet.Balance;
        var prize = CoinPrize;
        Blasts.ClaimPrize(null);
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        Assert.Equal(0, Blasts.TournamentId);
        Assert.Equal(coins + prize, Wallet.Balance);
        Assert.Equal(LeagueType.Gold, StoredLeague);

        // The news comes after the next start, and the league moves once.
        StartAgain();
        Assert.True(Settings.Has(StoredLeagueResult.UntoldKey) && Settings.GetInt(LeagueChangeNews.NextKey) == 1);
        LeagueResult.Apply();
        LeagueResult.Apply();
        Assert.Equal(LeagueType.Gold, League.League);
        Assert.False(Settings.Has(StoredLeagueResult.UntoldKey));

        // The next tournament is open.
        LookForEvents();
        Assert.Equal((Phase.Entry, 0), State);
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);

        static int ScoreOfRivals() => Blasts.Players.Where(one => !one.IsMe).Sum(one => one.Score);
    }

    /// <summary>Coins among the prizes of the player's place.</summary>
    private static int CoinPrize => Blasts.Prizes.Single(one => one.Kind == GameRewardType.Coin).Amount;

    /// <param name="hasArrived">The cloud has heard of the claim, but not yet answered.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_closed_between_claim_and_answer_pays_once(bool hasArrived)
    {
        Join();
        Blasts.AddScore(EnoughToLead);
        StartAgain(AfterTheEnd);
        var (coins, prize, tournament) = (Wallet.Balance, CoinPrize, Blasts.TournamentId);

        if (!hasArrived)
            Online.Switches.FailNext = 99;
        Blasts.ClaimPrize(null);
        if (hasArrived)
            SpinWait.SpinUntil(() => PlaceIn(tournament).Number("isClaim") == 1, 2000);
        Settings.Save();
        Restart();
        Assert.Equal(coins, Wallet.Balance);

        // A claim that has arrived is paid as soon as the game looks for events; the other one is made again.
        LookForEvents();
        Assert.Equal(hasArrived ? coins + prize : coins, Wallet.Balance);
        if (!hasArrived)
            Blasts.ClaimPrize(null);
        StartAgain();
        StartAgain();
        Assert.Equal(coins + prize, Wallet.Balance);
        Assert.Equal(1, Settings.GetInt(LeagueChangeNews.NextKey));
    }

    /// <param name="frames">How many pass between one more request for the place and the moment when the player sees
    /// the end.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_ends_low_falls_hears_of_it_and_gets_no_prize(int frames)
    {
        Join();
        StartAgain(AfterTheEnd);
        Assert.True(Blasts.ShouldShowCloseScreen);
        Assert.False(Blasts.ShouldShowRewardScreen);
        Assert.Equal(Fall, StoredLeagueResult.Change);

        Blasts.JoinOrResume();
        for (var i = 0; i < frames; i++)
            Stage.Step();
        Blasts.EndWithoutPrize();
        Stage.Run(1);
        Assert.Equal(Fall, StoredLeagueResult.Change);
        Assert.Equal(0, Settings.GetInt("TournamentId"));

        StartAgain();
        LeagueResult.Apply();
        Assert.Equal(LeagueType.Bronze, League.League);
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
    }

    [Fact]
    public void The_tournament_for_stars_counts_stars_and_the_moves_left()
    {
        Begin(Thursday, LeagueType.Ruby);

        // Five points for each star, and one for every three moves left, but no more than five for moves.
        Win(999, stars: 3, movesLeft: 20);
        var stars = StarTournamentController.Instance;
        Assert.True(stars.IsRunning);
        Assert.Equal(20, stars.OwnScore);
        Assert.Equal(0, Settings.GetInt(StarTournamentController.HelpKey));
        Assert.Equal(0, Settings.GetInt("TournamentId"));
        Win(0, stars: 2, movesLeft: 7);
        Assert.Equal(20 + 12, stars.OwnScore);

        stars.AddScore(EnoughToLead);
        Time.Advance(AfterTheEnd);
        Stage.Run(2);
        Assert.Equal(1, stars.OwnRank);
        Assert.Equal((int)LeagueTournamentType.Star, Settings.GetInt(LeagueTournaments.KindKey));

        // There is nothing above the last league.
        stars.ClaimPrize(null);
        Stage.Run(1);
        Assert.Equal(1, stars.OwnRank);
        Assert.Equal(LeagueType.Ruby, StoredLeague);
        Assert.Equal(LeagueChange.Stays, StoredLeagueResult.Change);
    }

    [Fact]
    public void Points_of_the_five_levels_are_handed_over_once()
    {
        Begin(Monday);
        Win(30, eventName: FiveLevels);
        Win(12, eventName: FiveLevels);
        Assert.Equal((Phase.Running, 30), State);
        Assert.Equal(30 + 12, Settings.GetInt("BlastTournamentScore"));

        // All five are won.
        LevelTournamentManager.Instance.MakeCurrent(
            new LevelTournament { Kind = TimedEventKind.Level_5 },
            TimeSpan.FromHours(1)
        );
        LeagueBank.HandOver();
        LeagueBank.HandOver();
        Assert.Equal((Phase.Running, 42), State);
        Assert.False(Settings.Has("BlastTournamentScore"));
    }

    /// <summary>
    /// Of the five levels the first is won and the second given up, again and again. Without a network the player still
    /// has no place.
    /// </summary>
    [Fact]
    public void Points_of_lost_levels_bring_a_place_and_no_more()
    {
        Begin(Monday);
        Online.Switches.Offline = true;
        Win(7);
        for (var round = 0; round < 12; round++)
        {
            Win(18, eventName: FiveLevels);
            LevelTournamentProgress.LoseFiveLevels();
        }

        Win(5);
        Assert.Equal(League.Rules.MinimumEntryScore + 5, League.Entry.Points.Total);

        Online.Switches.Offline = false;
        StartAgain();
        Assert.Equal((Phase.Running, League.Rules.MinimumEntryScore + 5), State);
    }

    // ---- A clock that is moved ----

    [Fact]
    public void A_clock_set_forward_and_back_pays_nothing_twice_and_loses_nothing()
    {
        Join();
        Blasts.AddScore(EnoughToLead);

        // To the end: the result is there. Back: the tournament goes on.
        Time.SetDevice(Monday.AddDays(4));
        Stage.Run(2);
        Assert.True(Blasts.ShouldShowRewardScreen);
        Time.SetDevice(Monday.AddHours(2));
        StartAgain();
        Assert.Equal((Phase.Running, 30 + EnoughToLead), State);

        // Beyond the month for which events are kept: the prize is there all the same.
        Time.SetDevice(Monday.AddDays(80));
        StartAgain();
        Assert.True(Blasts.ShouldShowRewardScreen);
        var coins = Wallet.Balance;
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        Assert.True(Wallet.Balance > coins);
        coins = Wallet.Balance;
        LeagueResult.Apply();

        // It does not begin again, and the next one comes at its time.
        Time.SetDevice(Monday.AddHours(3));
        StartAgain();
        Assert.Equal((Phase.None, 0), State);
        Assert.Equal(coins, Wallet.Balance);
        Time.SetDevice(Thursday);
        StartAgain();
        Assert.Equal((Phase.Entry, 0), State);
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
        Assert.Equal((Phase.Entry, 0), State);

        Win(League.Rules.MinimumEntryScore);
        Assert.Equal(Phase.Running, State.Phase);
        Assert.Equal(GiftIsDue, Settings.GetInt(LeagueEntryGift.Key));
    }

    [Fact]
    public void A_place_taken_in_the_future_waits_for_its_time()
    {
        var future = Monday.AddDays(70);
        Begin(future);
        Win(40);
        Assert.Equal((Phase.Running, 40), State);

        // Today there is another tournament to get into.
        Time.SetDevice(Monday);
        Stage.Run(2);
        Assert.Equal((Phase.None, 0), State);
        LookForEvents();
        Assert.Equal((Phase.Entry, 0), State);
        Win(50);
        Assert.Equal((Phase.Running, 50), State);

        Blasts.ResetTournament();
        Time.SetDevice(future);
        StartAgain();
        Assert.Equal((Phase.Running, 40), State);
    }

    [Fact]
    public void Too_late_for_the_entry_nothing_counts_and_the_next_tournament_comes()
    {
        Begin(Monday);
        Win(5);

        // Nobody gets in shortly before the end.
        Time.SetDevice(Monday.AddHours(73.5));
        Win(50);
        Assert.Equal((Phase.Entry, 0), State);
        Assert.True(League.EntryNews.IsMissedDue);
        Assert.Equal(5, Settings.GetInt("League_EntryScore"));

        Time.SetDevice(Thursday);
        LookForEvents();
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
        Assert.Equal(0, League.Entry.Points.Total);
    }

    // ---- Connections ----

    [Fact]
    public void Without_a_connection_the_points_go_on_counting_and_the_reward_is_due_once()
    {
        Begin(Monday);
        Online.Switches.Offline = true;
        Win(30);
        Settings.SetInt(LeagueEntryGift.Key, GiftIsTaken);
        Win(10);
        Assert.True(League.Entry.IsOpen);
        Assert.Equal(GiftIsTaken, Settings.GetInt(LeagueEntryGift.Key));

        // With the connection the place comes, and no second gift.
        Online.Switches.Offline = false;
        Win(2);
        Assert.Equal((Phase.Running, 42), State);
        Assert.Equal(GiftIsTaken, Settings.GetInt(LeagueEntryGift.Key));
    }

    /// <summary>Of the requests with which a session begins each is lost in its turn.</summary>
    [Fact]
    public void Points_count_although_an_answer_was_lost_at_the_start()
    {
        Join();
        Stage.Run(1);

        // The first session loses none, and shows which there are.
        BeginSession();
        var requests = Online.Current.History.Select(line => line[..line.IndexOf(':')]).Distinct().ToArray();
        Assert.Equal((Phase.Running, 30), State);

        List<string> faults = [];
        foreach (var lost in requests)
        {
            BeginSession($"fail 1 silent {lost}");
            if (State != (Phase.Running, 30))
                faults.Add($"\"{lost}\" lost: {State}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void BeginSession(string fault = "")
        {
            Restart();
            Online.Switches.Read(fault);
            UserProfile.SetLastUnlockedLevel(60);
            ProfileSync.Begin();
            Stage.Run(12);
        }
    }

    [Fact]
    public void A_second_request_for_a_place_neither_counts_twice_nor_ends_the_first()
    {
        Begin(Monday);
        var playersBefore = Tournament.Number("UserCount");
        League.Entry.Points.Add(30);
        Blasts.JoinOrResume();
        LeagueJoining.JoinOrResume(0, LeagueTournamentType.Blast, _ => { });
        Stage.Run(1);
        Assert.Equal((Phase.Running, 30), State);
        Assert.Equal(playersBefore + 1, Tournament.Number("UserCount"));
        Assert.Equal(41, Tournament.Number("League2UserCount"));
    }

    [Fact]
    public void A_player_who_rises_while_joining_counts_in_the_league_of_their_place()
    {
        Begin(Monday, LeagueType.Silver);
        var place = new LeaguePlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = Tournament.Text("Id"),
            TournamentName = "Blast",
            League = nameof(LeagueType.Silver),
            SlotTime = "1",
        };
        NewLeaguePlace.Insert(place, _ => { });
        League.PlayerLeague.MoveTo(LeagueType.Gold);
        Stage.Run(1);
        Assert.Equal(41, Tournament.Number("League2UserCount"));
    }

    /// <summary>The row of the tournament that runs now.</summary>
    private static Row Tournament =>
        Rows("PL_Tournaments").Single(row => row.Number("Id") == ChosenLeagueTournament.Id);

    // ---- Makers who change rows ----

    /// <param name="isOver">The game is started again after the end, not while the tournament still runs.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_row_in_its_place_ends_no_tournament(bool isOver)
    {
        Join();
        Blasts.AddScore(EnoughToLead);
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

        if (!isOver)
        {
            StartAgain(2 * Hour);
            Assert.Equal((Phase.Running, 30 + EnoughToLead), State);
        }

        StartAgain(AfterTheEnd);

        Assert.True(Blasts.ShouldShowRewardScreen);
        Assert.Equal(1, Blasts.OwnRank);
        Assert.Equal(Rise, StoredLeagueResult.Change);
    }

    /// <summary>Looked at 80 hours after the beginning.</summary>
    /// <param name="typed">Hours that the tournament lasts when the player joins.</param>
    /// <param name="right">Hours that it lasts after the makers have mended its row.</param>
    /// <param name="isClosed">The game is not open meanwhile.</param>
    [Theory]
    [InlineData(400_000, 76, true)]
    [InlineData(76, 100, true)]
    [InlineData(400_000, 76, false)]
    [InlineData(76, 100, false)]
    public void An_end_that_is_put_right_holds_for_all_who_have_joined(int typed, int right, bool isClosed)
    {
        const int look = 80;
        Begin(Monday);
        WriteEnd(typed);
        Win(30);
        WriteEnd(right);
        if (isClosed)
        {
            StartAgain(look * Hour);
        }
        else
        {
            LookForEvents();
            Time.Advance(look * Hour);
            Stage.Run(2);
        }

        Assert.Equal(right > look ? Phase.Running : Phase.Over, State.Phase);

        static void WriteEnd(int hours) =>
            Put("PL_Tournaments", new Row(Tournament) { ["EndDate"] = WorldTime.Write(Monday.AddHours(hours)) });
    }

    [Fact]
    public void A_tournament_that_is_prolonged_after_its_end_runs_again_without_a_result()
    {
        Join();
        Blasts.AddScore(5000);
        StartAgain(80 * Hour);
        Assert.Equal((true, true), (Blasts.IsOver, Blasts.ShouldShowRewardScreen));

        Put("PL_Tournaments", new Row(Tournament) { ["EndDate"] = WorldTime.Write(Monday.AddHours(100)) });
        LookForEvents();
        Assert.Equal((true, false, false), (Blasts.IsRunning, Blasts.IsOver, Blasts.ShouldShowRewardScreen));
    }

    [Theory]
    [InlineData("Coins_100", true)]
    [InlineData("Rainbow_1,Coin_1OO", true)]
    [InlineData("Coins_100", false)]
    public void A_mistyped_prize_can_be_mended_for_a_day(string typed, bool isMended)
    {
        Join();
        Blasts.AddScore(EnoughToLead);
        WriteFirstPrize(typed);

        // After the end neither the prize is shown, nor that there is none.
        StartAgain(80 * Hour);
        Assert.True(Blasts.IsOver);
        Assert.False(Blasts.ShouldShowRewardScreen);
        Assert.False(Blasts.ShouldShowCloseScreen);

        // The coins can be read then. What only later versions know is left out.
        if (isMended)
            WriteFirstPrize("Coin_100,Snowball_1");
        StartAgain((isMended ? 1 : 24) * Hour);
        Assert.Equal(isMended, Blasts.ShouldShowRewardScreen);
        Assert.Equal(!isMended, Blasts.ShouldShowCloseScreen);
        Assert.Equal(isMended ? 100 : 0, Blasts.Prizes.Sum(one => one.Amount));

        static void WriteFirstPrize(string prize) =>
            Put(
                "PL_BlastLeagueRewards",
                new Row
                {
                    ["LeagueType"] = "Silver",
                    ["Rank"] = 1,
                    ["Rewards"] = prize,
                }
            );
    }

    // ---- A year of the plan ----

    [Fact]
    public void Every_week_of_a_year_has_both_tournaments_and_each_lets_the_player_in()
    {
        Begin(Monday);
        for (var week = 0; week < 52; week++)
        {
            AssertOpens(LeagueTournamentType.Blast, Monday.AddDays(week * 7));
            AssertOpens(LeagueTournamentType.Star, Thursday.AddDays(week * 7));
            // Each star brings five points.
            Assert.Equal(0, League.Rules.MinimumEntryScore % 5);
        }

        void AssertOpens(LeagueTournamentType kind, DateTime begins)
        {
            Time.SetDevice(begins);
            Stage.Run(1.1f);
            LookForEvents();
            Assert.Equal(kind, LeagueTournaments.CurrentKind);
            Assert.True(League.Entry.IsOpen);
            foreach (var league in Enum.GetValues<LeagueType>())
            {
                Assert.Contains($"{league}_", LeagueSearch.Announced.PromotionPercents);
                Assert.Contains($"{league}_", LeagueSearch.Announced.DemotionPercents);
            }
        }
    }

    // ---- Rules ----

    /// <summary>
    /// Unless the row says otherwise, 10 % of the players rise and 50 % fall. With fewer than 15 players the places are
    /// always the same.
    /// </summary>
    /// <param name="up">How many percent of the players rise: "Silver_15" for those of the league Silver.</param>
    /// <param name="down">How many percent fall.</param>
    [Theory]
    [InlineData(LeagueType.Gold, "Silver_15;Gold_12", "Gold_x", 100, 12, 50)]
    [InlineData(LeagueType.Ruby, "Silver_15;Gold_12", "", 20, 2, 10)]
    [InlineData(LeagueType.Silver, "", "", 14, 7, 8)]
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
        League.PlayerLeague.MoveTo(league);
        League.Rules.SetPercents(up, down);
        Assert.Equal(lastUp, League.Rules.GetLastPromotedRank(players));
        Assert.Equal(firstDown, League.Rules.GetFirstDemotedRank(players));
    }

    [Fact]
    public void Equal_scores_share_a_place()
    {
        var players = Standings.Sort(new[] { 70, 50, 90, 70 }.Select(score => new TournamentPlayer("", "", score)));
        Assert.Equal([1, 2, 2, 4], Standings.WithRanks(players).Select(one => one.Rank));

        // Names are one plain, short line.
        Assert.Equal("Ann color=red Lee", Standings.Readable("Ann\n<color=red> Lee"));
        Assert.Equal(24, Standings.Readable(new string('x', 500)).Length);

        // A letter may have two accents; a pile of them would cover the name above.
        const char accent = '\u0301';
        foreach (var pile in (string[])["\u0301\u0301\u0301\u0301", "\u0301\u200b\u0301\u200b\u0301"])
        {
            Assert.Equal(2, Standings.Readable($"A{pile}nn").Count(letter => letter == accent));
            Assert.Equal(2, PersonName.Clean($"A{pile}nn")!.Count(letter => letter == accent));
        }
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
        // It has no slot number before the time, and nobody has looked for such a place yet.
        var row = Place;
        row["SlotTime"] = row["StartTime"];
        Put("PL_Tournamentslot", row);
        Settings.SetInt("SlotTimeSetManually", 0);
        StartAgain();
        Assert.Equal("1" + row.Text("StartTime"), Place.Text("SlotTime"));
        Assert.Equal(30, Place.Number("Score"));
        Assert.Equal(1, Settings.GetInt("SlotTimeSetManually"));
    }
}
