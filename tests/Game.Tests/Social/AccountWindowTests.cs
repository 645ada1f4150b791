using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>The windows of accounts, by taps: each says what is wrong, and none waits for ever.</summary>
public sealed class AccountWindowTests : WindowPlayTest
{
    private const string Address = "ann@mail.com",
        Secret = "7Zebras in a row",
        NewSecret = "8Lions in a lake";

    [Theory]
    [InlineData("a@bc.de", true)]
    [InlineData("jürgen.groß@mail.com", true)]
    [InlineData("иван@mail.ru", true)]
    [InlineData("me@255.1.0.99", true)]
    [InlineData("me@256.1.0.99", false)]
    [InlineData("first.last@mail.example.com", true)]
    [InlineData("a@b.de", false)]
    [InlineData("me@mail.2go", false)]
    [InlineData("ann@mail", false)]
    [InlineData("ann@mail.d", false)]
    [InlineData("ann@mail.abcdefghijklmnopqrstuvwxy", false)]
    [InlineData("an n@mail.com", false)]
    [InlineData("ann@mail.com\n", false)]
    [InlineData("", false)]
    public void Knows_an_address(string text, bool isOne) => Assert.Equal(isOne, EmailAddress.IsValid(text));

    [Fact]
    public void An_endless_address_takes_no_time()
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        Assert.False(EmailAddress.IsValid(string.Concat(Enumerable.Repeat("ab.", 12000)) + "!"));
        Assert.InRange(watch.ElapsedMilliseconds, 0, 500);
    }

    [Fact]
    public void From_a_new_account_to_the_door_out()
    {
        OpenMap(level: 5);
        Assert.All(Invitations, window => Assert.Equal("+15", OfferOf(window)));
        OpenAccount();
        Tap("btn-signup");
        Stage.Run(2);
        Assert.Equal("TalSignupScreen", Top);
        Type("field-email", Address);
        Type("field-password", "abc");
        Type("field-again", "abc");
        Assert.False(Button("btn-signup").Interactable);
        Type("field-password", Secret);
        Type("field-again", "something else");
        Press("btn-signup");
        Assert.Equal(
            ("The password doesn't match.", true, false),
            (Result, Field("field-password").IsFocused, Button("btn-signup").Interactable)
        );
        // The slip may have been in either.
        TypeOn(Secret);
        Field("field-again").Focus();
        TypeOn(Secret);
        Tap("btn-signup");
        Until(() => Window.Require("Window/SuccessContent").ActiveInTree);
        // It has to be read before it can be closed.
        Assert.False(InputController.IsInputEnabled);
        Press("btn-ok");

        OpenAccount();
        Assert.Equal("••••••••••••••••", Shown("field-password", Secret));
        Type("field-email", "nobody@mail.com");
        Press("btn-login");
        Assert.Equal(("We don't know this e-mail address.", true), (Result, Field("field-email").IsFocused));
        Type("field-email", Address);
        Press("btn-login");
        Assert.Equal("TalResendVerification", Top);
        Press("btn-send");
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        Press("btn-ok");
        Assert.Equal(2, Online.Current.World.Letters.All().Count);
        Confirm();
        Type("field-password", NewSecret);
        Press("btn-login");
        Assert.Equal(
            ("The password doesn't match.", true, false),
            (Result, Field("field-password").IsFocused, Button("btn-login").Interactable)
        );
        TypeOn(Secret);
        Press("btn-login");
        Assert.Equal(("EpisodeScreen", Address), (Top, UserProfile.UserEmail));
        Stage.Run(10);

        OpenAccount();
        Assert.Equal(("TalLogoutScreen", "4", "8"), (Top, Number("Text-LevelCompleted"), Number("Text-StarCollected")));
        Press("btn-password");
        Type("field-old", Secret);
        Type("field-password", NewSecret);
        Type("field-again", NewSecret);
        Press("btn-change");
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        Press("btn-ok");
        OpenAccount();
        Press("btn-logout");
        Assert.Equal(("EpisodeScreen", "NA"), (Top, UserProfile.UserEmail));
        // Whoever comes with a new social account now begins anew, without coins.
        Assert.All(Invitations, window => Assert.Equal("Friends on the map", OfferOf(window)));
        AssertNobodyWroteDown(Secret, NewSecret);
    }

    /// <summary>The last level stays the newest when it is won.</summary>
    [Theory]
    [InlineData(0, -1, "99%")]
    [InlineData(1000, 0, "100%")]
    public void The_account_of_who_has_won_all_says_so(int score, int levels, string share)
    {
        OpenMap(level: 5);
        UserProfile.SetLastUnlockedLevel(UserProfile.TotalLevels);
        UserProfile.Instance.UpdateLevelRecord(
            new LevelRecord { LevelNo = UserProfile.TotalLevels, LevelScore = score },
            false,
            ""
        );
        ScreenStack.Instance.OpenScreen("TalLogoutScreen");
        Stage.Run(1);
        Assert.Equal(
            ($"{LastEpisode.LevelAt(levels)}", share),
            (Number("Text-LevelCompleted"), Number("Text-TotalPlayed"))
        );
    }

    [Theory]
    [InlineData(Address, true)]
    [InlineData("NA", false)]
    public void The_coins_at_the_friends_button_are_there_right_after_a_start_unless_somebody_has_left(
        string present,
        bool areThere
    )
    {
        OpenMap(level: 5);
        Settings.SetText("UserEmailId", present);
        Settings.SetText("PreviousEmailId", Address);
        StartAgain();
        Assert.Equal(
            areThere,
            MapScreen.Instance!.Object.GetAllBelow<FirstLoginCoins>().Any(one => one.Object.ActiveInTree)
        );
    }

    [Fact]
    public void A_request_that_is_never_answered_ends_in_words()
    {
        OpenMap(level: 5);
        OpenAccount();
        Type("field-email", Address);
        Type("field-password", Secret);
        Online.Switches.Read("fail 9 silent");
        Press("btn-login");
        Assert.False(InputController.IsInputEnabled);
        Until(() => Top == "CommonPopup", 20);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal(
            ("TalLoginScreen", true, Secret),
            (Top, InputController.IsInputEnabled, Field("field-password").Text)
        );

        // Without a network the window says so at once, and sends no request.
        Online.Switches.Read("online; fail 0");
        Press("btn-forgot");
        Type("field-email", Address);
        Online.Switches.Read("offline");
        Press("btn-send");
        Assert.Equal("CommonPopup", Top);
    }

    /// <summary>
    /// Each answer takes its time, and several follow each other: the last one comes after the player was told that
    /// there is none.
    /// </summary>
    [Fact]
    public void A_late_answer_is_only_taken_where_it_still_helps()
    {
        OpenMap(level: 5);
        OpenAccount();
        Press("btn-signup");
        Type("field-email", Address);
        Type("field-password", Secret);
        Type("field-again", Secret);
        Online.Switches.Read("delay 6");
        WaitInVain("btn-signup");
        Assert.True(Window.Require("Window/MainContent").ActiveInTree);

        Confirm();
        Press("btn-close");
        OpenAccount();
        Press("btn-forgot");
        Type("field-email", Address);
        Online.Switches.Read("delay 8");
        WaitInVain("btn-send");
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);

        void WaitInVain(string button)
        {
            Press(button);
            Until(() => Top == "CommonPopup", 20);
            Assert.Equal("CommonPopup", Top);
            ScreenStack.Instance.GoBack();
            Stage.Run(6);
            Online.Switches.Read("delay 0");
        }
    }

    /// <summary>The player knows of no connection, and types other passwords meanwhile.</summary>
    [Fact]
    public void A_late_refusal_disturbs_no_typing()
    {
        OpenMap(level: 5);
        SignUp(Address);
        UserProfile.UserEmail = Address;
        Press("btn-ok");
        OpenAccount();
        Press("btn-password");
        Type("field-old", NewSecret);
        Type("field-password", Secret);
        Type("field-again", Secret);
        Online.Switches.Read("delay 18");
        Press("btn-change");
        Until(() => Top == "CommonPopup", 20);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Field("field-again").Focus();
        TypeOn("9");
        Until(() => Result.Length > 0, 5);
        Assert.Equal("The password doesn't match.", Result);
        TypeOn("!");
        Assert.Equal((NewSecret, Secret + "9!"), (Field("field-old").Text, Field("field-again").Text));
    }

    [Theory]
    [InlineData("login Ann", "success", 35, "You got 15 coins! Your friends are")]
    [InlineData("offline", "fail", 20, "")]
    public void The_prompt_says_how_the_login_went(string network, string state, int coins, string text)
    {
        OpenMap(level: 5);
        Online.Switches.Read(network);
        Tap("btn-inbox");
        Stage.Run(1);
        if (Top == "FacebookLogin_Message")
            Press("btn-connect");
        Stage.Run(1);
        Assert.Equal("Facebook-Connection", Top);
        Assert.Equal(
            [state],
            new[] { "loading", "success", "fail" }.Where(name => Window.Require($"Window/{name}").ActiveSelf)
        );
        Assert.Equal(coins, UserProfile.CoinBalance);
        Assert.StartsWith(text, Window.Require("Window/txt-desc").Require<TextView>().Text, StringComparison.Ordinal);
        Press("btn-ok");
        Assert.Equal("EpisodeScreen", Top);
        Assert.Equal(coins == 20, MapScreen.Instance!.Object.Require("SafeArea/btn-inbox/coins").ActiveSelf);
    }

    [Fact]
    public void Buttons_of_the_start_make_room_for_another_login()
    {
        OpenMap(level: 5);
        var (play, gifts, login) = (new SceneObject("play"), new SceneObject("gifts"), new SceneObject("login"));
        login.SetActive(false);
        play.AddRect();
        gifts.AddRect();
        var adapter = login.Add<ButtonsAboveAppleLogin>();
        (adapter.PlayButton, adapter.GiftEventButton) = (play, gifts);
        foreach (
            var (seconds, isShown, expected) in new[]
            {
                (0, true, (315, 292)),
                (0, false, (283, 200)),
                (60, true, (375, 292)),
            }
        )
        {
            LevelGiftEventClock.Instance.MoveEnd(TimeSpan.FromSeconds(seconds));
            login.SetActive(isShown);
            Assert.Equal(expected, ((int)play.AnchoredPosition.Y, (int)gifts.AnchoredPosition.Y));
        }
    }

    /// <summary>
    /// One has logged out of an e-mail account, and signs up again: for themselves, or for somebody else. Then a new
    /// social account comes.
    /// </summary>
    [Fact]
    public void Where_somebody_has_played_a_new_account_asks_whose_it_is()
    {
        const string ben = "ben@mail.com";
        OpenMap(level: 5);
        SignUp(Address);
        Assert.Null(ServiceWindow.Newest);
        Confirm();
        OpenAccount();
        Type("field-email", Address);
        Type("field-password", Secret);
        Press("btn-login");
        Stage.Run(5);
        CloudGateway.Instance.LogOutOfMailAccount();
        var before = UserProfile.AvatarId;

        SignUp(ben);
        Answer("join", Address, "5", one => one.OnNotMe());
        Answer("anew", ben, "1", one => one.OnStay());
        Assert.False(Window.Require("Window/SuccessContent").ActiveInTree);
        Assert.True(Field("field-email").IsFocused, "Another address can't be typed at once");
        Press("btn-signup");
        Answer("join", Address, "5", one => one.OnNotMe());
        Answer("anew", ben, "1", one => one.OnBeginAnew());
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        Confirm();
        Press("btn-ok");
        OpenAccount();
        Type("field-email", ben);
        Type("field-password", Secret);
        Press("btn-login");
        Stage.Run(5);
        Assert.Equal((1, ben), (UserProfile.LastUnlockedLevel, UserProfile.UserEmail));
        // The pin on the map shows who plays now.
        var pin = MapRoad.Instance!.Object.GetAllBelow<PlayerImage>(true).First();
        Assert.NotEqual(before, UserProfile.AvatarId);
        Assert.Equal(Faces.Own, pin.Object.Require<ImageView>().Sprite);

        // A social account for Ben, and one for somebody else.
        ComeAs("Ben");
        // The cross is no answer.
        Answer("join", ben, "1", one =>
        {
            Stage.Run(1);
            new SimplePlayer(Stage, Stage.Random).Tap(one.Object.Require("join/Window/btn-close").Position);
        });
        var window = ServiceWindow.Newest!.Object;
        Assert.Equal((false, false), (window.Require("join").ActiveSelf, window.Require("anew").ActiveSelf));
        Assert.True(
            window.Require("Window/input-name").Require<InputField>().IsFocused,
            "Another name can't be typed at once"
        );
        window.Require<LogInWindow>().OnGo();
        Answer("join", ben, "1", one => one.OnMe());
        Assert.Equal((ben, "Ben"), (UserProfile.UserEmail, FacebookManager.Instance.MyName));
        var id = UserProfile.PlayerId;
        FacebookManager.Instance.Logout();
        ComeAs("Cy");
        Answer("anew", "old face", "1", one => one.OnBeginAnew());
        Assert.Equal(("NA", "Cy"), (UserProfile.UserEmail, FacebookManager.Instance.MyName));
        Assert.NotEqual(id, UserProfile.PlayerId);
    }

    private static readonly string[] Invitations =
    [
        "FacebookLogin",
        "FacebookLogin_Message",
        "FacebookLogin_LevelCompleted",
    ];

    /// <summary>What is written below the reasons to log in.</summary>
    private string OfferOf(string window)
    {
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);
        var offer = Window
            .Require("Facebook-Content/MainContent")
            .GetAllBelow<TextView>()
            .Single(text => text.Object is { ActiveInTree: true, Name: "number" or "Text-coinsFree-other" })
            .Text;
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        return offer;
    }

    private void SignUp(string address)
    {
        OpenAccount();
        Press("btn-signup");
        Type("field-email", address);
        Type("field-password", Secret);
        Type("field-again", Secret);
        Press("btn-signup");
    }

    private void ComeAs(string name)
    {
        FacebookManager.Instance.Login();
        Stage.Run(0.5f);
        var window = ServiceWindow.Newest!.Object;
        window.Require("Window/input-name").Require<InputField>().Text = name;
        window.Require<LogInWindow>().OnGo();
    }

    private void Answer(string question, string name, string level, Action<LogInWindow> answer)
    {
        var window = ServiceWindow.Newest!.Object.Require(question);
        var text = window.Require($"Window/txt-{question}").Require<TextView>().Text;
        Assert.True(
            window.ActiveInTree
                && text.Contains(name, StringComparison.Ordinal)
                && text.Contains($"level {level}", StringComparison.Ordinal),
            text
        );
        answer(ServiceWindow.Newest!.Object.Require<LogInWindow>());
        Stage.Run(5);
    }

    private static void Confirm() =>
        Assert.True(Online.Current.Services.Mail.Follow(Online.Current.World.Letters.All()[0].Link).Result);

    private void OpenAccount()
    {
        if (Top != "SettingsScreen")
            ScreenStack.Instance.OpenScreen("SettingsScreen");
        Stage.Run(1);
        Press("btn-account");
    }

    private void Press(string button)
    {
        Until(() => InputController.IsInputEnabled, 20);
        Tap(button);
        Stage.Run(2);
    }

    private static InputField Field(string name) => Window.Require($"Window/MainContent/{name}").Require<InputField>();

    private static void Type(string field, string text) => Field(field).Text = text;

    /// <summary>With the keys, wherever the caret stands.</summary>
    private void TypeOn(string text)
    {
        foreach (var letter in text)
            Stage.Service<InputService>().Type(letter);
        Stage.Step();
    }

    private static string Shown(string field, string text)
    {
        Type(field, text);
        return Field(field).Label!.Text;
    }

    private static Button Button(string name) => Window.Require($"Window/MainContent/{name}").Require<Button>();

    private static string Result => Window.Require("Window/MainContent/txt-result").Require<TextView>().Text;

    private static string Number(string name) => Window.Require($"Window/reached/{name}").Require<TextView>().Text;

    /// <summary>Neither the player's folder nor the world, nor what the game tells of its requests.</summary>
    private void AssertNobodyWroteDown(params string[] secrets)
    {
        var tables = Online.Current.Services.Tables;
        var texts = CloudTables
            .All.Keys.SelectMany(table => tables.Scan(table).Result.Rows)
            .SelectMany(row => row.Values)
            .Select(value => value.Text)
            .Concat(Online.Current.History)
            .ToList();
        PlayerFiles.Current.Flush();
        texts.AddRange(
            Directory.EnumerateFiles(Stage.DataFolder!, "*", SearchOption.AllDirectories).Select(ReadShared)
        );
        Assert.All(secrets, secret =>
            Assert.DoesNotContain(texts, text => text.Contains(secret, StringComparison.Ordinal))
        );
    }

    private static string ReadShared(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var text = new StreamReader(file).ReadToEnd();
        return path.EndsWith(".xml", StringComparison.Ordinal) ? DataEncryptor.Decrypt(text) : text;
    }
}
