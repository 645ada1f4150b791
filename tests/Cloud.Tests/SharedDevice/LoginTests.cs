using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Players come to a social account from several devices, with or without progress there.</summary>
public sealed class LoginTests : DevicesTest
{
    /// <summary>What the first login to a new social account brings.</summary>
    private const int LoginCoins = FirstLoginGift.Coins;

    private readonly Person Ann = NewPerson("Ann"),
        Ben = NewPerson("Ben", "neighbour-2");

    private static (int Coins, int Bought, int Spent, int Level) State =>
        (Wallet.Balance, CoinTotal.Purchased.Count, CoinTotal.Spent.Count, UserProfile.LastUnlockedLevel);

    [Fact]
    public void The_first_login_of_a_new_account_brings_coins_once()
    {
        Play("laptop");
        Sync();
        var id = UserProfile.PlayerId;
        LogIn(Ann);
        Assert.Equal(NewPlayer.Coins + LoginCoins, Wallet.Balance);
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.Equal(Ann.Id, OwnRow.Text("FB_Id"));

        FacebookManager.Instance.Logout();
        LogIn(Ann);
        Assert.Equal(NewPlayer.Coins + LoginCoins, Wallet.Balance);
    }

    /// <summary>
    /// Ann has an account from her laptop, and logs in on a desktop with progress of its own. Of all won levels she has
    /// two stars and a score of 100 on the laptop, and one star and 150 on the desktop.
    /// </summary>
    /// <param name="accountGoesOn">The row of the account stays hers; otherwise it is that of the device.</param>
    /// <param name="score">Her result in the first level afterwards: the best of both counts.</param>
    /// <param name="stars">Also of that level.</param>
    [Theory]
    [InlineData(3, 1, true, 100, 2)]
    [InlineData(1, 3, false, 150, 1)]
    [InlineData(2, 2, false, 150, 2)]
    public void Whoever_has_come_further_goes_on_and_bought_coins_come_along(
        int accountLevel,
        int deviceLevel,
        bool accountGoesOn,
        int score,
        int stars
    )
    {
        const int boughtOnLaptop = 50,
            spentOnLaptop = 5,
            boughtOnDesktop = 30,
            spentOnDesktop = 10;
        Play("laptop");
        for (var level = 1; level < accountLevel; level++)
            Win(score: 100, stars: 2);
        Wallet.Add(boughtOnLaptop, CoinSource.Purchased);
        Wallet.Spend(spentOnLaptop);
        Sync();
        LogIn(Ann);
        var account = UserProfile.PlayerId;

        Play("desktop");
        for (var level = 1; level < deviceLevel; level++)
            Win(score: 150, stars: 1);
        Wallet.Add(boughtOnDesktop, CoinSource.Purchased);
        Wallet.Spend(spentOnDesktop);
        Sync();
        var device = UserProfile.PlayerId;

        LogIn(Ann);
        Sync();
        var (goesOn, ended) = accountGoesOn ? (account, device) : (device, account);
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal(goesOn, RowOf(ended).Text("GoesOnAs"));

        // The coins of the row that goes on, and what is left of the bought ones of both.
        var ownCoins = NewPlayer.Coins + (accountGoesOn ? LoginCoins : 0);
        var (bought, spent) = (boughtOnLaptop + boughtOnDesktop, spentOnLaptop + spentOnDesktop);
        Assert.Equal((ownCoins + bought - spent, bought, spent, Math.Max(accountLevel, deviceLevel)), State);
        Assert.Equal(score, LevelRecords.Find(1, "")!.LevelScore);
        Assert.Equal(stars, LevelRecords.Find(1, "")!.LevelStar);

        // The other device follows, with what it has not sent yet.
        var joined = State;
        Play("laptop");
        Wallet.Add(7, CoinSource.Free);
        Sync();
        Sync();
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal(joined with { Coins = joined.Coins + 7 }, State);
    }

    [Fact]
    public void Somebody_else_takes_the_device_and_the_first_one_comes_back()
    {
        Play("laptop");
        LogIn(Ann);
        Win(score: 300, stars: 3);
        Wallet.Add(40, CoinSource.Purchased);
        OwnedPowers.SetCount(PowerIds.Hammer, 9);
        var (annsId, annsState) = (UserProfile.PlayerId, State);
        var changes = 0;
        PlayerSwitch.OnSwitched += () => changes++;

        // Ben begins with nothing of hers, and her row stays as it is. The cloud has not told his own coins yet.
        FacebookManager.Instance.Logout();
        LogIn(Ben);
        Assert.Equal(1, changes);
        Assert.Equal((Coins: 0, Bought: 0, Spent: 0, Level: 1), State);
        Assert.Equal(2, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.NotEqual(annsId, UserProfile.PlayerId);
        Assert.Equal(Ann.Id, RowOf(annsId).Text("FB_Id"));
        Assert.Equal(2, RowOf(annsId).Number("LastUnlockedLevel"));
        Assert.Equal(Ben.Id, OwnRow.Text("FB_Id"));

        FacebookManager.Instance.Logout();
        LogIn(Ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(annsState, State);
        Assert.Equal(9, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.Equal(300, LevelRecords.Find(1, "")!.LevelScore);
    }

    /// <summary>
    /// Ann comes further on her desktop before she logs in there, so that its row goes on. Her laptop, which has not
    /// heard of that, gets a new name and rises to Silver.
    /// </summary>
    /// <param name="elsewhere">Her league on the desktop.</param>
    [Theory]
    [InlineData(LeagueType.Bronze, LeagueType.Silver)]
    [InlineData(LeagueType.Gold, LeagueType.Gold)]
    public void A_new_name_and_league_reach_the_row_that_goes_on(LeagueType elsewhere, LeagueType expected)
    {
        Play("laptop");
        LogIn(Ann);
        Sync();
        Play("desktop");
        Win(score: 300);
        LogIn(Ann);
        Sync();
        LeagueInCloud.Send(elsewhere);
        Stage.Run(0.1f);
        var goesOn = UserProfile.PlayerId;

        Play("laptop");
        ChooseName("Anna");
        LeagueInCloud.Send(LeagueType.Silver);
        Stage.Run(0.1f);
        Sync();
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal("Anna", OwnRow.Text("UserName"));
        Assert.Equal("Anna", PlayerName.Chosen);
        Assert.Equal($"{expected}", OwnRow.Text("CurrentLeague"));
    }

    [Fact]
    public void A_guests_name_that_was_never_told_does_not_replace_that_of_the_account()
    {
        Play("laptop");
        Win(score: 300);
        LogIn(Ann);
        ChooseName("Anna");
        Sync();
        Play("desktop");
        Sync();
        Online.Switches.Read("fail 1 tell PL_UserProfile");
        ChooseName("Nobody");
        LogIn(Ann);
        Sync();
        Assert.Equal("Anna", OwnRow.Text("UserName"));
        Assert.Equal("Anna", PlayerName.Chosen);
    }

    /// <summary>Names that the cloud has not heard of wait in the settings, one change a line.</summary>
    [Theory]
    [InlineData("\0\0\0")]
    [InlineData("1\tPL_UserProfile\t{\"Unique_Id\":\"\"}\t{\"UserNa")]
    [InlineData("1\tPL_UserProfile\t[7]\t{\"UserName\":\"Eve\"}")]
    public void What_was_damaged_on_disk_keeps_nothing_else_from_being_told(string damaged)
    {
        Play("laptop");
        Sync();
        Online.Switches.Read("fail 1 tell PL_UserProfile");
        ChooseName("Anna");
        const string waitingKey = "StillToTell";
        Settings.SetText(waitingKey, $"{damaged}\n{Settings.GetText(waitingKey)}");
        PlayAgain();
        Sync();
        Assert.Equal("Anna", OwnRow.Text("UserName"));
        Assert.False(Settings.Has(waitingKey));
    }

    /// <summary>
    /// Ann logs in where Ben has played. While answers get lost, the device does not know her levels.
    /// </summary>
    /// <param name="lost">How many answers.</param>
    /// <param name="level">Her level there, twelve seconds later.</param>
    [Theory]
    [InlineData(1, 3)]
    [InlineData(9, 1)]
    public void Lost_answers_after_a_login_cost_no_result(int lost, int level)
    {
        Play("laptop");
        Win(score: 900, stars: 3);
        Win(score: 800, stars: 2);
        Sync();
        LogIn(Ann);
        Sync();
        var account = UserProfile.PlayerId;
        Play("desktop");
        Sync();
        LogIn(Ben);
        FacebookManager.Instance.Logout();
        Online.Switches.Read($"fail {lost} silent load profile");
        LogIn(Ann);
        Stage.Run(12);
        Assert.Equal(account, UserProfile.PlayerId);
        Assert.Equal(level, UserProfile.LastUnlockedLevel);

        // She wins the first level again, with a worse result. The cloud keeps the better one.
        var worse = new LevelRecord
        {
            LevelNo = 1,
            LevelScore = 50,
            LevelStar = 1,
        };
        LevelRecords.Update(worse);
        LevelUpload.Update(LevelRecords.Find(1, "")!);
        Stage.Run(1);
        Assert.Equal(900, LevelOf(account, 1)!.Number("LevelScore"));
        Assert.Equal(3, LevelOf(account, 1)!.Number("LevelStar"));
    }

    /// <summary>
    /// Ann plays, and Ben logs in while her levels are still on their way. A level that began before he has taken over
    /// would be lost, so the game waits.
    /// </summary>
    /// <param name="failure">Of the requests for her levels.</param>
    [Theory]
    [InlineData("")]
    [InlineData("fail 4 load levels")]
    public void No_older_synchronisation_ends_the_wait_for_a_login(string failure)
    {
        Play("laptop");
        LogIn(Ann);
        var annsId = UserProfile.PlayerId;
        FacebookManager.Instance.Logout();

        Online.Switches.Read(failure);
        Online.Switches.Delay = 0.5f;
        ProfileSync.Begin();
        Stage.Run(0.1f);
        Online.Switches.Delay = 3;
        Online.Switches.ForcedLogin = Ben;
        FacebookManager.Instance.Login();
        Stage.Run(0.2f);
        Online.Switches.Delay = 0.1f;
        while (UserProfile.PlayerId == annsId)
        {
            Assert.False(InputController.IsInputEnabled);
            Stage.Step();
        }

        Stage.Run(3);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void A_login_that_was_cut_off_has_never_been()
    {
        Play("laptop");
        LogIn(Ann);
        Win(score: 300, stars: 3);
        FacebookManager.Instance.Logout();

        // Nobody answers Ben's login, and the game ends.
        Online.Switches.ForcedLogin = Ben;
        Online.Switches.Read("fail 99 silent look up PL_UserProfile");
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

    private void LogIn(Person who)
    {
        Online.Switches.ForcedLogin = who;
        FacebookManager.Instance.Login();
        Stage.Run(1);
    }

    private void ChooseName(string name)
    {
        PlayerName.Choose(name);
        // The name goes to the cloud together with the face.
        FaceUpload.Send(PlayerAvatar.Id);
        Stage.Run(0.1f);
    }
}
