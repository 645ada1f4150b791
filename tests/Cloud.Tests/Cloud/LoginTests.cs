/*
 * Checks which player a device goes on with after a login, a logout or a change of person, and
 * what becomes of coins, levels, names and leagues on both sides. Each test switches between named
 * devices with Play, logs in through LogIn and sends or fetches with Sync. It then compares the
 * state on the device with the rows in the cloud. Order matters: a fault must be switched on
 * before the request it is meant to hit, and time must run on the Stage before an answer can be
 * checked.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Players come to a social account from several devices, with or without progress there.</summary>
public sealed class LoginTests : DevicesTest
{
    // Others share the tables of a cloud.
    private readonly Person Ann = new(NewId(), "Ann", "neighbour-1"),
        Ben = new(NewId(), "Ben", "neighbour-2");

    /// <summary>
    /// Numbers of 13 to 19 digits, drawn at random so that rows of different runs do not meet.
    /// xUnit makes a new instance for each test case, so Ann and Ben get fresh ids each time but
    /// keep them across the devices within one case.
    /// </summary>
    private static string NewId() =>
        Random
            .Shared.NextInt64(1_000_000_000_000, long.MaxValue)
            .ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// The person has to be set before Login, which takes no argument of its own. The second on the
    /// Stage lets the login finish, so callers can check its result at once.
    /// </summary>
    private void LogIn(Person who)
    {
        Online.Switches.LogsInAs = who;
        FacebookManager.Instance.Login();
        Stage.Run(1);
    }

    private static (int Coins, int Bought, int Spent, int Level) State =>
        (
            UserProfile.CoinBalance,
            UserProfile.GetPurchasedCoins(),
            UserProfile.GetSpentCoins(),
            UserProfile.LastUnlockedLevel
        );

    [Fact]
    public void The_first_login_of_a_new_account_brings_coins_once()
    {
        // 35 is 20 coins at the start and 15 for the first login. The second login of the same
        // person leaves it at 35, and the guest's player id is kept because the account had no
        // player yet.
        Play("a");
        Sync();
        var id = UserProfile.PlayerId;
        LogIn(Ann);
        Assert.Equal(35, UserProfile.CoinBalance);
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.Equal(Ann.Id, OwnRow.Text("FB_Id"));
        FacebookManager.Instance.Logout();
        LogIn(Ann);
        Assert.Equal(35, UserProfile.CoinBalance);
    }

    /// <summary>The device has 30 bought coins of which 10 are spent; the account 50 and 5.</summary>
    [Theory]
    [InlineData(3, 1, true)]
    [InlineData(1, 3, false)]
    [InlineData(2, 2, false)]
    public void Whoever_has_come_further_goes_on_and_bought_coins_come_along(
        int accountLevel,
        int deviceLevel,
        bool accountGoesOn
    )
    {
        Play("a");
        // Levels count from 1, so reaching level 3 takes two wins: 100 points for the first level
        // and 200 for the second.
        for (var won = 1; won < accountLevel; won++)
            Win(score: 100 * won, stars: 2);
        UserProfile.AddCoins(50, source: "Purchased");
        UserProfile.SpendCoins(5);
        Sync();
        LogIn(Ann);
        var account = UserProfile.PlayerId;
        Play("b");
        for (var won = 1; won < deviceLevel; won++)
            Win(score: 150, stars: 1);
        UserProfile.AddCoins(30, source: "Purchased");
        UserProfile.SpendCoins(10);
        Sync();
        var device = UserProfile.PlayerId;
        LogIn(Ann);
        Sync();
        // At equal levels, as with 2 and 2, the player of the device goes on. The one who goes on
        // keeps their own free coins, and from the other only the rest of the bought ones is
        // added. With 3 and 1 that makes 20 + 15 + 45 + 20 = 100 coins, with 1 and 3 only 20 + 20
        // + 45 = 85.
        var (goesOn, ended) = accountGoesOn ? (account, device) : (device, account);
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal(goesOn, RowOf(ended).Text("GoesOnAs"));
        // 20 at the start, 15 for the login, and what is left of the bought ones of both.
        var expected = (accountGoesOn ? 20 + 15 + 45 + 20 : 20 + 20 + 45, 80, 15, Math.Max(accountLevel, deviceLevel));
        Assert.Equal(expected, State);
        if (accountLevel > 1)
        {
            // Stars and points are merged separately, each by its best value: 100 points with 2
            // stars and 150 points with 1 star become 150 points with 2 stars.
            Assert.Equal(2, Profile.GetLevelRecord(1, "")!.LevelStar);
            Assert.Equal(deviceLevel > 1 ? 150 : 100, Profile.GetLevelRecord(1, "")!.LevelScore);
        }
        // The other device follows, with what it has not sent yet.
        Play("a");
        // Where the device's player goes on, this first device still plays under the ended id
        // here. Its 7 free coins must reach the other player, raising the balance but not the
        // number of bought coins.
        UserProfile.AddCoins(7, source: "Free");
        Sync();
        Sync();
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal(expected with { Item1 = expected.Item1 + 7 }, State);
    }

    [Fact]
    public void Somebody_else_takes_the_device_and_the_first_one_comes_back()
    {
        Play("a");
        LogIn(Ann);
        Win(score: 300, stars: 3);
        UserProfile.AddCoins(40, source: "Purchased");
        Profile.SetPowerCount(PowerIds.Hammer, 9);
        var before = State;
        // Counts only changes reported as true, so the logout and Ben's login together must report
        // exactly one.
        var changes = 0;
        CloudGateway.OnUserChanged += changed => changes += changed ? 1 : 0;
        var ann = UserProfile.PlayerId;
        FacebookManager.Instance.Logout();
        LogIn(Ben);
        Assert.Equal(1, changes);
        // Ben starts with neither the 20 coins of a fresh device nor the 15 for a first login, and
        // nothing of Ann's may be left over, such as her 9 hammers.
        Assert.Equal((0, 0, 0, 1), State);
        Assert.Equal(2, Profile.GetPowerCount(PowerIds.Hammer));
        Assert.NotEqual(ann, UserProfile.PlayerId);
        Assert.Equal(Ann.Id, RowOf(ann).Text("FB_Id"));
        Assert.Equal(2, RowOf(ann).Number("LastUnlockedLevel"));
        Assert.Equal(Ben.Id, OwnRow.Text("FB_Id"));
        FacebookManager.Instance.Logout();
        LogIn(Ann);
        Assert.Equal(ann, UserProfile.PlayerId);
        Assert.Equal(before, State);
        Assert.Equal(9, Profile.GetPowerCount(PowerIds.Hammer));
        Assert.Equal(300, Profile.GetLevelRecord(1, "")!.LevelScore);
    }

    /// <summary>
    /// She has come further on the second device before she logs in there, and the first one has not heard of it.
    /// </summary>
    [Theory]
    [InlineData(LeagueType.Bronze, LeagueType.Silver)]
    [InlineData(LeagueType.Gold, LeagueType.Gold)]
    public void A_new_name_and_league_reach_the_row_that_goes_on(LeagueType elsewhere, LeagueType expected)
    {
        Play("a");
        LogIn(Ann);
        Sync();
        Play("b");
        Win(score: 300);
        LogIn(Ann);
        Sync();
        // The league is sent for the player who goes on, before the first device sends Silver
        // under the ended id. The higher of the two must remain: Bronze gives way to Silver, but
        // Gold stays.
        Gateway.SendLeague(elsewhere);
        Stage.Run(0.1f);
        var goesOn = UserProfile.PlayerId;
        Play("a");
        ChooseName("Anna");
        Gateway.SendLeague(LeagueType.Silver);
        Stage.Run(0.1f);
        Sync();
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal("Anna", OwnRow.Text("UserName"));
        Assert.Equal("Anna", UserProfile.UserName);
        Assert.Equal($"{expected}", OwnRow.Text("CurrentLeague"));
    }

    [Fact]
    public void A_guests_name_that_was_never_told_does_not_replace_that_of_the_account()
    {
        Play("a");
        Win(score: 300);
        LogIn(Ann);
        ChooseName("Anna");
        Sync();
        Play("b");
        Sync();
        // The one failure keeps the guest's name from reaching the cloud, so it is still waiting
        // when Ann logs in. Her account is at level 2 and the guest at level 1, so the account
        // goes on and the waiting name must not be written to it.
        Online.Switches.Read("fail 1 tell PL_UserProfile");
        ChooseName("Nobody");
        LogIn(Ann);
        Sync();
        Assert.Equal("Anna", OwnRow.Text("UserName"));
        Assert.Equal("Anna", UserProfile.UserName);
    }

    [Theory]
    [InlineData("\0\0\0")]
    [InlineData("1\tPL_UserProfile\t{\"Unique_Id\":\"\"}\t{\"UserNa")]
    [InlineData("1\tPL_UserProfile\t[7]\t{\"UserName\":\"Eve\"}")]
    public void What_was_damaged_on_disk_keeps_nothing_else_from_being_told(string damaged)
    {
        Play("a");
        Sync();
        Online.Switches.Read("fail 1 tell PL_UserProfile");
        ChooseName("Anna");
        // The damaged line goes in front of the entry that waits for the name, so reading must get
        // past it to reach the good one. Afterwards neither may be left in the setting.
        Settings.SetText("StillToTell", $"{damaged}\n{Settings.GetText("StillToTell")}");
        PlayAgain();
        Sync();
        Assert.Equal("Anna", OwnRow.Text("UserName"));
        Assert.False(Settings.Has("StillToTell"));
    }

    private void ChooseName(string name)
    {
        Profile.SetUserName(name);
        Gateway.UploadAvatar(UserProfile.PlayerId, UserProfile.AvatarId);
        Stage.Run(0.1f);
    }

    /// <summary>On a device where somebody else has played.</summary>
    [Theory]
    [InlineData(1, 3)]
    [InlineData(9, 1)]
    public void Lost_answers_after_a_login_cost_no_result(int lost, int level)
    {
        Play("a");
        Win(score: 900, stars: 3);
        Win(score: 800, stars: 2);
        Sync();
        LogIn(Ann);
        Sync();
        var account = UserProfile.PlayerId;
        Play("b");
        Sync();
        LogIn(Ben);
        FacebookManager.Instance.Logout();
        (Online.Switches.FailNext, Online.Switches.FailSilently, Online.Switches.FailOnly) = (
            lost,
            true,
            "load profile"
        );
        LogIn(Ann);
        Stage.Run(12);
        Assert.Equal(account, UserProfile.PlayerId);
        // With one lost answer the profile still arrives within the 12 seconds, with level 3. With
        // nine it does not, and the device stays at level 1 although it already has the account's
        // id.
        Assert.Equal(level, UserProfile.LastUnlockedLevel);
        Profile.UpdateLevelRecord(
            new LevelRecord
            {
                LevelNo = 1,
                LevelScore = 50,
                LevelStar = 1,
            },
            true,
            ""
        );
        // A poorer result, 50 points and 1 star, is sent from a device that may not know the
        // better one. The cloud must keep 900 and 3.
        Gateway.UpdateLevel(Profile.GetLevelRecord(1, "")!);
        Stage.Run(1);
        Assert.Equal(900, LevelOf(account, 1)!.Number("LevelScore"));
        Assert.Equal(3, LevelOf(account, 1)!.Number("LevelStar"));
    }

    [Fact]
    public void A_login_that_was_cut_off_has_never_been()
    {
        Play("a");
        LogIn(Ann);
        Win(score: 300, stars: 3);
        FacebookManager.Instance.Logout();
        (Online.Switches.LogsInAs, Online.Switches.FailNext, Online.Switches.FailOnly, Online.Switches.FailSilently) = (
            Ben,
            99,
            "look up PL_UserProfile",
            true
        );
        // LogIn is not used here because it would run for a whole second. The game is restarted
        // while Ben's lookup is still unanswered, and the device must then still belong to Ann's
        // player, logged out, with her id in the row.
        FacebookManager.Instance.Login();
        Stage.Run(0.2f);
        Sync();
        PlayAgain();
        FacebookManager.Instance.StartUp();
        Stage.Run(3);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        Assert.Equal(Ann.Id, OwnRow.Text("FB_Id"));
        Assert.Equal(Ann.Id, FacebookManager.Instance.MyId);
        Assert.False(FacebookManager.Instance.IsLoggedIn());
    }
}
