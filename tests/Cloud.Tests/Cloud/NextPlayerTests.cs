using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Whoever logs in on a shared device, after whomever: everybody finds what is theirs, and nobody plays another one's
/// progress.
/// </summary>
public sealed class NextPlayerTests : PlayersTest
{
    public static IEnumerable<object[]> Pairs =>
        Enumerable
            .Range(0, 16)
            .Select(one => new object[] { (one & 8) != 0, (one & 4) != 0, (one & 2) != 0, (one & 1) != 0 });

    [Theory]
    [MemberData(nameof(Pairs))]
    public void Two_players_take_turns(bool isFirstSocial, bool isSecondSocial, bool isKnown, bool logsOut)
    {
        var (ann, ben) = (new Player("ann", isFirstSocial), new Player("ben", isSecondSocial));
        if (isKnown)
        {
            Play("other");
            Reach(ben, 3, 4);
        }

        Play(Shared);
        Reach(ann, 5, 9);
        var id = UserProfile.PlayerId;
        if (logsOut)
            LogOut();
        // Who is new and comes by e-mail has signed up here, and said that they are somebody else.
        if (!isKnown && !isSecondSocial)
            SignUp(ben, true);
        // A new social account can be that of somebody who is logged in by e-mail: they are asked, and here nobody
        // answers.
        var isSame = !isKnown && isSecondSocial && !isFirstSocial && !logsOut;
        LogIn(ben);
        Assert.Equal(isSame ? (5, 9) : (isKnown ? 3 : 1, 2), State);
        Assert.Equal(isSame, id == UserProfile.PlayerId);
        if (isSame)
            return;
        Profile.SetPowerCount(PowerIds.Hammer, 7);
        for (var turn = 0; turn < 2; turn++)
        {
            if (logsOut)
                LogOut();
            LogIn(ann);
            Assert.Equal((5, 9, id), (UserProfile.LastUnlockedLevel, State.Hammers, UserProfile.PlayerId));
            if (logsOut)
                LogOut();
            LogIn(ben);
            Assert.Equal((isKnown ? 3 : 1, 7), State);
        }
    }

    /// <summary>The game was replaced by a newer one while somebody else played.</summary>
    [Fact]
    public void Whoever_returns_gets_the_powers_and_repairs_that_came_meanwhile()
    {
        var (ann, ben) = (new Player("ann", true), new Player("ben", true));
        Play(Shared);
        Reach(ann, 2, 9);
        Profile
            .UserDocument!.Root!.Elements(UserProfile.PowerElement)
            .Single(power => (int)power.Attribute("id")! == PowerIds.BombPlusStripe)
            .Remove();
        Profile.SetPowerCount(PowerIds.ColourBomb, 0);
        Profile.LevelDocument!.Root!.Elements().First().Attribute("LikeStatus")!.Remove();
        Profile.SaveDocuments(UserProfile.DocumentsToSave.All);
        LogIn(ben);
        LogIn(ann);
        Assert.NotNull(Profile.LevelDocument!.Root!.Elements().First().Attribute("LikeStatus"));
        Assert.Equal(
            (9, 0, 2),
            (State.Hammers, Profile.GetPowerCount(PowerIds.ColourBomb), Profile.GetPowerCount(PowerIds.BombPlusStripe))
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Somebody_who_signs_up_after_a_logout_goes_on_or_begins_anew(bool isSomebodyElse)
    {
        Play(Shared);
        Reach(new Player("ann", true), 5, 9);
        LogOut();
        var ben = new Player("ben", false);
        SignUp(ben, isSomebodyElse);
        LogIn(ben);
        Assert.Equal(isSomebodyElse ? (1, 2) : (5, 9), State);
        Win(300);
        Sync();
        var id = UserProfile.PlayerId;
        Play("other");
        Sync();
        LogIn(ben);
        Assert.Equal((id, isSomebodyElse ? 2 : 6), (UserProfile.PlayerId, UserProfile.LastUnlockedLevel));
    }

    /// <summary>
    /// The answers are slow, and the player logs in once more: their progress must not become one with another
    /// player's.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_login_that_another_one_overtakes_mixes_nobody(bool isSocial)
    {
        Play(Shared);
        var (ann, ben) = (new Player("ann", true), new Player("ben", isSocial));
        Reach(ann, 3, 9);
        if (!isSocial)
            SignUp(ben, true);
        LogIn(ben);
        Win(300);
        Profile.SetPowerCount(PowerIds.Hammer, 4);
        LogIn(ann);
        Online.Switches.Delay = 3;
        LogIn(ben, 0.1f);
        LogIn(ann, 30);
        Online.Switches.Delay = 0;
        LogIn(ben);
        Assert.Equal((2, 4), State);
        LogIn(ann);
        Assert.Equal((3, 9), State);
    }

    /// <summary>The second login must not take the guest, who has joined by then, for somebody else.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guest_who_taps_twice_joins_once(bool isSocial)
    {
        Play("other");
        var ben = new Player("ben", isSocial);
        Reach(ben, 3, 4);
        Play(Shared);
        Sync();
        for (var won = 0; won < 4; won++)
            Win(400, 2);
        UserProfile.AddCoins(50, source: "Purchased");
        Profile.SetPowerCount(PowerIds.Hammer, 6);
        LogIn(ben, 0);
        if (isSocial)
            FacebookManager.Instance.Login();
        else
            LogIn(ben, 0);
        Stage.Run(5);
        Sync();
        Assert.Equal((5, 6, 50), (State.Level, State.Hammers, UserProfile.GetPurchasedCoins()));
    }

    /// <summary>
    /// Who has never had an account joins theirs, or the one they begin with; what they had left here before is there
    /// again.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void A_guest_brings_their_progress_along(bool isSocial, bool isAhead)
    {
        Play(Shared);
        var (ann, ben) = (new Player("ann", isSocial), new Player("ben", true));
        Reach(ann, 3, 9);
        Profile.SetUserName("Ann");
        Sync();
        LogOut();
        LogIn(ben);
        // Ben has all of his erased. The device is nobody's then.
        Erase();
        Assert.Equal((1, 2), State);
        Sync();
        for (var won = 0; won < (isAhead ? 4 : 1); won++)
            Win(400, 2);
        UserProfile.AddCoins(50, source: "Purchased");
        LogIn(ann);
        Sync();
        Assert.Equal(
            (isAhead ? 5 : 3, 9, 400),
            (State.Level, State.Hammers, Profile.GetLevelRecord(1, "")!.LevelScore)
        );
        Assert.Equal(50, UserProfile.GetPurchasedCoins());
        Assert.Equal(
            (isSocial ? ann.Person.Id : FacebookManager.DefaultId, isSocial ? "ann" : "Ann"),
            (FacebookManager.Instance.MyId, Profile.GetUserName(false))
        );
        LogIn(ben);
        Assert.Equal(1, State.Level);
        LogIn(ann);
        Assert.Equal((isAhead ? 5 : 3, 9), State);
    }

    private void Erase()
    {
        PlayerErasure.Begin();
        var folder = Stage.DataFolder!;
        Stage.Dispose();
        Assert.True(PlayerErasure.Finish(folder));
        Play(Shared);
    }

    /// <summary>
    /// One wish, while two others play: only its player is reminded and erased, also when they are away on the day.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_who_asked_is_erased(bool isAway)
    {
        var ends = 0;
        Play(Shared);
        var (ann, ben) = (new Player("ann", true), new Player("ben", false));
        Reach(ann, 3, 9);
        SignUp(ben, true);
        LogOut();
        LogIn(ben);
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        Assert.True(ErasureRequest.IsPending);
        LogIn(ann);
        Assert.False(ErasureRequest.IsPending);
        if (!isAway)
            LogIn(ben);
        Assert.Equal(!isAway, ErasureRequest.IsPending);
        Time.Advance(9 * 24 * 3600);
        PlayAgain();
        PlayerErasure.StartAgain = () => ends++;
        ErasureWatch.Instance.Begin();
        Stage.Run(2);
        Assert.Equal(isAway ? 0 : 1, ends);
        if (!isAway)
            Erase();
        var left = Path.Combine(Stage.DataFolder!, "left");
        Assert.Equal(isAway ? 0 : 1, Directory.Exists(left) ? Directory.GetDirectories(left).Length : 0);
        LogIn(ann);
        Assert.Equal((3, 9), State);
    }

    /// <summary>
    /// The game may be closed for good as soon as the device has erased. A real cloud erases rows, and knows nothing of
    /// the names that this device offers to whoever logs in.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Who_was_erased_is_not_offered_to_the_next_player(bool hasRealCloud, bool isAway)
    {
        Play(Shared);
        var now = Time.UtcNow;
        var began = new WorldOptions { Content = ContentFolder.At("online"), Clock = () => now };
        using var cloud = new World(began);
        if (hasRealCloud)
            Online.Current.Services.Tables = cloud.Tables;
        // Sees what lies there, and erases nothing by itself.
        using var onlooker = new World(began with { File = Online.Current.WorldFile });
        var ends = 0;
        PlayerErasure.StartAgain = () => ends++;
        Sync();
        Enter("Ben");
        Enter("Ann");
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        var end = ErasureRequest.Deadline!.Value;
        if (isAway)
            Enter("Ben");
        Assert.Equal(["Ann", "Ben"], Names());
        Time.Advance((end - Time.UtcNow).TotalSeconds);
        ErasureWatch.Instance.Begin();
        Stage.Run(3);
        Assert.Equal(isAway ? 0 : 1, ends);
        Assert.Equal(["Ben"], Names());

        IEnumerable<string> Names() => onlooker.People.Known("").Select(one => one.Person.Name);

        void Enter(string name)
        {
            FacebookManager.Instance.Logout();
            Online.Switches.LogsInAs = onlooker
                .People.Known("")
                .Select(one => one.Person)
                .FirstOrDefault(one => one.Name == name)
                ?? new Person("", name, "neighbour-1");
            FacebookManager.Instance.Login();
            Stage.Run(3);
            Sync();
        }
    }

    /// <summary>
    /// The game ended while a player's files were copied. One whose settings cannot be read may just be held by another
    /// program.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Half_a_copy_goes_with_the_next_one_or_an_erasure(bool isErased)
    {
        Play(Shared);
        Reach(new Player("ann", true), 2, 9);
        var left = Path.Combine(Stage.DataFolder!, "left");
        foreach (
            var file in (string[])
                [
                    "2025-01-01 10-00-00 1234/LevelData.xml",
                    "2025-01-02 10-00-00 1234/settings.json",
                    "mine/LevelData.xml",
                ]
        )
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(left, file))!);
            File.WriteAllText(Path.Combine(left, file), "{");
        }

        if (isErased)
            Erase();
        else
            LogIn(new Player("ben", true));
        string[] expected = ["2025-01-02 10-00-00 1234", "mine"];
        Assert.Equal(
            expected,
            Directory
                .GetDirectories(left)
                .Select(Path.GetFileName)
                .Where(name => name == "mine" || name!.StartsWith("2025", StringComparison.Ordinal))
                .Order(StringComparer.Ordinal)
        );
    }

    /// <summary>A file lies where the folder belongs in which leaving players are kept.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_takes_over_while_nothing_can_be_kept(bool isSocial)
    {
        Play("other");
        var (ann, ben) = (new Player("ann", true), new Player("ben", isSocial));
        Reach(ben, 3, 4);
        Play(Shared);
        Reach(ann, 5, 9);
        var id = UserProfile.PlayerId;
        File.WriteAllText(Path.Combine(Stage.DataFolder!, "left"), "");
        for (var turn = 0; turn < 2; turn++)
        {
            LogIn(ben);
            Assert.Equal(
                (id, (5, 9), ann.Person.Id, "NA"),
                (UserProfile.PlayerId, State, FacebookManager.Instance.MyId, UserProfile.UserEmail)
            );
            PlayAgain();
            FacebookManager.Instance.StartUp();
            Stage.Run(3);
        }

        Assert.Equal((id, (5, 9)), (UserProfile.PlayerId, State));
        File.Delete(Path.Combine(Stage.DataFolder!, "left"));
        LogIn(ben);
        Assert.Equal((3, 2), State);
        LogIn(ann);
        Assert.Equal((id, (5, 9)), (UserProfile.PlayerId, State));
    }

    /// <summary>
    /// A folder lies where the file with the id belongs: like a file that another program holds, it cannot be deleted.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_new_never_gets_the_id_of_whoever_was_here(bool isSocial)
    {
        Play(Shared);
        var (ann, ben) = (new Player("ann", true), new Player("ben", isSocial));
        Reach(ann, 5, 9);
        if (!isSocial)
            SignUp(ben, true);
        var (id, file) = (UserProfile.PlayerId, Path.Combine(Stage.DataFolder!, "identity"));
        File.Delete(file);
        Directory.CreateDirectory(file);
        LogIn(ben);
        Assert.Equal(
            (id, (5, 9), ann.Person.Id, "NA"),
            (UserProfile.PlayerId, State, FacebookManager.Instance.MyId, UserProfile.UserEmail)
        );
        Directory.Delete(file);
        LogIn(ben);
        Assert.Equal((1, 2), State);
        LogIn(ann);
        Assert.Equal((id, (5, 9)), (UserProfile.PlayerId, State));
    }

    /// <summary>
    /// He chooses his name in the window, and says that he is somebody else. The world must not store it beside a row
    /// of hers.
    /// </summary>
    [Fact]
    public void A_newcomers_name_stays_when_whoever_played_before_is_erased()
    {
        Play(Shared);
        Reach(new Player("mia", false), 5, 9);
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        Assert.True(ErasureRequest.IsPending);
        BeginAnewAs("Ben");
        Sync();
        Assert.Equal((1, 2), State);
        var ben = FacebookManager.Instance.MyId;
        // The cloud does not know his social account yet.
        Change(UserProfile.PlayerId, Platform.Change.Set("FB_Id", FacebookManager.DefaultId));
        Time.Advance(9 * 24 * 3600);
        var people = Online.Current.World.People;
        Assert.Equal("Ben", Assert.Single(people.Known("")).Person.Name);
        Assert.NotEmpty(people.FriendsOf(ben));
    }

    private void BeginAnewAs(string name)
    {
        var window = OpenLogIn();
        window.Object.Require("Window/input-name").Require<InputField>().Text = name;
        window.OnGo();
        window.OnNotMe();
        window.OnBeginAnew();
        Stage.Run(1);
    }

    private LogInWindow OpenLogIn()
    {
        Online.Switches.LogsInAs = null;
        FacebookManager.Instance.Login();
        Stage.Run(0.2f);
        return (LogInWindow)ServiceWindow.Newest!;
    }

    /// <summary>
    /// Mia, who is logged in by e-mail, adds a social account; or it is Ben's. It can't be looked up, and they choose
    /// the same name again. They are asked as they were before.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Whose_login_failed_is_asked_again(bool isSame, bool typesName)
    {
        Play(Shared);
        Reach(new Player("mia", false), 5, 9);
        var id = UserProfile.PlayerId;
        for (var turn = 0; turn < 2; turn++)
        {
            (Online.Switches.FailNext, Online.Switches.FailOnly) = (turn == 0 ? 1 : 0, "look up PL_UserProfile");
            var window = OpenLogIn();
            if (turn == 0 || typesName)
            {
                window.Object.Require("Window/input-name").Require<InputField>().Text = "Moni";
                window.OnGo();
                // It is that name.
                if (turn > 0)
                    window.OnMe();
            }
            else
                window.OnKnown(
                    window
                        .Object.Require("Window/known/content")
                        .Children.First(one => one.ActiveSelf)
                        .Require<Button>()
                );
            if (isSame)
                window.OnMe();
            else
            {
                window.OnNotMe();
                window.OnBeginAnew();
            }

            Stage.Run(3);
            if (turn == 0)
                Assert.Equal(
                    ((5, 9), FacebookManager.DefaultId, false),
                    (State, FacebookManager.Instance.MyId, FacebookManager.Instance.IsLoggedIn())
                );
        }

        Assert.Equal((isSame ? (5, 9) : (1, 2), isSame), (State, id == UserProfile.PlayerId));
        Assert.Equal(isSame ? FacebookManager.Instance.MyId : FacebookManager.DefaultId, RowOf(id).Text("FB_Id"));
    }

    /// <summary>
    /// Ben begins anew where Mia is logged in by e-mail. The answers are slow, and somebody taps "Log in" once more,
    /// and closes that window.
    /// </summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1.5f)]
    public void A_login_that_is_begun_anew_has_never_been(float after)
    {
        Play(Shared);
        Reach(new Player("mia", false), 5, 9);
        var id = UserProfile.PlayerId;
        var window = OpenLogIn();
        Online.Switches.Delay = 1;
        window.Object.Require("Window/input-name").Require<InputField>().Text = "Ben";
        window.OnGo();
        window.OnNotMe();
        window.OnBeginAnew();
        Stage.Run(after);
        Assert.False(InputController.IsInputEnabled);
        FacebookManager.Instance.Login();
        Stage.Run(4);
        Assert.Equal(
            ((5, 9), id, FacebookManager.DefaultId),
            (State, UserProfile.PlayerId, FacebookManager.Instance.MyId)
        );
        Online.Switches.Delay = 0;
        ServiceWindow.Newest!.OnClose();
        Stage.Run(2);
        Assert.True(InputController.IsInputEnabled);
        BeginAnewAs("Ben");
        Stage.Run(3);
        Assert.Equal((1, 2), State);
    }

    /// <summary>He has tried twice, or in vain for 40 seconds. She plays on, and he logs in again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_login_that_fails_changes_nothing(bool isSocial)
    {
        var (ann, ben) = (new Player("ann", isSocial), new Player("ben", true));
        Play("other");
        Reach(ben, 3, 4);
        Play(Shared);
        Reach(ann, 5, 9);
        List<bool> told = [];
        FacebookManager.OnLoginCompleted += told.Add;
        (Online.Switches.FailNext, Online.Switches.FailOnly, Online.Switches.FailSilently) = (
            99,
            "look up PL_UserProfile",
            true
        );
        LogIn(ben, 40);
        Assert.Equal(
            (isSocial ? ann.Person.Id : FacebookManager.DefaultId, false),
            (FacebookManager.Instance.MyId, FacebookManager.Instance.IsLoggedIn())
        );
        Assert.Equal([false], told);
        Win(300);
        Sync();
        Online.Switches.FailNext = 0;
        LogIn(ben);
        Assert.Equal((3, 2), State);
        LogIn(ann);
        Assert.Equal((6, 9), State);
    }

    /// <summary>
    /// The game may be killed while he takes over. Her social account is logged out in the middle of it, and that goes
    /// to the disk at once.
    /// </summary>
    [Fact]
    public void Nobody_is_ever_on_disk_with_the_progress_of_another_player()
    {
        Play(Shared);
        var (ann, ben) = (new Player("ann", true), new Player("ben", false));
        Reach(ann, 5, 9);
        SignUp(ben, true);
        List<(object, object?)> onDisk = [];
        FacebookManager.OnLogoutCompleted += _ =>
        {
            var settings = SettingsStore.Parse(File.ReadAllText(Path.Combine(Stage.DataFolder!, "settings.json")));
            onDisk.Add((settings[UserProfile.IdKey], settings.GetValueOrDefault("UserEmailId")));
        };
        var hers = UserProfile.PlayerId;
        LogIn(ben);
        Assert.Equal((1, 2), State);
        Assert.Equal([(hers, null)], onDisk);
    }

    /// <summary>She is further on as a guest: on another device, or where she has played before.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_wish_for_erasure_goes_on_with_its_account(bool isSocial, bool returns)
    {
        var ann = new Player("ann", isSocial);
        Play(Shared);
        Reach(ann, 3, 9);
        ErasureRequest.Instance.Ask(_ => { });
        Stage.Run(1);
        var day = ErasureRequest.Deadline;
        Assert.NotNull(day);
        LogOut();
        Sync();
        if (returns)
        {
            LogIn(new Player("ben", true));
            // The device is nobody's then.
            Erase();
        }
        else
            Play("other");
        Sync();
        while (UserProfile.LastUnlockedLevel < 5)
            Win(400);
        Sync();
        LogIn(ann);
        Assert.Equal((5, day), (State.Level, ErasureRequest.Deadline));
        LogOut();
        Sync();
        Assert.Equal(day, ErasureRequest.Deadline);
    }

    /// <summary>She has left something here. The guest buys coins at once.</summary>
    private void BeginAsGuestAfter(Player ann)
    {
        Play(Shared);
        Reach(ann, 3, 9);
        LogOut();
        LogIn(new Player("ben", true));
        Erase();
        UserProfile.AddCoins(100, source: "Purchased");
    }

    /// <summary>
    /// Before the cloud has ever answered, and while it does. Who has left something here then takes over.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guest_who_leaves_at_once_brings_all_coins(bool isSocial)
    {
        var ann = new Player("ann", isSocial);
        BeginAsGuestAfter(ann);
        Gateway.BeginSync(UserProfile.PlayerId);
        Stage.Step();
        UserProfile.AddCoins(1000, source: "Purchased");
        LogIn(ann);
        Sync();
        Assert.Equal((3, 9, 1100), (State.Level, State.Hammers, UserProfile.GetPurchasedCoins()));
    }

    /// <summary>The cloud does not get to hear of a guest's last coins, who could never come back for them.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_guest_leaves_unsaved(bool isSocial)
    {
        var ann = new Player("ann", isSocial);
        BeginAsGuestAfter(ann);
        Stage.Run(1);
        var tables = Online.Current.Services.Tables;
        Assert.True(MishapTests.Mishap.At(1).HasCome == false);
        LogIn(ann, 0.5f);
        Assert.Equal(
            (1, 100, FacebookManager.DefaultId, "NA"),
            (State.Level, UserProfile.GetPurchasedCoins(), FacebookManager.Instance.MyId, UserProfile.UserEmail)
        );
        Online.Current.Services.Tables = tables;
        LogIn(ann);
        Sync();
        Assert.Equal((3, 100), (State.Level, UserProfile.GetPurchasedCoins()));
    }

    /// <summary>
    /// What a guest has bought did not get through at first. Then they log in where they have played before.
    /// </summary>
    [Fact]
    public void A_guest_takes_purchases_along()
    {
        Play(Shared);
        var ann = new Player("ann", true);
        Reach(ann, 3, 9);
        var id = UserProfile.PlayerId;
        LogOut();
        LogIn(new Player("ben", true));
        Erase();
        Sync();
        (Online.Switches.FailNext, Online.Switches.FailOnly) = (1, "tell PL_PurchaseDetails");
        Gateway.InsertPurchase(
            new BoughtProduct(PurchaseManager.Instance.FindProduct(AdRemoval.Product)!, "GPA.1", true),
            null
        );
        Stage.Run(0.1f);
        LogIn(ann);
        Sync();
        Assert.Equal(id, BuyerOf("GPA.1"));
    }

    private static string? BuyerOf(string order) =>
        Online
            .Current.Services.Tables.Load("PL_PurchaseDetails", new Row { ["Order_Id"] = order })
            .GetAwaiter()
            .GetResult()
            ?.Text("Unique_Id");

    /// <summary>Her progress could not be fetched, and somebody else takes over.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_still_waits_to_be_joined_finds_its_player(bool isSocial)
    {
        var (ann, ben) = (new Player("ann", isSocial), new Player("ben", true));
        Play("other");
        Reach(ann, 3, 4);
        Play(Shared);
        Sync();
        Win(900, 2);
        Profile.SetPowerCount(PowerIds.Hammer, 6);
        UserProfile.AddCoins(1000, source: "Purchased");
        (Online.Switches.FailNext, Online.Switches.FailOnly) = (99, "join profiles");
        LogIn(ann);
        LogOut();
        LogIn(ben);
        Assert.Equal((1, 2), State);
        Online.Switches.FailNext = 0;
        LogIn(ann);
        Sync();
        Assert.Equal(
            (3, 6, 1000, 900),
            (State.Level, State.Hammers, UserProfile.GetPurchasedCoins(), Profile.GetLevelRecord(1, "")!.LevelScore)
        );
    }

    private void LoseSettings()
    {
        var folder = Stage.DataFolder!;
        Stage.Dispose();
        foreach (var file in Directory.GetFiles(folder, "settings.json*"))
            File.Delete(file);
        PlayAgain();
        FacebookManager.Instance.StartUp();
        Stage.Run(5);
        Sync();
    }

    /// <summary>She has played here after somebody else, and has logged out, or not. Then Cy comes.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Lost_settings_cost_no_coins_and_no_road(bool isSocial, bool logsOut)
    {
        var (ann, cy) = (new Player("ann", isSocial), new Player("cy", true));
        Play("other");
        Reach(cy, 3, 4);
        Play(Shared);
        Reach(new Player("ben", true), 2, 3);
        if (!isSocial)
            SignUp(ann, true);
        LogIn(ann);
        while (UserProfile.LastUnlockedLevel < 5)
            Win(300, 3);
        UserProfile.AddCoins(1000, source: "Purchased");
        Sync();
        var id = UserProfile.PlayerId;
        if (logsOut)
            LogOut();
        LoseSettings();
        Assert.Equal(
            (id, 5, 1000, isSocial ? "ann" : ""),
            (UserProfile.PlayerId, State.Level, UserProfile.GetPurchasedCoins(), LastSocialAccount.Name)
        );
        LogIn(cy);
        Assert.Equal((3, 0), (State.Level, UserProfile.GetPurchasedCoins()));
        LogIn(ann);
        Assert.Equal((id, 5, 1000), (UserProfile.PlayerId, State.Level, UserProfile.GetPurchasedCoins()));
    }

    /// <summary>She has brought coins to her account, and it could not be reached yet.</summary>
    [Fact]
    public void Lost_settings_leave_no_coins_behind()
    {
        var ann = new Player("ann", false);
        Play("other");
        Reach(ann, 3, 4);
        Play(Shared);
        Sync();
        UserProfile.AddCoins(1000, source: "Purchased");
        (Online.Switches.FailNext, Online.Switches.FailOnly) = (99, "join profiles");
        LogIn(ann);
        Assert.Equal(1, State.Level);
        LoseSettings();
        LogIn(ann);
        Assert.Equal((3, 1000), (State.Level, UserProfile.GetPurchasedCoins()));
    }

    /// <summary>A file of a version before this one does not say whose coins it has.</summary>
    [Fact]
    public void Coins_stay_the_same_under_another_id()
    {
        var ann = new Player("ann", true);
        Play(Shared);
        Reach(new Player("ben", true), 2, 3);
        LogIn(ann);
        while (UserProfile.LastUnlockedLevel < 5)
            Win(300, 3);
        UserProfile.AddCoins(1000, source: "Purchased");
        Sync();
        var coins = UserProfile.CoinBalance;
        foreach (var name in (string[])["Player", "Face", "Mail", "Place"])
            Profile.UserDocument!.Root!.Element("CloudCoins")!.Attribute(name)!.Remove();
        Profile.SaveDocuments(UserProfile.DocumentsToSave.User);
        LoseSettings();
        Sync();
        Assert.Equal((5, 1000, coins), (State.Level, UserProfile.GetPurchasedCoins(), UserProfile.CoinBalance));
    }

    /// <summary>The device was Ann's first. Its settings are gone, and their copy.</summary>
    [Fact]
    public void Lost_settings_give_nobody_the_id_of_another_player()
    {
        var (ann, ben) = (new Player("ann", true), new Player("ben", true));
        Play("other");
        Reach(ben, 3, 4);
        var his = UserProfile.PlayerId;
        Play(Shared);
        Reach(ann, 5, 9);
        var hers = UserProfile.PlayerId;
        LogIn(ben);
        LoseSettings();
        Assert.Equal(
            (3, ann.Person.Id, 5),
            (State.Level, RowOf(hers).Text("FB_Id"), RowOf(hers).Number("LastUnlockedLevel"))
        );
        Assert.NotEqual(hers, UserProfile.PlayerId);
        Assert.Equal(ben.Person.Id, RowOf(his).Text("FB_Id"));
    }
}
