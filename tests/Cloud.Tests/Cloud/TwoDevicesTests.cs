using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// One player on two devices: leagues, prizes, treasures and purchases are theirs wherever they play, and pay once.
/// </summary>
public sealed class TwoDevicesTests : DevicesTest
{
    private const int Hour = 3600;

    /// <summary>The tournament for blasts runs until Thursday.</summary>
    private static readonly DateTime Monday = new(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc);

    private Person ann = new($"{Random.Shared.NextInt64(1_000_000_000_000, long.MaxValue)}", "Ann", "neighbour-1");

    protected override bool TakesCloudTables => false;

    private static BlastTournamentController Blasts => BlastTournamentController.Instance;

    private static LeagueType League => LeagueManager.Instance.League;

    /// <summary>She plays there, and all that the cloud knows has come.</summary>
    private void Go(string device, bool logsIn = true)
    {
        Play(device);
        Online.Switches.LogsInAs = ann;
        if (logsIn)
            FacebookManager.Instance.Login();
        Stage.Run(4);
        Sync();
        Stage.Run(1);
    }

    private void Begin(string device, int level = 60)
    {
        Time.SetDevice(Monday);
        Go(device);
        while (UserProfile.LastUnlockedLevel < level)
            Win(300, 3);
        Sync();
    }

    private void WinPoints(int points)
    {
        EventCredits.LevelWon(new WonLevel(new LevelRecord { LevelNo = 60 }, "", true, 0, 0, 0, points, 0));
        Stage.Run(1);
    }

    private static Row? PlaceOf(string player, int tournament) =>
        Online
            .Current.Services.Tables.Load(
                "PL_Tournamentslot",
                new Row { ["Unique_Id"] = player, ["Tournament_Id"] = $"{tournament}" }
            )
            .GetAwaiter()
            .GetResult();

    private static void DeletePlace(string player, int tournament) =>
        Online
            .Current.Services.Tables.Delete(
                "PL_Tournamentslot",
                new Row { ["Unique_Id"] = player, ["Tournament_Id"] = $"{tournament}" }
            )
            .GetAwaiter()
            .GetResult();

    private static void SaveRow(string table, Row row) =>
        Online.Current.Services.Tables.Save(table, row).GetAwaiter().GetResult();

    private static void WriteScore(int points) =>
        Online
            .Current.Services.Tables.Update(
                "PL_Tournamentslot",
                new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = $"{Blasts.TournamentId}" },
                [Platform.Change.Set("Score", points)]
            )
            .GetAwaiter()
            .GetResult();

    [Fact]
    public void A_prize_taken_on_one_lifts_the_player_on_both()
    {
        Begin("a");
        WinPoints(30);
        Go("b");
        Assert.True(Blasts.IsRunning);
        Go("a");
        Blasts.AddScore(5000);
        Time.Advance(90 * Hour);
        Go("a");
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        LeagueManager.Instance.ApplyResult();
        Stage.Run(1);
        Assert.Equal((LeagueType.Silver, "Silver"), (League, OwnRow.Text("CurrentLeague")));
        var coins = UserProfile.CoinBalance;
        foreach (var device in (string[])["b", "a", "b"])
        {
            Go(device);
            Assert.Equal(
                (device, LeagueType.Silver, "Silver", coins, false),
                (
                    device,
                    League,
                    OwnRow.Text("CurrentLeague"),
                    UserProfile.CoinBalance,
                    Settings.Has(LeagueManager.NewsKey)
                )
            );
        }
    }

    /// <summary>The cloud has not heard of the first one's league when the other one, or nobody, changes it.</summary>
    [Theory]
    [InlineData(LeagueType.Silver, LeagueType.Gold, LeagueType.Gold)]
    [InlineData(LeagueType.Gold, LeagueType.Silver, LeagueType.Gold)]
    [InlineData(LeagueType.Bronze, null, LeagueType.Bronze)]
    public void An_unsent_league_undoes_no_rise(LeagueType unsent, LeagueType? elsewhere, LeagueType expected)
    {
        Begin("a", 5);
        Gateway.SendLeague(elsewhere is null ? LeagueType.Silver : LeagueType.Bronze);
        Stage.Run(1);
        Sync();
        Online.Switches.Offline = true;
        Gateway.SendLeague(unsent);
        Stage.Run(1);
        if (elsewhere is { } other)
        {
            Go("b");
            Gateway.SendLeague(other);
            Stage.Run(1);
        }

        foreach (var device in (string[])["a", "b"])
        {
            Go(device);
            Assert.Equal((device, expected, $"{expected}"), (device, League, OwnRow.Text("CurrentLeague")));
        }
    }

    /// <summary>On one device a tournament has waited for weeks. Meanwhile she has risen with the other.</summary>
    [Fact]
    public void An_old_place_pays_its_prize_and_moves_no_league()
    {
        Begin("a");
        WinPoints(30);
        Blasts.AddScore(5000);
        Stage.Run(1);
        Time.Advance(15 * 24 * Hour);
        Go("b");
        Gateway.SendLeague(LeagueType.Gold);
        Stage.Run(1);
        Go("a");
        // The places are those of its own league.
        Assert.Equal(
            (LeagueType.Bronze, 1, true, 0),
            (League, Blasts.OwnRank, Blasts.Players.Count > 20, LeagueManager.Instance.ResultChange)
        );
        Sync();
        Assert.Equal(LeagueType.Bronze, League);
        var coins = UserProfile.CoinBalance;
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        LeagueManager.Instance.ApplyResult();
        Stage.Run(1);
        Assert.True(UserProfile.CoinBalance > coins);
        Assert.Equal((LeagueType.Gold, "Gold"), (League, OwnRow.Text("CurrentLeague")));
    }

    [Fact]
    public void Points_of_both_count()
    {
        Begin("a");
        WinPoints(60);
        Go("b");
        Assert.Equal(60, Blasts.OwnScore);
        // The other one goes on at the same time.
        WriteScore(110);
        Gateway.LookForEvents();
        Stage.Run(1);
        WinPoints(50);
        Assert.Equal(160, Blasts.OwnScore);
        Go("a");
        Assert.Equal(160, Blasts.OwnScore);
    }

    [Fact]
    public void A_prize_that_cannot_be_written_down_is_not_taken()
    {
        Begin("a");
        WinPoints(30);
        Blasts.AddScore(5000);
        Time.Advance(90 * Hour);
        Go("a");
        var coins = UserProfile.CoinBalance;
        PlayerFiles.Current.Flush();
        var barrier = Directory.CreateDirectory(Path.Combine(Stage.DataFolder!, "settings.json.new")).FullName;
        var told = CloudGateway.RequestStatus.Success;
        Blasts.ClaimPrize(status => told = status);
        Stage.Run(1);
        Assert.Equal((CloudGateway.RequestStatus.Failure, coins), (told, UserProfile.CoinBalance));
        Directory.Delete(barrier);
        Go("a");
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        Assert.True(UserProfile.CoinBalance > coins);
    }

    /// <summary>One start with a clock that is some days behind.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(20)]
    public void A_prize_outlives_a_clock_that_was_wrong_once(int days)
    {
        Begin("a");
        WinPoints(30);
        Blasts.AddScore(5000);
        Time.Advance(90 * Hour);
        Go("a");
        Assert.True(Blasts.ShouldShowRewardScreen);
        var now = Time.UtcNow;
        Time.SetDevice(now.AddDays(-days));
        Go("a");
        Assert.False(Blasts.ShouldShowRewardScreen);
        Time.SetDevice(now);
        Go("a");
        Assert.True(Blasts.ShouldShowRewardScreen && Blasts.Prizes.Count > 0);
        var coins = UserProfile.CoinBalance;
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        Assert.True(UserProfile.CoinBalance > coins);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(20)]
    [InlineData(400)]
    public void Events_outlive_a_clock_that_was_wrong_once(int days)
    {
        Begin("a");
        Settings.SetText("TrophyStatus", "3_59");
        Time.Advance(Hour);
        Go("a");
        var before = Running();
        Assert.Contains("3_59 True True 3", before);
        var now = Time.UtcNow;
        Time.SetDevice(now.AddDays(-days));
        Go("a");
        Assert.Contains("3_59 True True 3", Running());
        // Meanwhile none lasts longer than four days, whatever the clock says next.
        Time.SetDevice(now.AddDays(-days - 30));
        Go("a");
        Assert.InRange(TrophyClock.Instance.RemainingTime / Hour, 95, 96);
        Time.SetDevice(now);
        Go("a");
        Assert.Equal(before, Running());

        static string Running() =>
            string.Join(
                ' ',
                Settings.GetText("TrophyStatus"),
                TrophyTournamentManager.Instance.IsRunning,
                LevelTournamentManager.Instance.AreLevelsOpen,
                LevelGiftEventController.Instance.GiftBoxes.Count,
                Hours(TrophyClock.Instance.RemainingTime),
                Hours(LevelTournamentClock.Instance.RemainingTime),
                Hours(LevelGiftEventClock.Instance.RemainingTime)
            );

        static double Hours(double seconds) => Math.Round(seconds / Hour);
    }

    /// <summary>
    /// They got lost on their way; or the place that they earn was made already, by a request whose answer never came.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Points_that_have_not_arrived_are_told_again(bool hasPlace)
    {
        Begin("a");
        var tournament = Settings.GetText("League_BlastTournamentID");
        if (hasPlace)
        {
            var now = WorldTime.Write(Time.UtcNow);
            Gateway.InsertLeaguePlace(
                new LeaguePlaceRow
                {
                    PlayerId = UserProfile.PlayerId,
                    TournamentId = tournament,
                    TournamentName = "Blast",
                    League = "Bronze",
                    StartTime = now,
                    EndTime = WorldTime.Write(Time.UtcNow.AddDays(1)),
                    SlotTime = "1" + now,
                    Slot = 1,
                    Score = 20,
                },
                _ => { }
            );
        }
        else
        {
            WinPoints(30);
            (Online.Switches.FailNext, Online.Switches.FailOnly) = (1, "count in PL_Tournamentslot");
        }

        WinPoints(40);
        if (!hasPlace)
            Go("a");
        var expected = hasPlace ? 40 : 70;
        Assert.Equal(
            (expected, expected),
            (Blasts.OwnScore, PlaceOf(UserProfile.PlayerId, tournament.ToIntOrDefault(0))?.Number("Score"))
        );
    }

    /// <summary>
    /// She has taken the prize on the other device, after this one had asked for it in vain or shown that it waits.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_prize_taken_elsewhere_changes_nothing_here(bool hasAsked)
    {
        Begin("a");
        WinPoints(30);
        Blasts.AddScore(5000);
        Stage.Run(1);
        Go("b");
        Time.Advance(90 * Hour);
        Go("b");
        Assert.True(Blasts.ShouldShowRewardScreen);
        if (hasAsked)
        {
            (Online.Switches.FailNext, Online.Switches.FailOnly) = (1, "take a prize");
            Blasts.ClaimPrize(null);
            Stage.Run(1);
        }

        Go("a");
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        LeagueManager.Instance.ApplyResult();
        Gateway.SendLeague(LeagueType.Gold);
        Stage.Run(1);
        Sync();
        var coins = UserProfile.CoinBalance;
        Go("b");
        Assert.Equal(
            (coins, LeagueType.Gold, 0, false),
            (UserProfile.CoinBalance, League, LeagueManager.Instance.ResultChange, Settings.Has(LeagueManager.NewsKey))
        );
    }

    /// <summary>It is taken while this device shows it; or by this one, and the answer got lost.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_prize_shown_on_two_devices_is_paid_once(bool isTakenHere)
    {
        Begin("a");
        WinPoints(30);
        Blasts.AddScore(5000);
        Time.Advance(90 * Hour);
        Go("a");
        var (coins, told) = (UserProfile.CoinBalance, CloudGateway.RequestStatus.Failure);
        if (isTakenHere)
        {
            Online.Switches.Delay = 12;
            Blasts.ClaimPrize(null);
            Stage.Run(11);
            Online.Switches.Delay = 0;
        }
        else
        {
            SaveRow(
                "PL_Tournamentslot",
                new Row
                {
                    ["Unique_Id"] = UserProfile.PlayerId,
                    ["Tournament_Id"] = $"{Blasts.TournamentId}",
                    ["isClaim"] = 1,
                    ["ClaimedBy"] = "b",
                }
            );
        }

        Assert.True(Blasts.ShouldShowRewardScreen);
        Blasts.ClaimPrize(status => told = status);
        Stage.Run(1);
        Assert.Equal(
            (isTakenHere, false, false),
            (UserProfile.CoinBalance > coins, Blasts.ShouldShowRewardScreen, told == CloudGateway.RequestStatus.Failure)
        );
    }

    /// <summary>
    /// A guest who has come as far has logged in as her elsewhere, while this device shows the prize or before it looks
    /// for her place.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_prize_is_paid_although_the_players_row_has_ended(bool isShown)
    {
        Begin("a");
        WinPoints(30);
        Blasts.AddScore(5000);
        if (isShown)
        {
            Time.Advance(90 * Hour);
            Go("a");
        }

        var (coins, tournament, ended) = (UserProfile.CoinBalance, Blasts.TournamentId, UserProfile.PlayerId);
        var place = PlaceOf(ended, tournament)!;
        SaveRow("PL_UserProfile", new Row(OwnRow) { ["Unique_Id"] = "goes-on" });
        Change(ended, Platform.Change.Set("GoesOnAs", "goes-on"));
        SaveRow("PL_Tournamentslot", new Row(place) { ["Unique_Id"] = "goes-on" });
        DeletePlace(ended, tournament);
        if (!isShown)
        {
            Gateway.LookForEvents();
            Stage.Run(3);
            Time.Advance(90 * Hour);
            Go("a");
        }

        var told = CloudGateway.RequestStatus.Failure;
        Blasts.ClaimPrize(status => told = status);
        Stage.Run(5);
        Assert.Equal(
            (CloudGateway.RequestStatus.Success, "goes-on", true),
            (told, UserProfile.PlayerId, UserProfile.CoinBalance > coins)
        );
    }

    /// <summary>Level 10 lies in the first land, 60 further on.</summary>
    [Fact]
    public void A_second_device_that_is_ahead_keeps_its_events()
    {
        Begin("a", 10);
        Play("b");
        while (UserProfile.LastUnlockedLevel < 60)
            Win(300, 3);
        Sync();
        var id = UserProfile.PlayerId;
        WinPoints(30);
        Settings.SetText("TrophyStatus", "3_59");
        Assert.True(Blasts.IsRunning);
        Online.Switches.LogsInAs = ann;
        FacebookManager.Instance.Login();
        Stage.Run(4);
        Assert.Equal((id, true, "3_59"), (UserProfile.PlayerId, Blasts.IsRunning, Settings.GetText("TrophyStatus")));
    }

    /// <summary>A guest is in a tournament, and the account that they log in to has come further.</summary>
    [Fact]
    public void Places_and_the_higher_league_go_along_when_two_rows_become_one()
    {
        Begin("a", 70);
        Play("b");
        while (UserProfile.LastUnlockedLevel < 60)
            Win(300, 3);
        Sync();
        WinPoints(30);
        Blasts.AddScore(5000);
        Gateway.SendLeague(LeagueType.Gold);
        Stage.Run(1);
        var (ended, tournament) = (UserProfile.PlayerId, Blasts.TournamentId);
        Online.Switches.LogsInAs = ann;
        FacebookManager.Instance.Login();
        Stage.Run(4);
        Sync();
        Assert.NotEqual(ended, UserProfile.PlayerId);
        Assert.Equal(
            ("Gold", 5030, true),
            (
                OwnRow.Text("CurrentLeague"),
                PlaceOf(UserProfile.PlayerId, tournament)?.Number("Score"),
                PlaceOf(ended, tournament) is null
            )
        );
        Go("a");
        Assert.Equal((true, 5030), (Blasts.IsRunning, Blasts.OwnScore));
    }

    /// <summary>
    /// The coins wait in her row when she logs in as a guest who has come further. She has spent more than she ever
    /// bought.
    /// </summary>
    [Fact]
    public void Granted_coins_go_along_when_two_rows_become_one()
    {
        Begin("a", 3);
        UserProfile.AddCoins(100, source: "Free");
        UserProfile.SpendCoins(90);
        Sync();
        var (account, granted) = (UserProfile.PlayerId, 50);
        Change(account, Platform.Change.Set("GoldsToAdd", granted));
        Play("b");
        while (UserProfile.LastUnlockedLevel < 9)
            Win(300, 3);
        Sync();
        var coins = UserProfile.CoinBalance;
        Go("b");
        Sync();
        Assert.NotEqual(account, UserProfile.PlayerId);
        Assert.Equal((coins + granted, granted), (UserProfile.CoinBalance, UserProfile.GetPurchasedCoins()));
        Go("a");
        Assert.Equal(coins + granted, UserProfile.CoinBalance);
    }

    /// <summary>Two devices have closed each other's row in the same moment. The first id goes on.</summary>
    [Fact]
    public void A_place_stays_when_its_row_is_opened_again()
    {
        Begin("a");
        WinPoints(30);
        var (id, tournament) = (UserProfile.PlayerId, Blasts.TournamentId);
        SaveRow("PL_UserProfile", new Row(OwnRow) { ["Unique_Id"] = "~", ["GoesOnAs"] = id });
        Change(id, Platform.Change.Set("GoesOnAs", "~"));
        Sync();
        Assert.Equal((id, 30), (UserProfile.PlayerId, PlaceOf(id, tournament)?.Number("Score")));
    }

    /// <summary>
    /// The treasure of the first land waits on one device, and a level is won on the other. On a third one it was never
    /// theirs.
    /// </summary>
    [Fact]
    public void A_treasure_waits_where_its_land_was_finished()
    {
        Begin("a", 5);
        var last = Profile.Episodes[0].LastLevel;
        while (UserProfile.LastUnlockedLevel <= last)
            Win(300, 3);
        Sync();
        Assert.Equal(0, Taken(1));
        Go("b");
        Assert.Equal(1, Taken(1));
        Win(300);
        Sync();
        Go("a");
        Assert.Equal((last + 2, 0), (UserProfile.LastUnlockedLevel, Taken(1)));
        // A guest with progress of their own joins in.
        Play("c");
        for (var level = 0; level < 3; level++)
            Win(100);
        Sync();
        Online.Switches.LogsInAs = ann;
        FacebookManager.Instance.Login();
        Stage.Run(4);
        Sync();
        Assert.Equal((last + 2, 1), (UserProfile.LastUnlockedLevel, Taken(1)));

        static int Taken(int land) => Settings.GetInt(EpisodeRewards.TakenKey(land));
    }

    /// <summary>Her last level lies in a land that this device has yet to hear of.</summary>
    [Fact]
    public void Old_treasures_do_not_return_on_a_new_device()
    {
        Begin("a", 5);
        var (total, id) = (UserProfile.TotalLevels, UserProfile.PlayerId);
        Change(id, Platform.Change.Set("LastUnlockedLevel", total + 5));
        SaveRow(
            "PL_LevelData",
            new Row
            {
                ["Unique_Id"] = id,
                ["LevelNo"] = total + 4,
                ["LevelScore"] = 300,
                ["LevelStar"] = 3,
            }
        );
        Go("b");
        Stage.Run(20);
        Assert.DoesNotContain(Enumerable.Range(1, total / UserProfile.LevelsPerEpisode), land =>
            Settings.GetInt(EpisodeRewards.TakenKey(land)) == 0
        );
    }

    /// <summary>
    /// She has asked for erasure on both devices, and taken it back on one. The other one, which may still have to tell
    /// of its own, sleeps for some days.
    /// </summary>
    [Theory]
    [InlineData(true, false, 9)]
    [InlineData(true, true, 9)]
    [InlineData(true, true, 1)]
    [InlineData(false, false, 9)]
    public void A_wish_for_erasure_taken_back_elsewhere_erases_nothing(bool isTakenBack, bool isUnsent, int days)
    {
        Begin("a", 5);
        if (isUnsent)
            (Online.Switches.FailNext, Online.Switches.FailOnly) = (1, "tell PL_UserProfile");
        Ask();
        Go("b");
        Ask();
        if (isTakenBack)
            ErasureRequest.Instance.Withdraw(_ => { });
        Stage.Run(1);
        Time.Advance(days * 24 * Hour);
        Go("a", false);
        var ends = 0;
        PlayerErasure.StartAgain = () => ends++;
        ErasureWatch.Instance.Begin();
        Stage.Run(1);
        Assert.Equal((isTakenBack, !isTakenBack), (ends == 0, ErasureRequest.IsPending));

        void Ask()
        {
            ErasureRequest.Instance.Ask(_ => { });
            Stage.Run(1);
        }
    }

    /// <summary>
    /// She has asked on one of them. After that day neither brings anything back, however slow the cloud is.
    /// </summary>
    [Theory]
    [InlineData("a")]
    [InlineData("b")]
    public void What_was_erased_returns_from_no_device(string first)
    {
        Begin("a", 5);
        Go("b");
        Go("a");
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        var (player, deadline) = (UserProfile.PlayerId, ErasureRequest.Deadline);
        Go("b");
        Assert.Equal((player, deadline), (UserProfile.PlayerId, ErasureRequest.Deadline));
        Time.Advance(9 * 24 * Hour);
        foreach (var device in (string[])[first, first == "a" ? "b" : "a"])
        {
            Play(device);
            var ends = 0;
            PlayerErasure.StartAgain = () => ends++;
            Online.Switches.Delay = 1;
            ErasureWatch.Instance.Begin();
            Sync();
            Stage.Run(10);
            Assert.Equal((device, 1), (device, ends));
            AssertNothingIsKnownOf(player);
        }
    }

    /// <summary>
    /// The other device had no network when it began, and can't know yet whether the wish still holds. Then she plays
    /// on, or somebody else logs in.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_erased_is_not_told_anew_by_a_device_that_was_offline(bool leaves)
    {
        Begin("a", 5);
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        var player = UserProfile.PlayerId;
        Go("b");
        Time.Advance(9 * 24 * Hour);
        Play("a");
        PlayerErasure.StartAgain = () => { };
        ErasureWatch.Instance.Begin();
        Stage.Run(2);
        Play("b");
        Online.Switches.Offline = true;
        ErasureWatch.Instance.Begin();
        Stage.Run(15);
        Online.Switches.Offline = false;
        if (leaves)
        {
            FacebookManager.Instance.Logout();
            Online.Switches.LogsInAs = new Person("700000000000002", "Ben", "neighbour-2");
            FacebookManager.Instance.Login();
        }
        else
            Gateway.UpdateLevel(UserProfile.LevelRecords[^1]);
        Stage.Run(4);
        AssertNothingIsKnownOf(player);
    }

    private static void AssertNothingIsKnownOf(string player) =>
        Assert.DoesNotContain(CloudTables.All.Keys, table =>
            Online
                .Current.Services.Tables.Scan(table)
                .GetAwaiter()
                .GetResult()
                .Rows.Any(row => row.Text("Unique_Id") == player)
        );

    /// <summary>
    /// She has asked on one, and changes her mind on the other. Both follow, also if one hears of it late.
    /// </summary>
    [Fact]
    public void A_wish_for_erasure_is_taken_back_on_any_device()
    {
        Begin("a", 5);
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        Go("b");
        Assert.True(ErasureRequest.IsPending);
        ErasureRequest.Instance.Withdraw(_ => { });
        Stage.Run(1);
        Sync();
        Assert.False(ErasureRequest.IsPending);
        Go("a");
        Assert.False(ErasureRequest.IsPending);
        Time.Advance(24 * Hour);
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        Go("b");
        Assert.True(ErasureRequest.IsPending);
    }

    /// <summary>
    /// She has taken it back where she asked. This device, which had only heard of it, has no network on the day, or
    /// somebody else plays.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wish_for_erasure_that_was_only_heard_of_erases_nothing_unasked(bool isAway)
    {
        Begin("a", 5);
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        Go("b");
        Assert.True(ErasureRequest.IsPending);
        Profile.SetPowerCount(7, 9);
        if (isAway)
        {
            FacebookManager.Instance.Logout();
            Online.Switches.LogsInAs = new Person("700000000000002", "Ben", "neighbour-2");
            FacebookManager.Instance.Login();
            Stage.Run(4);
            Assert.False(ErasureRequest.IsPending);
        }

        Go("a");
        ErasureRequest.Instance.Withdraw(_ => { });
        Stage.Run(1);
        Time.Advance(9 * 24 * Hour);
        Play("b");
        var ends = 0;
        PlayerErasure.StartAgain = () => ends++;
        Online.Switches.Offline = !isAway;
        ErasureWatch.Instance.Begin();
        Stage.Run(15);
        FacebookManager.Instance.Logout();
        Go("b");
        ErasureWatch.Instance.Begin();
        Stage.Run(2);
        Assert.Equal(
            (0, 5, 9, false),
            (ends, UserProfile.LastUnlockedLevel, Profile.GetPowerCount(7), ErasureRequest.IsPending)
        );
    }

    /// <summary>Its day is over, the cloud is slow to say whether it holds, and the reminder has a button.</summary>
    [Fact]
    public void A_wish_for_erasure_taken_back_at_the_last_moment_erases_nothing()
    {
        Begin("a", 5);
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        Time.Advance(9 * 24 * Hour);
        Go("a", false);
        var ends = 0;
        PlayerErasure.StartAgain = () => ends++;
        (Online.Switches.FailNext, Online.Switches.FailSilently, Online.Switches.FailOnly) = (1, true, "see whether");
        ErasureWatch.Instance.Begin();
        Stage.Run(1);
        ErasureRequest.Instance.Withdraw(_ => { });
        Stage.Run(15);
        Assert.Equal((0, false), (ends, ErasureRequest.IsPending));
    }

    /// <summary>
    /// She has taken it back on the other one, and perhaps asked anew days later. The first one hears nothing before
    /// its day is over, or not even then.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Only_the_last_wish_for_erasure_counts(bool asksAnew, bool isOffline)
    {
        Begin("a", 5);
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        Go("b");
        ErasureRequest.Instance.Withdraw(_ => { });
        Stage.Run(1);
        Time.Advance(4 * 24 * Hour);
        if (asksAnew)
            ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        var last = ErasureRequest.Deadline;
        Time.Advance(4 * 24 * Hour);
        Play("a");
        var ends = 0;
        PlayerErasure.StartAgain = () => ends++;
        Online.Switches.Offline = isOffline;
        ErasureWatch.Instance.Begin();
        Stage.Run(15);
        Online.Switches.Offline = false;
        Sync();
        Assert.Equal((0, last), (ends, ErasureRequest.Deadline));
    }

    /// <summary>
    /// A guest asks, and logs in to her account. If it has come further, the wish ends with the guest's row; otherwise
    /// that row goes on, and the wish is hers.
    /// </summary>
    [Theory]
    [InlineData(9)]
    [InlineData(3)]
    public void A_guests_wish_for_erasure_belongs_to_their_row(int level)
    {
        Play("a");
        var people = Online.Current.World.People;
        ann = people.Add("Ann", "neighbour-1", "");
        Begin("a", 5);
        Play("b");
        while (UserProfile.LastUnlockedLevel < level)
            Win(300, 3);
        Sync();
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        Go("b");
        Go("a", false);
        var isHers = level > 5;
        Assert.Equal(isHers, ErasureRequest.IsPending);
        Time.Advance(9 * 24 * Hour);
        Play("a");
        var ends = 0;
        PlayerErasure.StartAgain = () => ends++;
        ErasureWatch.Instance.Begin();
        Sync();
        Assert.Equal((isHers ? 1 : 0, !isHers), (ends, Online.Current.World.People.FriendsOf(ann.Id).Count > 5));
    }

    [Fact]
    public void No_advertising_comes_along()
    {
        Begin("a", 5);
        var product = PurchaseManager.Instance.FindProduct(AdRemoval.Product)!;
        Gateway.InsertPurchase(new BoughtProduct(product, "GPA.1", true), null);
        Settings.SetInt("TotalInAppCount", 1);
        Sync();
        Go("b");
        Assert.True(AdRemoval.IsOwned);
    }
}
