using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// One player on two devices: her points, prizes and league are hers wherever she plays, and pay once.
/// </summary>
public sealed class TwoDevicesTests : TwoDevicesTest
{
    /// <summary>Seconds after the beginning of a tournament. It lasts 76 hours.</summary>
    private const int AfterTheEnd = 90 * Hour;

    private static LeagueType League => LeagueManager.Instance.League;

    /// <summary>Ann has a place in the tournament on her laptop, and nobody will catch up with her.</summary>
    private void TakeTheLead()
    {
        BeginOnLaptop();
        WinPoints(30);
        Blasts.AddScore(5000);
    }

    /// <summary>Her laptop shows the prize of the first place.</summary>
    private void WinTournament()
    {
        TakeTheLead();
        Time.Advance(AfterTheEnd);
        Go("laptop");
    }

    private void ClaimPrize()
    {
        Blasts.ClaimPrize(null);
        Stage.Run(1);
    }

    /// <summary>What a window does once the prize is taken: the league of the player changes.</summary>
    private void ApplyResult()
    {
        LeagueResult.Apply();
        Stage.Run(1);
    }

    private void SendLeague(LeagueType league)
    {
        LeagueInCloud.Send(league);
        Stage.Run(1);
    }

    private static void AssertLeague(LeagueType expected)
    {
        Assert.Equal(expected, League);
        Assert.Equal($"{expected}", OwnRow.Text("CurrentLeague"));
    }

    // ---- Leagues ----

    [Fact]
    public void A_prize_taken_on_one_lifts_the_player_on_both()
    {
        BeginOnLaptop();
        WinPoints(30);
        Go("desktop");
        Assert.True(Blasts.IsRunning);

        Go("laptop");
        Blasts.AddScore(5000);
        Time.Advance(AfterTheEnd);
        Go("laptop");
        ClaimPrize();
        ApplyResult();
        AssertLeague(LeagueType.Silver);

        // Wherever she goes now, she has risen by one league and been paid once, and is not told again.
        var coins = Wallet.Balance;
        foreach (var device in (string[])["desktop", "laptop", "desktop"])
        {
            Go(device);
            AssertLeague(LeagueType.Silver);
            Assert.Equal((device, coins), (device, Wallet.Balance));
            Assert.False(Settings.Has(StoredLeagueResult.UntoldKey));
        }
    }

    /// <param name="unsent">League of the laptop, of which the cloud has not heard.</param>
    /// <param name="elsewhere">League to which the desktop moves her meanwhile; null if she does not play
    /// there.</param>
    /// <param name="expected">Her league on both devices afterwards.</param>
    [Theory]
    [InlineData(LeagueType.Silver, LeagueType.Gold, LeagueType.Gold)]
    [InlineData(LeagueType.Gold, LeagueType.Silver, LeagueType.Gold)]
    [InlineData(LeagueType.Bronze, null, LeagueType.Bronze)]
    public void An_unsent_league_undoes_no_rise(LeagueType unsent, LeagueType? elsewhere, LeagueType expected)
    {
        BeginOnLaptop(level: 5);
        SendLeague(elsewhere is null ? LeagueType.Silver : LeagueType.Bronze);
        Sync();
        Online.Switches.Offline = true;
        SendLeague(unsent);

        if (elsewhere is { } other)
        {
            Go("desktop");
            SendLeague(other);
        }

        foreach (var device in (string[])["laptop", "desktop"])
        {
            Go(device);
            AssertLeague(expected);
        }
    }

    /// <summary>On one device a tournament has waited for weeks. Meanwhile she has risen with the other.</summary>
    [Fact]
    public void An_old_place_pays_its_prize_and_moves_no_league()
    {
        TakeTheLead();
        Stage.Run(1);
        Time.Advance(15 * Day);
        Go("desktop");
        SendLeague(LeagueType.Gold);

        // The laptop shows the old tournament, with the rivals of the league in which she was then.
        Go("laptop");
        Assert.Equal(LeagueType.Bronze, League);
        Assert.Equal(1, Blasts.OwnRank);
        Assert.True(Blasts.Players.Count > 20);
        Assert.Equal(LeagueChange.Stays, StoredLeagueResult.Change);
        Sync();
        Assert.Equal(LeagueType.Bronze, League);

        var coins = Wallet.Balance;
        ClaimPrize();
        ApplyResult();
        Assert.True(Wallet.Balance > coins);
        AssertLeague(LeagueType.Gold);
    }

    // ---- Points ----

    [Fact]
    public void Points_of_both_count()
    {
        BeginOnLaptop();
        WinPoints(60);
        Go("desktop");
        Assert.Equal(60, Blasts.OwnScore);

        // The laptop goes on at the same time, and has written 50 more when the desktop adds 50 of its own.
        var place = PlaceKey(UserProfile.PlayerId, Blasts.TournamentId);
        SaveRow("PL_Tournamentslot", new Row(place) { ["Score"] = 60 + 50 });
        EventSearch.LookForAll();
        Stage.Run(1);
        WinPoints(50);
        Assert.Equal(160, Blasts.OwnScore);

        Go("laptop");
        Assert.Equal(160, Blasts.OwnScore);
    }

    /// <param name="hasPlace">
    /// A request has made her place already, and its answer never came. Otherwise points get lost on their way.
    /// </param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Points_that_have_not_arrived_are_told_again(bool hasPlace)
    {
        BeginOnLaptop();
        var tournament = Settings.GetText("League_BlastTournamentID");
        if (hasPlace)
        {
            MakePlace(tournament);
            WinPoints(40);
        }
        else
        {
            WinPoints(30);
            Online.Switches.Read("fail 1 count in PL_Tournamentslot");
            WinPoints(40);
            Go("laptop");
        }

        var expected = hasPlace ? 40 : 30 + 40;
        Assert.Equal(expected, Blasts.OwnScore);
        Assert.Equal(expected, PlaceOf(UserProfile.PlayerId, tournament.ToIntOrDefault(0))?.Number("Score"));
    }

    private void MakePlace(string tournament)
    {
        var now = WorldTime.Write(Time.UtcNow);
        NewLeaguePlace.Insert(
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

    // ---- Prizes ----

    [Fact]
    public void A_prize_that_cannot_be_written_down_is_not_taken()
    {
        WinTournament();
        var coins = Wallet.Balance;

        // The new settings cannot be written where a folder of their name stands.
        PlayerFiles.Current.Flush();
        var barrier = Directory.CreateDirectory(Path.Combine(Stage.DataFolder!, "settings.json.new"));
        var status = RequestStatus.Success;
        Blasts.ClaimPrize(answer => status = answer);
        Stage.Run(1);
        Assert.Equal(RequestStatus.Failure, status);
        Assert.Equal(coins, Wallet.Balance);

        barrier.Delete();
        Go("laptop");
        ClaimPrize();
        Assert.True(Wallet.Balance > coins);
    }

    /// <summary>The game is started once while the clock is some days behind.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(20)]
    public void A_prize_outlives_a_clock_that_was_wrong_once(int daysBehind)
    {
        WinTournament();
        Assert.True(Blasts.ShouldShowRewardScreen);

        var now = Time.UtcNow;
        Time.SetDevice(now.AddDays(-daysBehind));
        Go("laptop");
        Assert.False(Blasts.ShouldShowRewardScreen);

        Time.SetDevice(now);
        Go("laptop");
        Assert.True(Blasts.ShouldShowRewardScreen && Blasts.Prizes.Count > 0);
        var coins = Wallet.Balance;
        ClaimPrize();
        Assert.True(Wallet.Balance > coins);
    }

    /// <summary>She takes the prize on her laptop. The desktop has shown before that it waits.</summary>
    /// <param name="hasAsked">She has tried to take it on the desktop, too, in vain.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_prize_taken_elsewhere_changes_nothing_here(bool hasAsked)
    {
        TakeTheLead();
        Stage.Run(1);
        Go("desktop");
        Time.Advance(AfterTheEnd);
        Go("desktop");
        Assert.True(Blasts.ShouldShowRewardScreen);
        if (hasAsked)
        {
            Online.Switches.Read("fail 1 take a prize");
            ClaimPrize();
        }

        Go("laptop");
        ClaimPrize();
        LeagueResult.Apply();
        SendLeague(LeagueType.Gold);
        Sync();
        var coins = Wallet.Balance;

        Go("desktop");
        Assert.Equal(coins, Wallet.Balance);
        Assert.Equal(LeagueType.Gold, League);
        Assert.Equal(LeagueChange.Stays, StoredLeagueResult.Change);
        Assert.False(Settings.Has(StoredLeagueResult.UntoldKey));
    }

    /// <param name="isTakenHere"> The laptop has taken the prize, and the answer got lost; otherwise the desktop takes
    /// it while the laptop shows it. </param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_prize_shown_on_two_devices_is_paid_once(bool isTakenHere)
    {
        WinTournament();
        var coins = Wallet.Balance;
        if (isTakenHere)
        {
            Online.Switches.Delay = 12;
            Blasts.ClaimPrize(null);
            Stage.Run(11);
            Online.Switches.Delay = 0;
        }
        else
        {
            var place = PlaceKey(UserProfile.PlayerId, Blasts.TournamentId);
            SaveRow("PL_Tournamentslot", new Row(place) { ["isClaim"] = 1, ["ClaimedBy"] = "desktop" });
        }

        Assert.True(Blasts.ShouldShowRewardScreen);
        var status = RequestStatus.Failure;
        Blasts.ClaimPrize(answer => status = answer);
        Stage.Run(1);
        Assert.Equal(isTakenHere, Wallet.Balance > coins);
        Assert.False(Blasts.ShouldShowRewardScreen);
        Assert.NotEqual(RequestStatus.Failure, status);
    }

    /// <summary>
    /// A guest who has come as far has logged in as her elsewhere: from now on another row in the cloud is hers.
    /// </summary>
    /// <param name="isShown">The laptop shows the prize by then; otherwise the tournament still runs.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_prize_is_paid_although_the_players_row_has_ended(bool isShown)
    {
        TakeTheLead();
        if (isShown)
        {
            Time.Advance(AfterTheEnd);
            Go("laptop");
        }

        var coins = Wallet.Balance;
        MoveRowTo("goes-on");
        if (!isShown)
        {
            EventSearch.LookForAll();
            Stage.Run(3);
            Time.Advance(AfterTheEnd);
            Go("laptop");
        }

        var status = RequestStatus.Failure;
        Blasts.ClaimPrize(answer => status = answer);
        Stage.Run(5);
        Assert.Equal(RequestStatus.Success, status);
        Assert.Equal("goes-on", UserProfile.PlayerId);
        Assert.True(Wallet.Balance > coins);
    }

    /// <summary>The player's progress and place go on under another id, as another device would do it.</summary>
    private static void MoveRowTo(string heir)
    {
        var (ended, tournament) = (UserProfile.PlayerId, Blasts.TournamentId);
        var place = PlaceOf(ended, tournament)!;
        SaveRow("PL_UserProfile", new Row(OwnRow) { ["Unique_Id"] = heir });
        Change(ended, Platform.Change.Set("GoesOnAs", heir));
        SaveRow("PL_Tournamentslot", new Row(place) { ["Unique_Id"] = heir });
        Tables.Delete("PL_Tournamentslot", PlaceKey(ended, tournament)).Wait();
    }
}
