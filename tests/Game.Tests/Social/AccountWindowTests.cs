using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// The windows of accounts with an e-mail address, by taps: a new account, the login, other passwords. Each says what
/// is wrong, and none waits for ever.
/// </summary>
public sealed class AccountWindowTests : WindowPlayTest
{
    private const int CoinsAtStart = 20,
        CoinsForFirstLogin = 15;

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
    public void Addresses_are_told_from_other_texts(string text, bool isOne) =>
        Assert.Equal(isOne, EmailAddress.IsValid(text));

    [Fact]
    public void An_endless_address_takes_no_time()
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        Assert.False(EmailAddress.IsValid(string.Concat(Enumerable.Repeat("ab.", 12000)) + "!"));
        Assert.InRange(watch.ElapsedMilliseconds, 0, 500);
    }

    [Fact]
    public void A_player_signs_up_logs_in_changes_the_password_and_logs_out()
    {
        OpenMap(level: 5);
        Assert.All(Invitations, window => Assert.Equal($"+{CoinsForFirstLogin}", OfferOf(window)));

        // ---- A new account ----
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
        Assert.Equal("The password doesn't match.", Result);
        Assert.True(Field("field-password").IsFocused);
        Assert.False(Button("btn-signup").Interactable);

        // The slip may have been in either, so both are typed again.
        TypeOn(Secret);
        Field("field-again").Focus();
        TypeOn(Secret);
        Tap("btn-signup");
        Until(() => Window.Require("Window/SuccessContent").ActiveInTree);
        // The message has to be read before it can be closed.
        Assert.False(InputController.IsInputEnabled);
        Press("btn-ok");

        // ---- The login, which needs the link of a letter ----
        OpenAccount();
        Assert.Equal("••••••••••••••••", Shown("field-password", Secret));
        Type("field-email", "nobody@mail.com");
        Press("btn-login");
        Assert.Equal("We don't know this e-mail address.", Result);
        Assert.True(Field("field-email").IsFocused);
        Type("field-email", Address);
        Press("btn-login");
        Assert.Equal("TalResendVerification", Top);
        Press("btn-send");
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        Press("btn-ok");
        Assert.Equal(2, Online.Current.World.Letters.All().Count);
        FollowLink();

        Type("field-password", NewSecret);
        Press("btn-login");
        Assert.Equal("The password doesn't match.", Result);
        Assert.True(Field("field-password").IsFocused);
        Assert.False(Button("btn-login").Interactable);
        TypeOn(Secret);
        Press("btn-login");
        Assert.Equal(("EpisodeScreen", Address), (Top, MailAccount.Address));
        Stage.Run(10);

        // ---- Another password ----
        OpenAccount();
        Assert.Equal("TalLogoutScreen", Top);
        Assert.Equal(("4", "8"), (Number("Text-LevelCompleted"), Number("Text-StarCollected")));
        Press("btn-password");
        Type("field-old", Secret);
        Type("field-password", NewSecret);
        Type("field-again", NewSecret);
        Press("btn-change");
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        Press("btn-ok");
        // ---- The logout ----
        OpenAccount();
        Press("btn-logout");
        Assert.Equal(("EpisodeScreen", "NA"), (Top, MailAccount.Address));
        // Whoever comes with a new social account now begins anew, without coins.
        Assert.All(Invitations, window => Assert.Equal("Friends on the map", OfferOf(window)));
        AssertNobodyWroteDown(Secret, NewSecret);
    }

    /// <summary>The last level stays the newest one when it is won: its score tells whether it was.</summary>
    /// <param name="score">Of the last level.</param>
    /// <param name="levels">Won levels; 0 stands for all, -1 for one less.</param>
    /// <param name="share">Of all levels.</param>
    [Theory]
    [InlineData(0, -1, "99%")]
    [InlineData(1000, 0, "100%")]
    public void The_account_of_who_has_won_all_says_so(int score, int levels, string share)
    {
        OpenMap(level: 5);
        UserProfile.SetLastUnlockedLevel(UserProfile.TotalLevels);
        var record = new LevelRecord { LevelNo = UserProfile.TotalLevels, LevelScore = score };
        LevelRecords.Update(record, savesNow: false, eventName: "");
        ScreenStack.Instance.OpenScreen("TalLogoutScreen");
        Stage.Run(1);
        Assert.Equal($"{LastEpisode.LevelAt(levels)}", Number("Text-LevelCompleted"));
        Assert.Equal(share, Number("Text-TotalPlayed"));
    }

    /// <summary>
    /// The address of the player who is logged in; "NA" if nobody is. Coins come only with the first login.
    /// </summary>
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
        var coins = MapScreen.Instance!.Object.GetAllBelow<FirstLoginCoins>();
        Assert.Equal(areThere, coins.Any(one => one.Object.ActiveInTree));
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
        Assert.Equal("TalLoginScreen", Top);
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(Secret, Field("field-password").Text);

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

        // The account has been made, but the form stays: the player may have changed it meanwhile.
        Online.Switches.Read("delay 6");
        WaitInVain("btn-signup");
        Assert.True(Window.Require("Window/MainContent").ActiveInTree);

        FollowLink();
        Press("btn-close");
        OpenAccount();
        Press("btn-forgot");
        Type("field-email", Address);

        // The letter has been sent, and the window says so.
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

    /// <summary>The player was told that there is no connection, and types other passwords meanwhile.</summary>
    [Fact]
    public void A_late_refusal_disturbs_no_typing()
    {
        OpenMap(level: 5);
        SignUp(Address);
        MailAccount.Address = Address;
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

    /// <param name="network">What <see cref="OnlineSwitches"/> does to the login.</param>
    /// <param name="state">The part of the window that is shown.</param>
    /// <param name="coins">The player's coins then.</param>
    /// <param name="text">How the window's text begins.</param>
    [Theory]
    [InlineData("login Ann", "success", CoinsAtStart + CoinsForFirstLogin, "You got 15 coins! Your friends are")]
    [InlineData("offline", "fail", CoinsAtStart, "")]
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
        string[] states = ["loading", "success", "fail"];
        Assert.Equal([state], states.Where(name => Window.Require($"Window/{name}").ActiveSelf));
        Assert.Equal(coins, Wallet.Balance);
        Assert.StartsWith(text, Window.Require("Window/txt-desc").Require<TextView>().Text, StringComparison.Ordinal);

        // Coins are promised until somebody has logged in.
        Press("btn-ok");
        Assert.Equal("EpisodeScreen", Top);
        var hasNoLogin = coins == CoinsAtStart;
        Assert.Equal(hasNoLogin, MapScreen.Instance!.Object.Require("SafeArea/btn-inbox/coins").ActiveSelf);
    }

    /// <summary>
    /// Ann has logged out of her account, and somebody makes a new one on this device. The game asks whether it is Ann
    /// ("join") and, if not, whether to begin at level 1 ("anew"). Then two new social accounts come.
    /// </summary>
    [Fact]
    public void Where_somebody_has_played_a_new_account_asks_whose_it_is()
    {
        const string ben = "ben@mail.com";
        OpenMap(level: 5);
        SignUp(Address);
        Assert.Null(ServiceWindow.Newest);

        FollowLink();
        OpenAccount();
        Type("field-email", Address);
        Type("field-password", Secret);
        Press("btn-login");
        Stage.Run(5);
        MailAccount.LogOut();
        var faceOfAnn = PlayerAvatar.Id;

        // Ben changes his mind first, and then begins anew.
        SignUp(ben);
        Answer("join", Address, "5", one => one.OnNotMe());
        Answer("anew", ben, "1", one => one.OnStay());
        Assert.False(Window.Require("Window/SuccessContent").ActiveInTree);
        Assert.True(Field("field-email").IsFocused, "Another address can't be typed at once");

        Press("btn-signup");
        Answer("join", Address, "5", one => one.OnNotMe());
        Answer("anew", ben, "1", one => one.OnBeginAnew());
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        FollowLink();
        Press("btn-ok");

        OpenAccount();
        Type("field-email", ben);
        Type("field-password", Secret);
        Press("btn-login");
        Stage.Run(5);
        Assert.Equal((1, ben), (UserProfile.LastUnlockedLevel, MailAccount.Address));

        // The pin on the map shows who plays now.
        var pin = MapRoad.Instance!.Object.GetAllBelow<PlayerImage>(withInactive: true).First();
        Assert.NotEqual(faceOfAnn, PlayerAvatar.Id);
        Assert.Equal(Faces.Own, pin.Object.Require<ImageView>().Sprite);

        // Ben has a social account, too. The cross of the question is no answer.
        ComeAs("Ben");
        Answer("join", ben, "1", one =>
        {
            Stage.Run(1);
            new SimplePlayer(Stage, Stage.Random).Tap(one.Object.Require("join/Window/btn-close").Position);
        });
        var window = ServiceWindow.Newest!.Object;
        Assert.False(window.Require("join").ActiveSelf);
        Assert.False(window.Require("anew").ActiveSelf);
        Assert.True(
            window.Require("Window/input-name").Require<InputField>().IsFocused,
            "Another name can't be typed at once"
        );
        window.Require<LogInWindow>().OnGo();
        Answer("join", ben, "1", one => one.OnMe());
        Assert.Equal((ben, "Ben"), (MailAccount.Address, FacebookManager.Instance.MyName));

        // Cy is somebody else.
        var idOfBen = UserProfile.PlayerId;
        FacebookManager.Instance.Logout();
        ComeAs("Cy");
        Answer("anew", "old face", "1", one => one.OnBeginAnew());
        Assert.Equal(("NA", "Cy"), (MailAccount.Address, FacebookManager.Instance.MyName));
        Assert.NotEqual(idOfBen, UserProfile.PlayerId);
    }

    /// <summary>Windows that invite the player to log in.</summary>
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

    /// <summary>A new social account is made with this name.</summary>
    private void ComeAs(string name)
    {
        FacebookManager.Instance.Login();
        Stage.Run(0.5f);
        var window = ServiceWindow.Newest!.Object;
        window.Require("Window/input-name").Require<InputField>().Text = name;
        window.Require<LogInWindow>().OnGo();
    }

    /// <summary>Checks a question about the new account, and answers it.</summary>
    /// <param name="question">"join" or "anew".</param>
    /// <param name="name">Whoever has played here so far, as the question names them.</param>
    /// <param name="level">Their level.</param>
    /// <param name="answer">Presses a button.</param>
    private void Answer(string question, string name, string level, Action<LogInWindow> answer)
    {
        var window = ServiceWindow.Newest!.Object.Require(question);
        var text = window.Require($"Window/txt-{question}").Require<TextView>().Text;
        Assert.True(window.ActiveInTree, question);
        Assert.Contains(name, text, StringComparison.Ordinal);
        Assert.Contains($"level {level}", text, StringComparison.Ordinal);

        answer(ServiceWindow.Newest!.Object.Require<LogInWindow>());
        Stage.Run(5);
    }

    /// <summary>The player follows the link in the newest letter, by which the address is confirmed.</summary>
    private static void FollowLink() =>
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

    /// <summary>Types with the keys, wherever the caret stands.</summary>
    private void TypeOn(string text)
    {
        foreach (var letter in text)
            Stage.Service<InputService>().Type(letter);
        Stage.Step();
    }

    /// <summary>What a field shows for a text.</summary>
    private static string Shown(string field, string text)
    {
        Type(field, text);
        return Field(field).Label!.Text;
    }

    private static Button Button(string name) => Window.Require($"Window/MainContent/{name}").Require<Button>();

    private static string Result => Window.Require("Window/MainContent/txt-result").Require<TextView>().Text;

    private static string Number(string name) => Window.Require($"Window/reached/{name}").Require<TextView>().Text;

    /// <summary>
    /// Looks for passwords in the tables of the cloud, in what the game has noted of its requests, and in the player's
    /// files.
    /// </summary>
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
        var files = Directory.EnumerateFiles(Stage.DataFolder!, "*", SearchOption.AllDirectories);
        texts.AddRange(files.Select(ReadShared));
        Assert.All(secrets, secret =>
            Assert.DoesNotContain(texts, text => text.Contains(secret, StringComparison.Ordinal))
        );
    }

    /// <summary>The game may still have the file open.</summary>
    private static string ReadShared(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var text = new StreamReader(file).ReadToEnd();
        return path.EndsWith(".xml", StringComparison.Ordinal) ? DataEncryptor.Decrypt(text) : text;
    }
}
