using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// A player's row in the cloud, which all devices of the account share: levels, league, name and offers.
/// </summary>
public sealed class AccountTests : AccountTest
{
    [Fact]
    public void A_new_player_gets_a_row()
    {
        Play("laptop");
        Sync();
        var row = ProfileRow.FromRow(OwnRow);
        Assert.Equal(1, row.LastUnlockedLevel);
        Assert.Equal(NewPlayer.Coins, row.Coins);

        // What the makers may fill in later: levels and an offer of their own, coins, advertising.
        Assert.Equal("NA", row.OwnLevels);
        Assert.Equal("NA", row.OfferDate);
        Assert.Equal(0, row.OfferId);
        Assert.Equal(0, row.GrantedCoins);
        Assert.Equal(1, row.ShowsAds);
        Assert.Equal("0", row.SellType);
        Assert.Equal("N", row.UserType);

        Assert.Equal(Time.UtcNow.ToString("yyyy-MM-dd"), row.MadeOn);
        Assert.Equal(BuildInfo.Version, row.FirstVersion);
        Assert.Equal("Guest User", row.UserName);
        Assert.Equal("Bronze", row.League);
        Assert.Equal(1, LevelOf(UserProfile.PlayerId, 1)!.Number("LevelNo"));
    }

    [Fact]
    public void An_update_keeps_what_was_first()
    {
        Play("laptop");
        Sync();
        Change(
            UserProfile.PlayerId,
            Platform.Change.Set("FirstEntryDate", "2020-01-01"),
            Platform.Change.Set("ConsentReceived", 1),
            Platform.Change.Set("UserName", "Guest User")
        );

        const int offer = 5;
        PlayerName.SetFromCloud("Ann");
        CloudOffer.Current.Restore(offer, "2026-01-04");
        CloudOffer.Current.MarkAsOver();
        ProfileUpload.Update(opensNextLevel: true);
        Stage.Run(0.1f);

        var row = OwnRow;
        Assert.Equal("2020-01-01", row.Text("FirstEntryDate"));
        Assert.Equal(1, row.Number("ConsentReceived"));
        Assert.Equal("Ann", row.Text("UserName"));
        // Offers that are over are stored with 100 more.
        Assert.Equal(100 + offer, row.Number("UserOfferId"));
        Assert.Equal(2, row.Number("LastUnlockedLevel"));
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Assert.False(UnsentProgress.IsProfileUnsent);

        // Without a network nothing is written.
        Online.Switches.IsOffline = true;
        ProfileUpload.Update();
        Assert.True(UnsentProgress.IsProfileUnsent);
    }

    /// <summary>
    /// The row is written before it is read: after a start, or after somebody else has played with an offer of their
    /// own.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_running_offer_stays_the_players(bool hasOtherPlayed)
    {
        Play("laptop");
        Sync();
        var player = UserProfile.PlayerId;
        Change(player, Platform.Change.Set("UserOfferId", 5), Platform.Change.Set("UserOfferStartDate", "2026-01-04"));
        PlayAgain();
        if (hasOtherPlayed)
        {
            PlayerLoading.Load("", 0);
            PlayerIdentity.Reset();
            Sync();
            CloudOffer.Grant(7);
            PlayerLoading.Load(player, 0);
        }

        ProfileUpload.Update();
        Stage.Run(0.1f);
        Assert.Equal(player, UserProfile.PlayerId);
        Assert.Equal(5, OwnRow.Number("UserOfferId"));
        Assert.Equal("2026-01-04", OwnRow.Text("UserOfferStartDate"));
    }

    /// <param name="name">The league in the player's row.</param>
    /// <param name="stored">The number of the league that the device knows; there are 1 to 5.</param>
    [Theory]
    [InlineData("Gold", 1, LeagueType.Gold)]
    [InlineData("NA", 7, LeagueType.Ruby)]
    [InlineData("Wood", 0, LeagueType.Bronze)]
    [InlineData("", 4, LeagueType.Emerald)]
    public void The_rows_league_counts_if_it_is_one(string name, int stored, LeagueType expected)
    {
        Play("laptop");
        Sync();
        Settings.SetInt("CurrentLeagueStatus", stored);
        Change(UserProfile.PlayerId, Platform.Change.Set("CurrentLeague", name));
        Sync();
        Assert.Equal(expected, (LeagueType)Settings.GetInt("CurrentLeagueStatus"));
        Assert.Equal($"{expected}", OwnRow.Text("CurrentLeague"));
    }

    [Fact]
    public void Each_device_gets_the_better_result_of_every_level()
    {
        Play("laptop");
        Sync();
        var account = UserProfile.PlayerId;
        Win(score: 500, stars: 3);
        Win(score: 100);
        Sync();

        // The desktop has won one level more, and is better in the second.
        Share("desktop", account);
        Win(score: 400, stars: 1);
        Win(score: 900, stars: 2);
        Win(score: 70);
        Sync();
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(500, LevelRecords.Find(1, "")!.LevelScore);
        Assert.Equal(3, LevelRecords.Find(1, "")!.LevelStar);
        Assert.Equal(900, LevelRecords.Find(2, "")!.LevelScore);

        Play("laptop");
        Sync();
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(900, LevelRecords.Find(2, "")!.LevelScore);
        Assert.Equal(70, LevelRecords.Find(3, "")!.LevelScore);
        Assert.Equal(500, LevelOf(account, 1)!.Number("LevelScore"));
        Assert.Equal(4, OwnRow.Number("LastUnlockedLevel"));

        // All of that is stored.
        PlayAgain();
        Assert.Equal(4, UserProfile.LastUnlockedLevel);
        Assert.Equal(900, LevelRecords.Find(2, "")!.LevelScore);
    }
}
