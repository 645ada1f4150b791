using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;
using Response = Pelloria.Game.CloudGateway.MailAccountResult;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Progress under an e-mail address: found again elsewhere, never mixed up with somebody else's.</summary>
public sealed class MailAccountTests : DevicesTest
{
    private const string Ann = "ann@mail.com",
        Ben = "ben@mail.com",
        Secret = "four and 4";

    private readonly List<Response> told = [];

    /// <summary>Letters come from the post office, which knows the world's accounts.</summary>
    protected override bool TakesCloudTables => false;

    private static (int Coins, int Level, int Hammers) State =>
        (UserProfile.CoinBalance, UserProfile.LastUnlockedLevel, Profile.GetPowerCount(PowerIds.Hammer));

    private static IReadOnlyList<Letter> Letters => Online.Current.World.Letters.All();

    private static Row Account(string address) =>
        Online
            .Current.Services.Tables.Load("PL_Useremaildata", new Row { ["Email_Id"] = address })
            .GetAwaiter()
            .GetResult()!;

    [Fact]
    public void Each_answer_says_what_is_wrong()
    {
        Play("a");
        Sync();
        Assert.Equal([Response.UserUnknown], LogIn(Ann));
        Assert.Equal([Response.Success], SignUp(Ann));
        Assert.Equal([Response.WrongPassword], LogIn(Ann, "another one"));
        Assert.Equal([Response.NotVerified], LogIn(Ann));
        Assert.Equal([Response.NotVerified], Ask(() => Gateway.RequestNewPassword(Ann)));
        Assert.Equal(UserProfile.PlayerId, Account(Ann).Text("Unique_Id"));
        Assert.Equal("NA", UserProfile.UserEmail);
        Confirm(Ann);
        Assert.Equal([Response.UserExists], SignUp(Ann, "another one"));
        Online.Switches.Read("fail 1 log in by e-mail");
        Assert.Equal([Response.ConnectionError], LogIn(Ann));
        Assert.Equal([Response.UserUnknown], LogIn("Ann@mail.com"));
        Assert.Equal([Response.Success], LogIn(Ann));

        Assert.Equal([Response.WrongPassword], Ask(() => Gateway.ChangePassword("no idea", "new one")));
        Assert.Equal([Response.Success], Ask(() => Gateway.ChangePassword(Secret, "new one")));
        Assert.Equal([Response.WrongPassword], LogIn(Ann));
        Assert.Equal([Response.Success], Ask(() => Gateway.RequestNewPassword(Ann)));
        var words = Letters.Single(letter => letter.Subject == "Your new password").Text.Split('\n')[0].Split(' ');
        // Anybody may have asked for the letter: the old one holds until the new one is used.
        Assert.Equal([Response.Success], LogIn(Ann, "new one"));
        Assert.Equal([Response.Success], LogIn(Ann, words[^1]));
        Assert.Equal([Response.WrongPassword], LogIn(Ann, "new one"));
        Online.Switches.Offline = true;
        Assert.Empty(LogIn(Ann));
    }

    /// <summary>Whoever signs up a moment later does not get the account.</summary>
    [Fact]
    public void Nobody_takes_an_account_that_was_made_meanwhile()
    {
        Play("a");
        Sync();
        MakeAccount(Ann);
        var verifier = Account(Ann).Text("Password");
        Assert.Equal([Response.UserExists], Ask(() => Gateway.InsertMailAccount(new MailAccountRow(Ann, "x", "y", 1))));
        Assert.Equal(verifier, Account(Ann).Text("Password"));
        Assert.Equal(UserProfile.PlayerId, Account(Ann).Text("Unique_Id"));
        Assert.Equal(1, Account(Ann).Number("Verified"));
    }

    /// <summary>Ben has mistyped his address as hers, and never confirmed it.</summary>
    [Fact]
    public void An_address_belongs_to_whoever_reads_its_letters()
    {
        Play("b");
        Sync();
        Assert.Equal([Response.Success], SignUp(Ann, "the one of Ben"));
        var his = Letters.Single().Link;
        Play("a");
        Win(score: 300, stars: 3);
        Sync();
        var ann = UserProfile.PlayerId;
        // Nor does she get into his if she thinks that she has an account.
        Assert.Equal([Response.UserUnknown], Ask(() => Gateway.RequestNewPassword(Ann)));
        Assert.Equal([Response.Success], SignUp(Ann));
        Assert.False(Follow(his));
        Assert.Equal([Response.NotVerified], LogIn(Ann));
        Confirm(Ann);
        LogIn(Ann);
        Sync();
        Assert.Equal(ann, UserProfile.PlayerId);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        Assert.Equal(ann, Account(Ann).Text("Unique_Id"));
        Play("b");
        Assert.Equal([Response.WrongPassword], LogIn(Ann, "the one of Ben"));
        Assert.Equal([Response.UserExists], SignUp(Ann, "the one of Ben"));
    }

    [Fact]
    public void A_third_folder_finds_the_progress_of_the_first()
    {
        Play("a");
        Win(score: 300, stars: 3);
        Win(score: 200, stars: 2);
        UserProfile.AddCoins(40, source: "Purchased");
        Sync();
        var ann = UserProfile.PlayerId;
        MakeAccount(Ann);
        LogIn(Ann);
        Assert.Equal(60, UserProfile.CoinBalance);
        Assert.Equal(3, UserProfile.LastUnlockedLevel);

        Play("c");
        Sync();
        LogIn(Ann);
        Sync();
        Assert.Equal(ann, UserProfile.PlayerId);
        Assert.Equal(60, UserProfile.CoinBalance);
        Assert.Equal(3, UserProfile.LastUnlockedLevel);
        Assert.Equal(300, Profile.GetLevelRecord(1, "")!.LevelScore);
        Assert.Equal(ann, Account(Ann).Text("Unique_Id"));
    }

    /// <summary>The device was ahead: its row goes on, and the account leads there from then on.</summary>
    [Fact]
    public void The_account_leads_to_whoever_goes_on()
    {
        Play("a");
        Sync();
        MakeAccount(Ann);
        Play("b");
        Win(score: 100);
        Sync();
        LogIn(Ann);
        Sync();
        Assert.Equal(UserProfile.PlayerId, Account(Ann).Text("Unique_Id"));
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
    }

    /// <summary>The account has come further, so that its id goes on. The tournament runs all the while.</summary>
    [Fact]
    public void A_guest_who_logs_in_stands_once_in_the_list()
    {
        Time.SetDevice(new DateTime(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc));
        Play("a");
        while (UserProfile.LastUnlockedLevel < 62)
            Win(score: 300, stars: 3);
        Sync();
        MakeAccount(Ann);
        Play("b");
        while (UserProfile.LastUnlockedLevel < 60)
            Win(score: 300, stars: 3);
        Sync();
        EventCredits.LevelWon(WonLevels.Of(60, blasts: 30));
        Stage.Run(1);
        var (guest, blasts) = (UserProfile.PlayerId, BlastTournamentController.Instance);
        Assert.Single(blasts.Players, one => one.IsMe);
        LogIn(Ann);
        Sync();
        blasts.FetchPlayers();
        Stage.Run(1);
        Assert.NotEqual(guest, UserProfile.PlayerId);
        Assert.Single(blasts.Players, one => one.IsMe || one.PlayerId == guest);
    }

    [Fact]
    public void A_device_changes_hands_and_everybody_keeps_everything()
    {
        Play("b");
        Sync();
        MakeAccount(Ben);
        Play("a");
        Win(score: 300, stars: 3);
        Profile.SetPowerCount(PowerIds.Hammer, 9);
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        var (ann, before) = (UserProfile.PlayerId, State);

        // Out and in again costs nothing.
        Gateway.LogOutOfMailAccount();
        LogIn(Ann);
        Assert.Equal(ann, UserProfile.PlayerId);
        Assert.Equal(before, State);

        Gateway.LogOutOfMailAccount();
        LogIn(Ben);
        Assert.Equal((20, 1, 2), State);
        UserProfile.AddCoins(5, source: "Free");
        var ben = UserProfile.PlayerId;
        PlayAgain();
        Assert.Equal(Ben, UserProfile.UserEmail);
        Assert.Equal(25, UserProfile.CoinBalance);
        LogIn(Ann);
        Assert.Equal(ann, UserProfile.PlayerId);
        Assert.Equal(before, State);
        LogIn(Ben);
        Assert.Equal(ben, UserProfile.PlayerId);
        Assert.Equal((25, 1, 2), State);
        Assert.Equal(ann, Account(Ann).Text("Unique_Id"));
        Assert.Equal(ben, Account(Ben).Text("Unique_Id"));
    }

    /// <summary>She has come further on a device of her own, and the row that she had here has ended.</summary>
    [Fact]
    public void Powers_are_still_there_when_another_row_goes_on()
    {
        Play("b");
        Sync();
        MakeAccount(Ben);
        Play("a");
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        Profile.SetPowerCount(PowerIds.Hammer, 9);
        LogIn(Ben);
        Play("own");
        Win(score: 300);
        Sync();
        LogIn(Ann);
        Sync();
        var goesOn = UserProfile.PlayerId;
        Play("a");
        LogIn(Ann);
        Sync();
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        Assert.Equal(9, Profile.GetPowerCount(PowerIds.Hammer));
    }

    /// <summary>
    /// Ann has friends, Ben has none: her name among them does not come to his row when he takes over her device.
    /// </summary>
    [Fact]
    public void The_next_player_does_not_inherit_friends()
    {
        Play("c");
        Sync();
        MakeAccount(Ben);
        var ben = UserProfile.PlayerId;
        Play("a");
        Win(score: 300, stars: 3);
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        Online.Switches.LogsInAs = new Person(
            $"{Random.Shared.NextInt64(1_000_000_000_000, long.MaxValue)}",
            "Ann",
            "neighbour-1"
        );
        FacebookManager.Instance.Login();
        Stage.Run(2);
        var ann = UserProfile.PlayerId;
        Play("b");
        Sync();
        LogIn(Ann);
        LogIn(Ben);
        PlayAgain();
        Sync();
        Sync();
        Assert.Equal(ben, UserProfile.PlayerId);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Assert.Equal(FacebookManager.DefaultId, OwnRow.Text("FB_Id"));
        Assert.Equal("", RowOf(ann).Text("GoesOnAs"));
        Assert.Equal(2, RowOf(ann).Number("LastUnlockedLevel"));
    }

    /// <summary>
    /// Ann comes by her social account, Ben by e-mail, to the same device, and the game is cut off at any moment in
    /// between.
    /// </summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(0.05f)]
    [InlineData(0.3f)]
    public void A_name_and_an_address_never_become_one_player(float cutOffAfter)
    {
        Play("b");
        Choose("Ben", 7, 2);
        Win(score: 100);
        Sync();
        MakeAccount(Ben);
        var ben = Whole();
        Play("shared");
        Sync();
        var person = new Person($"{Random.Shared.NextInt64(1_000_000_000_000, long.MaxValue)}", "Ann", "neighbour-1");
        ComeByName();
        Choose("Ann", 5, 1);
        Win(score: 300, stars: 3);
        Win(score: 300, stars: 3);
        Sync();
        var ann = Whole();
        for (var round = 0; round < 2; round++)
        {
            LogIn(Ben, cutOffAfter: cutOffAfter);
            Assert.Equal((round, ben), (round, Whole()));
            Gateway.LogOutOfMailAccount();
            ComeByName();
            Assert.Equal((round, ann), (round, Whole()));
            FacebookManager.Instance.Logout();
        }

        // Where she has never been, all of hers comes from the cloud.
        Play("fresh");
        Sync();
        ComeByName(new Person(person.Id[..^2] + "77", "Cy", "neighbour-3"));
        FacebookManager.Instance.Logout();
        ComeByName();
        Assert.Equal(ann, Whole());

        void ComeByName(Person? other = null)
        {
            Online.Switches.LogsInAs = other ?? person;
            FacebookManager.Instance.Login();
            CutOff(cutOffAfter);
            if (cutOffAfter > 0)
                FacebookManager.Instance.StartUp();
            Stage.Run(3);
            Sync();
        }
    }

    private static (string Id, int Coins, int Level, string Name, int Face, int Buys, int Tournament) Whole() =>
        (
            UserProfile.PlayerId,
            UserProfile.CoinBalance,
            UserProfile.LastUnlockedLevel,
            Settings.GetText("GameUserName"),
            UserProfile.AvatarId,
            UserProfile.GetPurchaseCount(),
            Settings.GetInt(CloudGateway.FinishedLevelTournamentKey)
        );

    private void Choose(string name, int face, int buys)
    {
        Profile.SetUserName(name);
        Settings.SetInt("AvatarID", face);
        Settings.SetInt("TotalInAppCount", buys);
        Gateway.UploadAvatar(UserProfile.PlayerId, face);
        Stage.Run(1);
    }

    private void CutOff(float after)
    {
        if (after <= 0)
            return;
        Stage.Run(after);
        PlayAgain();
    }

    /// <summary>
    /// Three players of one device come and go, with answers late, failing or never: each always finds their own.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void In_any_order_nothing_is_lost_or_doubled(int seed)
    {
        var chance = new Random(seed);
        string[] players = [Ann, Ben, "cy@mail.com"];
        Dictionary<string, (int Coins, int Level, int Hammers)> expected = [];
        foreach (var player in players)
        {
            Play(player);
            Sync();
            MakeAccount(player);
            expected[player] = (20, 1, 2);
        }

        Play("shared");
        Sync();
        LogIn(Ann);
        Assert.Equal(Ann, UserProfile.UserEmail);
        var present = Ann;
        for (var step = 0; step < 40; step++)
        {
            var switches = Online.Switches;
            (switches.Delay, switches.FailNext) = (chance.Next(4) == 0 ? 3 : 0, 0);
            switch (chance.Next(7))
            {
                case 0:
                    UserProfile.AddCoins(7, source: "Purchased");
                    break;
                case 1:
                    UserProfile.SpendCoins(3);
                    break;
                case 2:
                    Win(score: 100 + step, stars: 2);
                    break;
                case 3:
                    Profile.SetPowerCount(PowerIds.Hammer, State.Hammers + 1);
                    break;
                case 4:
                    Gateway.LogOutOfMailAccount();
                    break;
                case 5:
                    PlayAgain();
                    break;
                default:
                    expected[present] = State;
                    string[] fragile = ["log in", "load profile", "save the player", "load levels"];
                    (switches.FailNext, switches.FailOnly, switches.FailSilently) = (
                        chance.Next(3),
                        fragile[chance.Next(fragile.Length)],
                        chance.Next(2) == 0
                    );
                    var next = players[chance.Next(players.Length)];
                    LogIn(next);
                    Stage.Run(25);
                    if (UserProfile.UserEmail == next)
                        present = next;
                    switches.FailNext = 0;
                    Sync();
                    Stage.Run(10);
                    Assert.Equal((step, present, expected[present]), (step, present, State));
                    break;
            }
        }
    }

    private void MakeAccount(string address)
    {
        SignUp(address);
        Confirm(address);
    }

    private static void Confirm(string address) =>
        Assert.True(Follow(Letters.First(letter => letter.To == address && letter.Link.Length > 0).Link));

    private static bool Follow(string link) => Online.Current.Services.Mail.Follow(link).Result;

    private List<Response> SignUp(string address, string password = Secret) =>
        Ask(() => Gateway.SignUpByMail(address, password));

    private List<Response> LogIn(string address, string password = Secret) =>
        Ask(() => Gateway.LogInByMail(address, password));

    private void LogIn(string address, float cutOffAfter)
    {
        Gateway.LogInByMail(address, Secret);
        CutOff(cutOffAfter);
        Stage.Run(2);
        if (UserProfile.UserEmail != address)
            LogIn(address);
        Sync();
    }

    private List<Response> Ask(Action request)
    {
        told.Clear();
        CloudGateway.OnUserLoginCompleted += told.Add;
        CloudGateway.OnUserSignUpCompleted += told.Add;
        CloudGateway.OnUserPasswordSent += told.Add;
        CloudGateway.OnUserPasswordChanged += told.Add;
        request();
        Stage.Run(2);
        CloudGateway.OnUserLoginCompleted -= told.Add;
        CloudGateway.OnUserSignUpCompleted -= told.Add;
        CloudGateway.OnUserPasswordSent -= told.Add;
        CloudGateway.OnUserPasswordChanged -= told.Add;
        return told;
    }
}
