using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;
using Response = Pelloria.Game.MailAccountResult;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Progress under an e-mail address: found again elsewhere, never mixed up with somebody else's.</summary>
public sealed class MailAccountTests : DevicesTest
{
    /// <summary>Addresses of two players.</summary>
    private const string Ann = "ann@mail.com",
        Ben = "ben@mail.com";

    /// <summary>The password of both.</summary>
    private const string Secret = "four and 4";

    private readonly List<MailAccountResult> answers = [];

    /// <summary>Letters come from the post office, which knows the world's accounts.</summary>
    protected override bool TakesCloudTables => false;

    /// <summary>What somebody has who has never played.</summary>
    private static readonly (int Coins, int Level, int Hammers) Beginner = (20, 1, 2);

    /// <summary>What the player has who plays now.</summary>
    private static (int Coins, int Level, int Hammers) State =>
        (Wallet.Balance, UserProfile.LastUnlockedLevel, OwnedPowers.CountOf(PowerIds.Hammer));

    private static IReadOnlyList<Letter> Letters => Online.Current.World.Letters.All();

    /// <summary>The row of an e-mail account: its password, and the id of the player to whom it leads.</summary>
    private static Row Account(string address) =>
        Online.Current.Services.Tables.Load("PL_Useremaildata", new Row { ["Email_Id"] = address }).Result!;

    [Fact]
    public void Each_answer_says_what_is_wrong()
    {
        Play("laptop");
        Sync();

        // Before the address is confirmed.
        Assert.Equal([MailAccountResult.UserUnknown], LogIn(Ann));
        Assert.Equal([MailAccountResult.Success], SignUp(Ann));
        Assert.Equal([MailAccountResult.WrongPassword], LogIn(Ann, "another one"));
        Assert.Equal([MailAccountResult.NotVerified], LogIn(Ann));
        Assert.Equal([MailAccountResult.NotVerified], Ask(() => MailPasswords.RequestNew(Ann)));
        Assert.Equal(UserProfile.PlayerId, Account(Ann).Text("Unique_Id"));
        Assert.Equal("NA", MailAccount.Address);

        // Afterwards.
        ConfirmAddress(Ann);
        Assert.Equal([MailAccountResult.UserExists], SignUp(Ann, "another one"));
        Online.Switches.Read("fail 1 log in by e-mail");
        Assert.Equal([MailAccountResult.ConnectionError], LogIn(Ann));
        Assert.Equal([MailAccountResult.UserUnknown], LogIn("Ann@mail.com"));
        Assert.Equal([MailAccountResult.Success], LogIn(Ann));

        // The player chooses another password.
        Assert.Equal([MailAccountResult.WrongPassword], Ask(() => MailPasswords.Change("no idea", "new one")));
        Assert.Equal([MailAccountResult.Success], Ask(() => MailPasswords.Change(Secret, "new one")));
        Assert.Equal([MailAccountResult.WrongPassword], LogIn(Ann));

        // One comes by letter. Anybody may have asked for it: the old one holds until that one is used.
        Assert.Equal([MailAccountResult.Success], Ask(() => MailPasswords.RequestNew(Ann)));
        var letter = Letters.Single(letter => letter.Subject == "Your new password");
        var sent = letter.Text.Split('\n')[0].Split(' ')[^1];
        Assert.Equal([MailAccountResult.Success], LogIn(Ann, "new one"));
        Assert.Equal([MailAccountResult.Success], LogIn(Ann, sent));
        Assert.Equal([MailAccountResult.WrongPassword], LogIn(Ann, "new one"));

        Online.Switches.Offline = true;
        Assert.Empty(LogIn(Ann));
    }

    /// <summary>Whoever signs up a moment later does not get the account.</summary>
    [Fact]
    public void Nobody_takes_an_account_that_was_made_meanwhile()
    {
        Play("laptop");
        Sync();
        MakeAccount(Ann);
        var password = Account(Ann).Text("Password");
        var late = new MailAccountRow
        {
            Address = Ann,
            PasswordHash = "x",
            PlayerId = "y",
        };
        Assert.Equal([MailAccountResult.UserExists], Ask(() => MailSignUp.Insert(late)));
        Assert.Equal(password, Account(Ann).Text("Password"));
        Assert.Equal(UserProfile.PlayerId, Account(Ann).Text("Unique_Id"));
        Assert.Equal(1, Account(Ann).Number("Verified"));
    }

    /// <summary>Ben has mistyped his address as Ann's, and never confirmed it.</summary>
    [Fact]
    public void An_address_belongs_to_whoever_reads_its_letters()
    {
        const string bensPassword = "the one of Ben";
        Play("bens");
        Sync();
        Assert.Equal([MailAccountResult.Success], SignUp(Ann, bensPassword));
        var bensLink = Letters.Single().Link;

        // Ann does not get into his account if she thinks that she has one, and can make her own.
        Play("anns");
        Win(score: 300, stars: 3);
        Sync();
        var annsId = UserProfile.PlayerId;
        Assert.Equal([MailAccountResult.UserUnknown], Ask(() => MailPasswords.RequestNew(Ann)));
        Assert.Equal([MailAccountResult.Success], SignUp(Ann));
        Assert.False(Follow(bensLink));
        Assert.Equal([MailAccountResult.NotVerified], LogIn(Ann));
        ConfirmAddress(Ann);
        LogIn(Ann);
        Sync();
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        Assert.Equal(annsId, Account(Ann).Text("Unique_Id"));

        // His is no more.
        Play("bens");
        Assert.Equal([MailAccountResult.WrongPassword], LogIn(Ann, bensPassword));
        Assert.Equal([MailAccountResult.UserExists], SignUp(Ann, bensPassword));
    }

    [Fact]
    public void A_third_folder_finds_the_progress_of_the_first()
    {
        Play("laptop");
        Win(score: 300, stars: 3);
        Win(score: 200, stars: 2);
        Wallet.Add(40, CoinSource.Purchased);
        Sync();
        var id = UserProfile.PlayerId;
        MakeAccount(Ann);
        LogIn(Ann);
        Assert.Equal(Beginner.Coins + 40, Wallet.Balance);
        Assert.Equal(3, UserProfile.LastUnlockedLevel);

        Play("tablet");
        Sync();
        LogIn(Ann);
        Sync();
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.Equal(Beginner.Coins + 40, Wallet.Balance);
        Assert.Equal(3, UserProfile.LastUnlockedLevel);
        Assert.Equal(300, LevelRecords.Find(1, "")!.LevelScore);
        Assert.Equal(id, Account(Ann).Text("Unique_Id"));
    }

    /// <summary>
    /// The desktop is ahead of Ann's account when she logs in there: its row goes on, and the account leads to it from
    /// then on.
    /// </summary>
    [Fact]
    public void The_account_leads_to_whoever_goes_on()
    {
        Play("laptop");
        Sync();
        MakeAccount(Ann);
        Play("desktop");
        Win(score: 100);
        Sync();
        LogIn(Ann);
        Sync();
        Assert.Equal(UserProfile.PlayerId, Account(Ann).Text("Unique_Id"));
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
    }

    /// <summary>
    /// A guest with a place in a tournament logs in to Ann's account. That has come further, so that its id goes on,
    /// and the place is hers.
    /// </summary>
    [Fact]
    public void A_guest_who_logs_in_stands_once_in_the_list()
    {
        var tournamentBegins = new DateTime(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc);
        Time.SetDevice(tournamentBegins);
        Play("laptop");
        while (UserProfile.LastUnlockedLevel < 62)
            Win(score: 300, stars: 3);
        Sync();
        MakeAccount(Ann);

        Play("desktop");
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
        Play("bens");
        Sync();
        MakeAccount(Ben);
        Play("shared");
        Win(score: 300, stars: 3);
        OwnedPowers.SetCount(PowerIds.Hammer, 9);
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        var (annsId, annsState) = (UserProfile.PlayerId, State);

        // Out and in again costs nothing.
        MailAccount.LogOut();
        LogIn(Ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(annsState, State);

        // Ben takes over, and is still there after a new start.
        MailAccount.LogOut();
        LogIn(Ben);
        Assert.Equal(Beginner, State);
        Wallet.Add(5, CoinSource.Free);
        var (bensId, bensState) = (UserProfile.PlayerId, Beginner with { Coins = Beginner.Coins + 5 });
        PlayAgain();
        Assert.Equal(Ben, MailAccount.Address);
        Assert.Equal(bensState.Coins, Wallet.Balance);

        // Each of them finds what is theirs.
        LogIn(Ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal(annsState, State);
        LogIn(Ben);
        Assert.Equal(bensId, UserProfile.PlayerId);
        Assert.Equal(bensState, State);
        Assert.Equal(annsId, Account(Ann).Text("Unique_Id"));
        Assert.Equal(bensId, Account(Ben).Text("Unique_Id"));
    }

    /// <summary>
    /// Ann leaves nine hammers on a shared device, comes further on one of her own, and returns: the row under which
    /// she left them has ended.
    /// </summary>
    [Fact]
    public void Powers_are_still_there_when_another_row_goes_on()
    {
        Play("bens");
        Sync();
        MakeAccount(Ben);
        Play("shared");
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        OwnedPowers.SetCount(PowerIds.Hammer, 9);
        LogIn(Ben);

        Play("anns");
        Win(score: 300);
        Sync();
        LogIn(Ann);
        Sync();
        var goesOn = UserProfile.PlayerId;

        Play("shared");
        LogIn(Ann);
        Sync();
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        Assert.Equal(9, OwnedPowers.CountOf(PowerIds.Hammer));
    }

    /// <summary>
    /// Ann has friends, Ben has none: her name among them does not come to his row when he takes over her device.
    /// </summary>
    [Fact]
    public void The_next_player_does_not_inherit_friends()
    {
        Play("bens");
        Sync();
        MakeAccount(Ben);
        var bensId = UserProfile.PlayerId;

        // Ann adds a social account to the one by e-mail.
        Play("anns");
        Win(score: 300, stars: 3);
        Sync();
        MakeAccount(Ann);
        LogIn(Ann);
        Online.Switches.LogsInAs = NewPerson("Ann");
        FacebookManager.Instance.Login();
        Stage.Run(2);
        var annsId = UserProfile.PlayerId;

        Play("shared");
        Sync();
        LogIn(Ann);
        LogIn(Ben);
        PlayAgain();
        Sync();
        Sync();
        Assert.Equal(bensId, UserProfile.PlayerId);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Assert.Equal(FacebookManager.DefaultId, OwnRow.Text("FB_Id"));
        Assert.Equal("", RowOf(annsId).Text("GoesOnAs"));
        Assert.Equal(2, RowOf(annsId).Number("LastUnlockedLevel"));
    }

    /// <summary>
    /// Ann comes by her social account, Ben by e-mail, to the same device.
    /// </summary>
    /// <param name="cutOffAfter">Seconds after the beginning of each login in which the game ends and is started again;
    /// 0 if it goes on.</param>
    [Theory]
    [InlineData(0f)]
    [InlineData(0.05f)]
    [InlineData(0.3f)]
    public void A_name_and_an_address_never_become_one_player(float cutOffAfter)
    {
        Play("bens");
        Choose("Ben", face: 7, purchases: 2);
        Win(score: 100);
        Sync();
        MakeAccount(Ben);
        var bens = Belongings();

        Play("shared");
        Sync();
        var ann = NewPerson("Ann");
        LogInSocially(ann);
        Choose("Ann", face: 5, purchases: 1);
        Win(score: 300, stars: 3);
        Win(score: 300, stars: 3);
        Sync();
        var anns = Belongings();

        for (var round = 0; round < 2; round++)
        {
            LogIn(Ben, cutOffAfter: cutOffAfter);
            Assert.Equal((round, bens), (round, Belongings()));
            MailAccount.LogOut();
            LogInSocially(ann);
            Assert.Equal((round, anns), (round, Belongings()));
            FacebookManager.Instance.Logout();
        }

        // Where she has never been, all of hers comes from the cloud.
        Play("fresh");
        Sync();
        LogInSocially(NewPerson("Cy", "neighbour-3"));
        FacebookManager.Instance.Logout();
        LogInSocially(ann);
        Assert.Equal(anns, Belongings());

        void LogInSocially(Person who)
        {
            Online.Switches.LogsInAs = who;
            FacebookManager.Instance.Login();
            CutOff(cutOffAfter);
            if (cutOffAfter > 0)
                FacebookManager.Instance.StartUp();
            Stage.Run(3);
            Sync();
        }
    }

    /// <summary>All that belongs to the player who plays now.</summary>
    private static (
        string Id,
        int Coins,
        int Level,
        string Name,
        int Face,
        int Purchases,
        int Tournament
    ) Belongings() =>
        (
            UserProfile.PlayerId,
            Wallet.Balance,
            UserProfile.LastUnlockedLevel,
            Settings.GetText("GameUserName"),
            PlayerAvatar.Id,
            ShopCounts.Purchases,
            Settings.GetInt(LevelTournamentSearch.FinishedKey)
        );

    /// <param name="face">Number of the picture that the player chooses for themselves.</param>
    private void Choose(string name, int face, int purchases)
    {
        PlayerName.TakeFromCloud(name);
        Settings.SetInt("AvatarID", face);
        Settings.SetInt("TotalInAppCount", purchases);
        FaceUpload.Send(face);
        Stage.Run(1);
    }

    /// <summary>The game ends after some seconds, and is started again.</summary>
    /// <param name="after">0 if it goes on.</param>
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
    /// <param name="seed">Each makes another story.</param>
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
            expected[player] = Beginner;
        }

        Play("shared");
        Sync();
        LogIn(Ann);
        Assert.Equal(Ann, MailAccount.Address);
        var present = Ann;
        for (var step = 0; step < 40; step++)
        {
            var isSlow = chance.Next(4) == 0;
            Online.Switches.Delay = isSlow ? 3 : 0;
            switch (chance.Next(7))
            {
                case 0:
                    Wallet.Add(7, CoinSource.Purchased);
                    break;
                case 1:
                    Wallet.Spend(3);
                    break;
                case 2:
                    Win(score: 100 + step, stars: 2);
                    break;
                case 3:
                    OwnedPowers.SetCount(PowerIds.Hammer, State.Hammers + 1);
                    break;
                case 4:
                    MailAccount.LogOut();
                    break;
                case 5:
                    PlayAgain();
                    break;
                default:
                    expected[present] = State;
                    FailSometimes();
                    var next = players[chance.Next(players.Length)];
                    LogIn(next);
                    Stage.Run(25);
                    if (MailAccount.Address == next)
                        present = next;

                    Online.Switches.FailNext = 0;
                    Sync();
                    Stage.Run(10);
                    Assert.Equal((step, present, expected[present]), (step, present, State));
                    break;
            }
        }

        // Up to two requests of a kind that matters in a login fail, or never get an answer.
        void FailSometimes()
        {
            string[] requests = ["log in", "load profile", "save the player", "load levels"];
            Online.Switches.FailNext = chance.Next(3);
            Online.Switches.FailOnly = requests[chance.Next(requests.Length)];
            Online.Switches.FailSilently = chance.Next(2) == 0;
        }
    }

    private void MakeAccount(string address)
    {
        SignUp(address);
        ConfirmAddress(address);
    }

    private static bool Follow(string link) => Online.Current.Services.Mail.Follow(link).Result;

    private List<MailAccountResult> SignUp(string address, string password = Secret) =>
        Ask(() => MailSignUp.SignUp(address, password));

    private List<MailAccountResult> LogIn(string address, string password = Secret) =>
        Ask(() => MailLogin.LogIn(address, password));

    private void LogIn(string address, float cutOffAfter)
    {
        MailLogin.LogIn(address, Secret);
        CutOff(cutOffAfter);
        Stage.Run(2);
        if (MailAccount.Address != address)
            LogIn(address);
        Sync();
    }

    /// <returns>All answers that the game gets.</returns>
    private List<MailAccountResult> Ask(Action request)
    {
        answers.Clear();
        MailLogin.OnCompleted += answers.Add;
        MailSignUp.OnCompleted += answers.Add;
        MailPasswords.OnLetterSent += answers.Add;
        MailPasswords.OnChanged += answers.Add;
        request();
        Stage.Run(2);
        MailLogin.OnCompleted -= answers.Add;
        MailSignUp.OnCompleted -= answers.Add;
        MailPasswords.OnLetterSent -= answers.Add;
        MailPasswords.OnChanged -= answers.Add;
        return answers;
    }
}
