using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The prize of a tournament waits on both of a player's devices, and is paid once.</summary>
public sealed class PrizeOnTwoDevicesTests : LeagueOnTwoDevicesTest
{
    /// <summary>The id under which Ann's row goes on.</summary>
    private const string Heir = "goes-on";

    [Fact]
    public void A_prize_that_another_device_takes_while_this_one_shows_it_is_not_paid_here()
    {
        WinTournament();
        var coins = Wallet.Balance;
        var place = PlaceKey(UserProfile.PlayerId, Blasts.TournamentId);
        SaveRow("PL_Tournamentslot", new Row(place) { ["isClaim"] = 1, ["ClaimedBy"] = "desktop" });
        ClaimShownPrize();
        Assert.Equal(coins, Wallet.Balance);
    }

    /// <summary>The cloud has written down who took the prize. The game gives up before it hears of that.</summary>
    [Fact]
    public void A_prize_whose_claim_was_never_answered_is_paid_with_the_next_one()
    {
        const int longestWait = 10;
        WinTournament();
        var coins = Wallet.Balance;
        Online.Switches.Delay = longestWait + 2;
        Blasts.ClaimPrize(null);
        Stage.Run(longestWait + 1);
        Online.Switches.Delay = 0;
        ClaimShownPrize();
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
        Assert.True(Blasts.HasWonPrize);
        if (hasAsked)
        {
            Online.Switches.Read("fail 1 take a prize");
            ClaimPrize();
        }

        Go("laptop");
        ClaimPrize();
        ApplyResult();
        Assert.Equal(LeagueType.Silver, League);

        // She rises once more before she returns to the desktop, which still has the old result.
        SendLeague(LeagueType.Gold);
        Sync();
        var coins = Wallet.Balance;

        Go("desktop");
        Assert.Equal(coins, Wallet.Balance);
        Assert.Equal(LeagueType.Gold, League);
        Assert.Equal(LeagueChange.Stays, StoredLeagueResult.Change);
        Assert.False(Settings.Has(StoredLeagueResult.UnannouncedKey));
    }

    /// <summary>Her row ends while the laptop shows the prize.</summary>
    [Fact]
    public void A_shown_prize_is_paid_although_the_players_row_has_ended()
    {
        WinTournament();
        var coins = Wallet.Balance;
        MoveRowToHeir();
        AssertPrizeIsPaid(coins);
    }

    /// <summary>Her row ends while the tournament still runs.</summary>
    [Fact]
    public void A_prize_comes_and_is_paid_although_the_players_row_has_ended_before()
    {
        TakeTheLead();
        var coins = Wallet.Balance;
        MoveRowToHeir();
        EventSearch.SearchAll();
        Stage.Run(3);
        Time.Advance(AfterTheEnd);
        Go("laptop");
        AssertPrizeIsPaid(coins);
    }

    [Fact]
    public void A_prize_that_cannot_be_written_down_is_not_taken()
    {
        WinTournament();
        var coins = Wallet.Balance;

        // The new settings cannot be written where a folder of their name stands.
        PlayerFiles.Current.Flush();
        var folder = Directory.CreateDirectory(Path.Combine(Stage.DataFolder!, "settings.json.new"));
        var status = RequestStatus.Success;
        Blasts.ClaimPrize(answer => status = answer);
        Stage.Run(1);
        Assert.Equal(RequestStatus.Failure, status);
        Assert.Equal(coins, Wallet.Balance);

        folder.Delete();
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
        Assert.True(Blasts.HasWonPrize);

        var now = Time.UtcNow;
        Time.SetDeviceTime(now.AddDays(-daysBehind));
        Go("laptop");
        Assert.False(Blasts.HasWonPrize);

        Time.SetDeviceTime(now);
        Go("laptop");
        Assert.True(Blasts.HasWonPrize && Blasts.Prizes.Count > 0);
        var coins = Wallet.Balance;
        ClaimPrize();
        Assert.True(Wallet.Balance > coins);
    }

    /// <summary>Whether it is paid or not, the prize is done with afterwards.</summary>
    private void ClaimShownPrize()
    {
        Assert.True(Blasts.HasWonPrize);
        var status = RequestStatus.Failure;
        Blasts.ClaimPrize(answer => status = answer);
        Stage.Run(1);
        Assert.False(Blasts.HasWonPrize);
        Assert.NotEqual(RequestStatus.Failure, status);
    }

    private void AssertPrizeIsPaid(int coinsBefore)
    {
        var status = RequestStatus.Failure;
        Blasts.ClaimPrize(answer => status = answer);
        Stage.Run(5);
        Assert.Equal(RequestStatus.Success, status);
        Assert.Equal(Heir, UserProfile.PlayerId);
        Assert.True(Wallet.Balance > coinsBefore);
    }

    /// <summary>
    /// A guest who has come as far logs in as Ann elsewhere: from now on the guest's row in the cloud is hers, with her
    /// progress and her place.
    /// </summary>
    private static void MoveRowToHeir()
    {
        var (ended, tournament) = (UserProfile.PlayerId, Blasts.TournamentId);
        var place = PlaceOf(ended, tournament)!;
        SaveRow("PL_UserProfile", new Row(OwnRow) { ["Unique_Id"] = Heir });
        Change(ended, Platform.Change.Set("GoesOnAs", Heir));
        SaveRow("PL_Tournamentslot", new Row(place) { ["Unique_Id"] = Heir });
        Tables.Delete("PL_Tournamentslot", PlaceKey(ended, tournament)).Wait();
    }
}
