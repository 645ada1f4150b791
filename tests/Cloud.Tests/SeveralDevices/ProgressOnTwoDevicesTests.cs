using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// What one player has on two devices beside her levels: events, coins, treasures and purchases. Where both have
/// progress, their rows in the cloud become one, and whichever has come further goes on.
/// </summary>
public sealed class ProgressOnTwoDevicesTests : TwoDevicesTest
{
    /// <summary>What the player has in the event for wins in a row.</summary>
    private static readonly WinStreak ThreeWins = new(Wins: 3, LastLevel: 59);

    /// <summary>How the player's events stand: for wins in a row, over levels of its own, and gifts.</summary>
    private sealed record EventState(WinStreak Streak, bool HasTrophies, bool HasOwnLevels, int GiftBoxes)
    {
        public static EventState Read() =>
            new(
                WinStreak.Read(),
                TrophyTournamentManager.IsRunning,
                LevelTournamentManager.Instance.AreLevelsOpen,
                LevelGiftEventController.Instance.GiftBoxes.Count
            );
    }

    [Theory]
    [InlineData(5)]
    [InlineData(20)]
    [InlineData(400)]
    public void Events_outlive_a_clock_that_was_wrong_once(int daysBehind)
    {
        BeginOnLaptop();
        ThreeWins.Store();
        Time.Advance(Hour);
        Go("laptop");
        var (events, hours) = (EventState.Read(), HoursLeft());
        Assert.Equal(new EventState(ThreeWins, HasTrophies: true, HasOwnLevels: true, GiftBoxes: 3), events);

        var now = Time.UtcNow;
        Time.SetDeviceTime(now.AddDays(-daysBehind));
        Go("laptop");
        Assert.Equal(events, EventState.Read());

        // Meanwhile none lasts longer than any event does, whatever the clock says next.
        Time.SetDeviceTime(now.AddDays(-daysBehind - 30));
        Go("laptop");
        Assert.InRange(TrophyClock.Instance.RemainingTime / Hour, SeasonPlans.MaxHours - 1, SeasonPlans.MaxHours);

        Time.SetDeviceTime(now);
        Go("laptop");
        Assert.Equal(events, EventState.Read());
        Assert.Equal(hours, HoursLeft());

        static double[] HoursLeft() =>
            [
                Math.Round(TrophyClock.Instance.RemainingTime / Hour),
                Math.Round(LevelTournamentClock.Instance.RemainingTime / Hour),
                Math.Round(LevelGiftEventClock.Instance.RemainingTime / Hour),
            ];
    }

    /// <summary>There are no events yet where the laptop is, in level 10.</summary>
    [Fact]
    public void A_second_device_that_is_ahead_keeps_its_events()
    {
        BeginOnLaptop(level: 10);
        Play("desktop");
        WinUntil(60);
        var id = UserProfile.PlayerId;
        WinPoints(30);
        ThreeWins.Store();
        Assert.True(Blasts.IsRunning);

        LogInAsAnn();
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.True(Blasts.IsRunning);
        Assert.Equal(ThreeWins, WinStreak.Read());
    }

    /// <summary>A guest is in a tournament, and the account that they log in to has come further.</summary>
    [Fact]
    public void Places_and_the_higher_league_go_along_when_two_rows_become_one()
    {
        const int score = 30 + 5000;
        BeginOnLaptop(level: 70);
        Play("desktop");
        WinUntil(60);
        WinPoints(30);
        Blasts.AddScore(5000);
        LeagueInCloud.Send(LeagueType.Gold);
        Stage.Run(1);
        var (guest, tournament) = (UserProfile.PlayerId, Blasts.TournamentId);

        LogInAsAnn();
        Sync();
        Assert.NotEqual(guest, UserProfile.PlayerId);
        Assert.Equal("Gold", OwnRow.Text("CurrentLeague"));
        Assert.Equal(score, PlaceOf(UserProfile.PlayerId, tournament)?.Number("Score"));
        Assert.Null(PlaceOf(guest, tournament));

        Go("laptop");
        Assert.True(Blasts.IsRunning);
        Assert.Equal(score, Blasts.PlayerScore);
    }

    /// <summary>
    /// The makers have granted her coins, which wait in her row when she logs in as a guest who has come further. She
    /// has spent more than she ever bought.
    /// </summary>
    [Fact]
    public void Granted_coins_go_along_when_two_rows_become_one()
    {
        const int granted = 50;
        BeginOnLaptop(level: 3);
        Wallet.Add(100, CoinSource.Free);
        Wallet.Spend(90);
        Sync();
        var account = UserProfile.PlayerId;
        Change(account, Platform.Change.Set("GoldsToAdd", granted));

        Play("desktop");
        WinUntil(9);
        var coins = Wallet.Balance;
        LogInAsAnn();
        Sync();
        Sync();
        Assert.NotEqual(account, UserProfile.PlayerId);
        Assert.Equal(coins + granted, Wallet.Balance);
        Assert.Equal(granted, CoinTotal.Purchased.Count);

        Go("laptop");
        Assert.Equal(coins + granted, Wallet.Balance);
    }

    /// <summary>
    /// Two devices have ended each other's row in the same moment: each row says that the other one goes on. Then the
    /// cloud opens the one again whose id comes first in the alphabet.
    /// </summary>
    [Fact]
    public void A_place_stays_when_its_row_is_opened_again()
    {
        const string otherId = "~ comes after all letters";
        BeginOnLaptop();
        WinPoints(30);
        var (id, tournament) = (UserProfile.PlayerId, Blasts.TournamentId);
        SaveRow("PL_UserProfile", new Row(OwnRow) { ["Unique_Id"] = otherId, ["GoesOnAs"] = id });
        Change(id, Platform.Change.Set("GoesOnAs", otherId));
        Sync();
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.Equal(30, PlaceOf(id, tournament)?.Number("Score"));
    }

    [Fact]
    public void A_treasure_waits_where_its_land_was_finished()
    {
        BeginOnLaptop(level: 5);
        var firstOfNextLand = Profile.Episodes.All[0].LastLevel + 1;
        WinUntil(firstOfNextLand);
        Assert.True(CanTakeTreasure(land: 1));

        Go("desktop");
        Assert.False(CanTakeTreasure(land: 1));
        Win(score: 300);
        Sync();

        Go("laptop");
        Assert.Equal(firstOfNextLand + 1, UserProfile.LastUnlockedLevel);
        Assert.True(CanTakeTreasure(land: 1));

        // A guest with progress of their own joins in: the treasure was never theirs.
        Play("tablet");
        for (var level = 0; level < 3; level++)
            Win(score: 100);
        Sync();
        LogInAsAnn();
        Sync();
        Assert.Equal(firstOfNextLand + 1, UserProfile.LastUnlockedLevel);
        Assert.False(CanTakeTreasure(land: 1));
    }

    /// <summary>Her last level lies in a land that this device has yet to hear of.</summary>
    [Fact]
    public void Old_treasures_do_not_return_on_a_new_device()
    {
        BeginOnLaptop(level: 5);
        var (levels, id) = (UserProfile.TotalLevels, UserProfile.PlayerId);
        Change(id, Platform.Change.Set("LastUnlockedLevel", levels + 5));
        var lastWin = new Row
        {
            ["Unique_Id"] = id,
            ["LevelNo"] = levels + 4,
            ["LevelScore"] = 300,
            ["LevelStar"] = 3,
        };
        SaveRow("PL_LevelData", lastWin);

        Go("desktop");
        Stage.Run(20);
        Assert.All(Enumerable.Range(1, levels / UserProfile.LevelsPerEpisode), land =>
            Assert.False(CanTakeTreasure(land))
        );
    }

    /// <summary>
    /// A second synchronisation begins while the levels of the first are still being compared, which takes some frames.
    /// </summary>
    [Fact]
    public void All_levels_are_stored_if_two_synchronisations_meet()
    {
        const int lastLevel = 200;
        BeginOnLaptop(lastLevel);
        Play("desktop");
        Online.Switches.ForcedLogin = Ann;
        FacebookManager.Instance.Login();
        while (LevelRecords.Road.Count == 1)
            Stage.Step();
        ProfileSync.Begin();
        Stage.Run(2);
        Assert.False(CanTakeTreasure(land: 1));

        // The next start has only what the files say.
        PlayAgain();
        Assert.Equal(lastLevel - 1, LevelRecords.Road.Count(one => one.LevelScore == 300));
    }

    /// <summary>
    /// The makers' server says that it has other levels than this device, and in fact knows a better result. Only if it
    /// refuses to show its own does it get all that are here.
    /// </summary>
    /// <param name="failure">Of the requests for its levels.</param>
    /// <param name="score">What it has of the first level afterwards.</param>
    [Theory]
    [InlineData("", 900)]
    [InlineData("fail 99 silent load levels", 900)]
    [InlineData("fail 99 load levels", 300)]
    public void A_server_that_shows_its_levels_keeps_the_better_ones(string failure, int score)
    {
        BeginOnLaptop(level: 3);
        var id = UserProfile.PlayerId;
        SaveRow("PL_LevelData", new Row(LevelOf(id, 1)!) { ["LevelScore"] = 900 });
        PlayAgain();
        Online.Switches.Read(failure);
        LevelComparison.CompareOnce();
        Stage.Run(60);
        Assert.Equal(score, LevelOf(id, 1)!.Number("LevelScore"));
    }

    [Fact]
    public void No_advertising_comes_along()
    {
        BeginOnLaptop(level: 5);
        var product = ProductCatalogue.Find(AdRemoval.Sku)!;
        PurchaseUpload.Insert(new BoughtProduct(product, "GPA.1", true));
        Settings.SetInt(ShopCounts.PurchasesKey, 1);
        Sync();
        Go("desktop");
        Assert.True(AdRemoval.IsOwned);
    }

    /// <summary>False also where the treasure waits on the player's other device.</summary>
    private static bool CanTakeTreasure(int land) => Settings.GetInt(EpisodeRewards.TakenKey(land)) == 0;
}
