using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Whoever logs in on a shared device, after whomever: everybody finds what is theirs, and nobody plays another one's
/// progress.
/// </summary>
public sealed class NextPlayerTests : PlayersTest
{
    private static readonly bool[] Either = [true, false];

    /// <summary>All sixteen combinations.</summary>
    public static IEnumerable<object[]> Pairs =>
        from isFirstSocial in Either
        from isSecondSocial in Either
        from isKnown in Either
        from logsOut in Either
        select new object[] { isFirstSocial, isSecondSocial, isKnown, logsOut };

    /// <param name="isFirstSocial">Ann has a social account, not one by e-mail.</param>
    /// <param name="isSecondSocial">So has Ben.</param>
    /// <param name="isKnown">Ben has played on another device before.</param>
    /// <param name="logsOut">Whoever leaves logs out first.</param>
    [Theory]
    [MemberData(nameof(Pairs))]
    public void Two_players_take_turns(bool isFirstSocial, bool isSecondSocial, bool isKnown, bool logsOut)
    {
        var (ann, ben) = (new Player("ann", isFirstSocial), new Player("ben", isSecondSocial));
        var bensLevel = isKnown ? 3 : 1;
        if (isKnown)
        {
            Play("other");
            Reach(ben, bensLevel, hammers: 4);
        }

        Play(Shared);
        Reach(ann, level: 5, hammers: 9);
        var annsId = UserProfile.PlayerId;
        if (logsOut)
            LogOut();

        // Who is new and comes by e-mail has signed up here, and said that they are somebody else.
        if (!isKnown && !isSecondSocial)
            SignUp(ben, isSomebodyElse: true);
        // A new social account can be that of somebody who is logged in by e-mail: they are asked, and here nobody
        // answers.
        var isSame = !isKnown && isSecondSocial && !isFirstSocial && !logsOut;
        LogIn(ben);
        Assert.Equal(isSame, annsId == UserProfile.PlayerId);
        if (isSame)
        {
            Assert.Equal((Level: 5, Hammers: 9), State);
            return;
        }

        // His hammers of the other device do not come along.
        Assert.Equal((bensLevel, Beginner.Hammers), State);

        // From now on each of them finds what they left here.
        OwnedPowers.SetCount(PowerIds.Hammer, 7);
        for (var turn = 0; turn < 2; turn++)
        {
            if (logsOut)
                LogOut();
            LogIn(ann);
            Assert.Equal((Level: 5, Hammers: 9), State);
            Assert.Equal(annsId, UserProfile.PlayerId);

            if (logsOut)
                LogOut();
            LogIn(ben);
            Assert.Equal((bensLevel, 7), State);
        }
    }

    /// <summary>The game was replaced by a newer one while somebody else played.</summary>
    [Fact]
    public void Whoever_returns_gets_the_powers_and_repairs_that_came_meanwhile()
    {
        var (ann, ben) = (Social("ann"), Social("ben"));
        Play(Shared);
        Reach(ann, level: 2, hammers: 9);

        // Her files are made to look like those of an older version: it did not know one power, nor the mark for liked
        // levels. Another power she has used up.
        Profile
            .Files.User.Root!.Elements(PowerElements.Name)
            .Single(power => (int)power.Attribute("id")! == PowerIds.BombPlusStripe)
            .Remove();
        OwnedPowers.SetCount(PowerIds.ColourBomb, 0);
        Profile.Files.RoadLevels.File.Root!.Elements().First().Attribute("LikeStatus")!.Remove();
        Profile.Files.RoadLevels.Save();

        LogIn(ben);
        LogIn(ann);
        Assert.NotNull(Profile.Files.RoadLevels.File.Root!.Elements().First().Attribute("LikeStatus"));
        Assert.Equal(9, State.Hammers);
        Assert.Equal(0, OwnedPowers.CountOf(PowerIds.ColourBomb));
        Assert.Equal(2, OwnedPowers.CountOf(PowerIds.BombPlusStripe));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Somebody_who_signs_up_after_a_logout_goes_on_or_begins_anew(bool isSomebodyElse)
    {
        Play(Shared);
        Reach(Social("ann"), level: 5, hammers: 9);
        LogOut();
        var ben = ByMail("ben");
        SignUp(ben, isSomebodyElse);
        LogIn(ben);
        var begun = isSomebodyElse ? Beginner : (Level: 5, Hammers: 9);
        Assert.Equal(begun, State);

        // The new account leads there from other devices, too.
        Win(score: 300);
        Sync();
        var id = UserProfile.PlayerId;
        Play("other");
        Sync();
        LogIn(ben);
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.Equal(begun.Level + 1, UserProfile.LastUnlockedLevel);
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
        var (ann, ben) = (Social("ann"), new Player("ben", isSocial));
        Reach(ann, level: 3, hammers: 9);
        if (!isSocial)
            SignUp(ben, isSomebodyElse: true);
        LogIn(ben);
        Win(score: 300);
        OwnedPowers.SetCount(PowerIds.Hammer, 4);
        LogIn(ann);

        // Ben's login is not through when Ann's begins.
        Online.Switches.Delay = 3;
        LogIn(ben, seconds: 0.1f);
        LogIn(ann, seconds: 30);
        Online.Switches.Delay = 0;

        LogIn(ben);
        Assert.Equal((Level: 2, Hammers: 4), State);
        LogIn(ann);
        Assert.Equal((Level: 3, Hammers: 9), State);
    }

    /// <summary>A file lies where the folder belongs in which leaving players are kept.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_takes_over_while_nothing_can_be_kept(bool isSocial)
    {
        Play("other");
        var (ann, ben) = (Social("ann"), new Player("ben", isSocial));
        Reach(ben, level: 3, hammers: 4);
        Play(Shared);
        Reach(ann, level: 5, hammers: 9);
        var annsId = UserProfile.PlayerId;
        File.WriteAllText(ArchiveFolder, "");

        // His login does nothing, before and after a new start.
        for (var turn = 0; turn < 2; turn++)
        {
            LogIn(ben);
            AssertStillPlays(ann, annsId);
            PlayAgain();
            FacebookManager.Instance.StartUp();
            Stage.Run(3);
        }

        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal((Level: 5, Hammers: 9), State);

        // As soon as her files can be kept, he takes over.
        File.Delete(ArchiveFolder);
        LogIn(ben);
        Assert.Equal((Level: 3, Hammers: 2), State);
        LogIn(ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal((Level: 5, Hammers: 9), State);
    }

    /// <summary>Nobody else's login has changed anything for her, who has five levels and nine hammers.</summary>
    private static void AssertStillPlays(Player who, string id)
    {
        Assert.Equal(id, UserProfile.PlayerId);
        Assert.Equal((Level: 5, Hammers: 9), State);
        Assert.Equal(who.Person.Id, FacebookManager.Instance.MyId);
        Assert.Equal(NoAddress, MailAccount.Address);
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
        var (ann, ben) = (Social("ann"), new Player("ben", isSocial));
        Reach(ann, level: 5, hammers: 9);
        if (!isSocial)
            SignUp(ben, isSomebodyElse: true);
        var annsId = UserProfile.PlayerId;

        var idFile = Path.Combine(Stage.DataFolder!, "identity");
        File.Delete(idFile);
        Directory.CreateDirectory(idFile);
        LogIn(ben);
        AssertStillPlays(ann, annsId);

        Directory.Delete(idFile);
        LogIn(ben);
        Assert.Equal(Beginner, State);
        LogIn(ann);
        Assert.Equal(annsId, UserProfile.PlayerId);
        Assert.Equal((Level: 5, Hammers: 9), State);
    }

    /// <summary>
    /// Ben takes over from Mia: he chooses his name in the window, and says that he is somebody else. The world must
    /// not store his name beside her row, which is erased a week later.
    /// </summary>
    [Fact]
    public void A_newcomers_name_stays_when_whoever_played_before_is_erased()
    {
        Play(Shared);
        Reach(ByMail("mia"), level: 5, hammers: 9);
        AskForErasure();
        Assert.True(ErasureRequest.IsPending);

        BeginAnewAs("Ben");
        Sync();
        Assert.Equal(Beginner, State);
        var ben = FacebookManager.Instance.MyId;
        // The cloud does not know his social account yet.
        Change(UserProfile.PlayerId, Platform.Change.Set("FB_Id", FacebookManager.DefaultId));

        Time.Advance(UntilErasure);
        var people = Online.Current.World.People;
        Assert.Equal("Ben", Assert.Single(people.Known("")).Person.Name);
        Assert.NotEmpty(people.FriendsOf(ben));
    }

    private void BeginAnewAs(string name)
    {
        var window = OpenLogIn();
        TypeName(window, name);
        // The name may have been written down by a login that failed: then there is one more question.
        window.OnNotMe();
        if (!window.Object.Require("anew").ActiveSelf)
            window.OnNotMe();
        window.OnBeginAnew();
        Stage.Run(1);
    }

    private static void TypeName(LogInWindow window, string name)
    {
        window.Object.Require("Window/input-name").Require<InputField>().Text = name;
        window.OnGo();
    }

    /// <summary>Opens the window in which players without a switch log in.</summary>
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
    /// <param name="isSame">It is Mia.</param>
    /// <param name="typesName">The second time the name is typed again, not chosen among the known ones.</param>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Whose_login_failed_is_asked_again(bool isSame, bool typesName)
    {
        Play(Shared);
        Reach(ByMail("mia"), level: 5, hammers: 9);
        var miasId = UserProfile.PlayerId;

        Online.Switches.Read("fail 1 look up PL_UserProfile");
        var window = OpenLogIn();
        TypeName(window, "Moni");
        Answer();
        Assert.Equal((Level: 5, Hammers: 9), State);
        Assert.Equal(FacebookManager.DefaultId, FacebookManager.Instance.MyId);
        Assert.False(FacebookManager.Instance.IsLoggedIn());

        // This time it can be looked up.
        window = OpenLogIn();
        if (typesName)
        {
            TypeName(window, "Moni");
            // The name is known by now: they are that Moni.
            window.OnMe();
        }
        else
        {
            var known = window.Object.Require("Window/known/content").Children;
            window.OnKnown(known.First(one => one.ActiveSelf).Require<Button>());
        }

        Answer();
        Assert.Equal(isSame ? (Level: 5, Hammers: 9) : Beginner, State);
        Assert.Equal(isSame, miasId == UserProfile.PlayerId);
        Assert.Equal(isSame ? FacebookManager.Instance.MyId : FacebookManager.DefaultId, RowOf(miasId).Text("FB_Id"));

        // Whether the progress on this device is theirs.
        void Answer()
        {
            if (isSame)
                window.OnMe();
            else
            {
                window.OnNotMe();
                window.OnBeginAnew();
            }

            Stage.Run(3);
        }
    }

    /// <summary>
    /// Ben begins anew where Mia is logged in by e-mail. The answers are slow, and somebody taps "Log in" once more,
    /// and closes that window.
    /// </summary>
    /// <param name="after">Seconds until that second tap.</param>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1.5f)]
    public void A_login_that_is_begun_anew_has_never_been(float after)
    {
        Play(Shared);
        Reach(ByMail("mia"), level: 5, hammers: 9);
        var miasId = UserProfile.PlayerId;

        // Ben's login is on its way when the second one begins.
        var window = OpenLogIn();
        Online.Switches.Delay = 1;
        TypeName(window, "Ben");
        window.OnNotMe();
        window.OnBeginAnew();
        Stage.Run(after);
        Assert.False(InputController.IsInputEnabled);
        FacebookManager.Instance.Login();
        Stage.Run(4);
        Assert.Equal((Level: 5, Hammers: 9), State);
        Assert.Equal(miasId, UserProfile.PlayerId);
        Assert.Equal(FacebookManager.DefaultId, FacebookManager.Instance.MyId);

        // The second window can be closed, and a third login works.
        Online.Switches.Delay = 0;
        ServiceWindow.Newest!.OnClose();
        Stage.Run(2);
        Assert.True(InputController.IsInputEnabled);
        BeginAnewAs("Ben");
        Stage.Run(3);
        Assert.Equal(Beginner, State);
    }

    /// <summary>Ben tries in vain for 40 seconds. Ann plays on, and he logs in again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_login_that_fails_changes_nothing(bool isSocial)
    {
        var (ann, ben) = (new Player("ann", isSocial), Social("ben"));
        Play("other");
        Reach(ben, level: 3, hammers: 4);
        Play(Shared);
        Reach(ann, level: 5, hammers: 9);

        // The game hears once that it has failed.
        List<bool> successes = [];
        FacebookManager.OnLoginCompleted += successes.Add;
        Online.Switches.Read("fail 99 silent look up PL_UserProfile");
        LogIn(ben, seconds: 40);
        Assert.Equal(isSocial ? ann.Person.Id : FacebookManager.DefaultId, FacebookManager.Instance.MyId);
        Assert.False(FacebookManager.Instance.IsLoggedIn());
        Assert.Equal([false], successes);

        Win(score: 300);
        Sync();
        Online.Switches.FailNext = 0;
        LogIn(ben);
        Assert.Equal((Level: 3, Hammers: 2), State);
        LogIn(ann);
        Assert.Equal((Level: 6, Hammers: 9), State);
    }

    /// <summary>
    /// The game may be killed while Ben takes over from Ann. Her social account is logged out in the middle of it, and
    /// that goes to the disk at once.
    /// </summary>
    [Fact]
    public void Nobody_is_ever_on_disk_with_the_progress_of_another_player()
    {
        Play(Shared);
        var (ann, ben) = (Social("ann"), ByMail("ben"));
        Reach(ann, level: 5, hammers: 9);
        SignUp(ben, isSomebodyElse: true);

        List<(object PlayerId, object? Address)> onDisk = [];
        FacebookManager.OnLogoutCompleted += _ =>
        {
            var settings = SettingsFormat.Parse(File.ReadAllText(Path.Combine(Stage.DataFolder!, "settings.json")));
            onDisk.Add((settings[UserProfile.IdKey], settings.GetValueOrDefault("UserEmailId")));
        };

        var annsId = UserProfile.PlayerId;
        LogIn(ben);
        Assert.Equal(Beginner, State);
        Assert.Equal([(annsId, null)], onDisk);
    }
}
