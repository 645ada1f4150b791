using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>A player's points and league are hers on both of her devices.</summary>
public sealed class LeagueOnTwoDevicesTests : LeagueOnTwoDevicesTest
{
    [Fact]
    public void Points_of_both_count()
    {
        const int first = 60,
            onLaptop = 50,
            onDesktop = 40;
        BeginOnLaptop();
        WinPoints(first);
        Go("desktop");
        Assert.Equal(first, Blasts.PlayerScore);

        // The laptop goes on at the same time, and has written more when the desktop adds its own.
        var place = PlaceKey(UserProfile.PlayerId, Blasts.TournamentId);
        SaveRow("PL_Tournamentslot", new Row(place) { ["Score"] = first + onLaptop });
        EventSearch.SearchAll();
        Stage.Run(1);
        WinPoints(onDesktop);
        Assert.Equal(first + onLaptop + onDesktop, Blasts.PlayerScore);

        Go("laptop");
        Assert.Equal(first + onLaptop + onDesktop, Blasts.PlayerScore);
    }

    [Fact]
    public void Points_that_were_lost_on_their_way_are_told_again()
    {
        const int lost = 40;
        BeginOnLaptop();
        WinPoints(EnoughToGetIn);
        Online.Switches.Read("fail 1 count in PL_Tournamentslot");
        WinPoints(lost);
        Go("laptop");
        AssertScore(EnoughToGetIn + lost);
    }

    /// <summary>The answer to the first request for a place never came, and the game asks again.</summary>
    [Fact]
    public void Points_count_if_the_cloud_has_made_the_place_already()
    {
        const int won = 40;
        BeginOnLaptop();
        MakePlace(Settings.GetText("League_BlastTournamentID"));
        WinPoints(won);
        AssertScore(won);
    }

    /// <param name="before">Her league when the laptop loses its network.</param>
    /// <param name="unsent">League of the laptop after that, of which the cloud has not heard.</param>
    /// <param name="elsewhere">League to which the desktop moves her meanwhile; null if she does not play
    /// there.</param>
    /// <param name="expected">Her league on both devices afterwards.</param>
    [Theory]
    [InlineData(LeagueType.Bronze, LeagueType.Silver, LeagueType.Gold, LeagueType.Gold)]
    [InlineData(LeagueType.Bronze, LeagueType.Gold, LeagueType.Silver, LeagueType.Gold)]
    [InlineData(LeagueType.Silver, LeagueType.Bronze, null, LeagueType.Bronze)]
    public void An_unsent_league_undoes_no_rise(
        LeagueType before,
        LeagueType unsent,
        LeagueType? elsewhere,
        LeagueType expected
    )
    {
        BeginOnLaptop(level: 5);
        SendLeague(before);
        Sync();
        Online.Switches.IsOffline = true;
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
        Assert.Equal(1, Blasts.PlayerRank);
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

    [Fact]
    public void A_prize_taken_on_one_lifts_the_player_on_both()
    {
        BeginOnLaptop();
        WinPoints(EnoughToGetIn);
        Go("desktop");
        Assert.True(Blasts.IsRunning);

        Go("laptop");
        Blasts.AddScore(EnoughToLead);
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
            Assert.False(Settings.Has(StoredLeagueResult.UnannouncedKey));
        }
    }

    /// <summary>Both the game and the cloud know these points.</summary>
    private static void AssertScore(int expected)
    {
        Assert.Equal(expected, Blasts.PlayerScore);
        Assert.Equal(expected, PlaceOf(UserProfile.PlayerId, Blasts.TournamentId)?.Number("Score"));
    }

    private static void AssertLeague(LeagueType expected)
    {
        Assert.Equal(expected, League);
        Assert.Equal($"{expected}", OwnRow.Text("CurrentLeague"));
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
}
