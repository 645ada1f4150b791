using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// A player makes an account with an e-mail address, logs in, changes the password and logs out. Each window says
/// what is wrong, and none waits for ever.
/// </summary>
public sealed class AccountWindowTests : AccountTest
{
    /// <summary>Windows that invite the player to log in.</summary>
    private static readonly string[] Invitations =
    [
        "FacebookLogin",
        "FacebookLogin_Message",
        "FacebookLogin_LevelCompleted",
    ];

    private static string Result => Window.Require("Window/MainContent/txt-result").Require<TextView>().Text;

    [Fact]
    public void For_a_new_account_the_same_password_is_typed_twice()
    {
        OpenMap(level: 5);
        OpenAccount();
        Tap("btn-signup");
        Stage.Run(2);
        Assert.Equal("TalSignupScreen", Top);
        Type("field-email", Address);

        // Too short.
        Type("field-password", "abc");
        Type("field-again", "abc");
        Assert.False(Button("btn-signup").Interactable);

        Type("field-password", Password);
        Type("field-again", "something else");
        Press("btn-signup");
        Assert.Equal(Words.Of("txt_wrongpassword"), Result);
        Assert.True(Field("field-password").IsFocused);
        Assert.False(Button("btn-signup").Interactable);

        // The slip may have been in either, so both are typed again.
        TypeOn(Password);
        Field("field-again").Focus();
        TypeOn(Password);
        Tap("btn-signup");
        Until(() => Window.Require("Window/SuccessContent").ActiveInTree);
        // The message has to be read before it can be closed.
        Assert.False(InputController.IsInputEnabled);
    }

    [Fact]
    public void A_new_account_is_open_once_the_link_in_a_letter_was_followed()
    {
        OpenMap(level: 5);
        SignUp(Address);
        Press("btn-ok");
        LogIn(Address, Password);
        Assert.Equal("TalResendVerification", Top);

        // The player asks for another letter.
        Press("btn-send");
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        Press("btn-ok");
        Assert.Equal(2, Online.Current.World.Letters.All().Count);
        FollowLink();
        Type("field-password", Password);
        Press("btn-login");
        Assert.Equal(("EpisodeScreen", Address), (Top, MailAccount.Address));
    }

    [Fact]
    public void The_login_says_what_is_wrong_and_hides_the_password()
    {
        OpenMap(level: 5);
        SignUp(Address);
        FollowLink();
        Press("btn-ok");
        OpenAccount();
        Assert.Equal("••••••••••••••••", Shown("field-password", Password));
        Type("field-email", "nobody@mail.com");
        Press("btn-login");
        Assert.Equal(Words.Of("txt_usernotexists"), Result);
        Assert.True(Field("field-email").IsFocused);

        Type("field-email", Address);
        Type("field-password", NewPassword);
        Press("btn-login");
        Assert.Equal(Words.Of("txt_wrongpassword"), Result);
        Assert.True(Field("field-password").IsFocused);
        Assert.False(Button("btn-login").Interactable);
        TypeOn(Password);
        Press("btn-login");
        Assert.Equal(("EpisodeScreen", Address), (Top, MailAccount.Address));
    }

    [Fact]
    public void A_player_changes_the_password_and_nobody_writes_it_down()
    {
        OpenMap(level: 5);
        LogInWithNewAccount();
        OpenAccount();
        Assert.Equal("TalLogoutScreen", Top);
        const string wonLevels = "4",
            theirStars = "8";
        Assert.Equal((wonLevels, theirStars), (Number("Text-LevelCompleted"), Number("Text-StarCollected")));

        Press("btn-password");
        Type("field-old", Password);
        Type("field-password", NewPassword);
        Type("field-again", NewPassword);
        Press("btn-change");
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        Press("btn-ok");
        AssertNobodyWroteDown(Password, NewPassword);
    }

    /// <summary>Whoever comes with a new social account after that begins anew, without coins.</summary>
    [Fact]
    public void Coins_are_offered_for_a_login_until_somebody_has_logged_out()
    {
        OpenMap(level: 5);
        Assert.All(Invitations, window => Assert.Equal($"+{CoinsForFirstLogin}", OfferOf(window)));
        LogInWithNewAccount();
        OpenAccount();
        Press("btn-logout");
        Assert.Equal(("EpisodeScreen", "NA"), (Top, MailAccount.Address));
        Assert.All(Invitations, window => Assert.Equal(Words.Of("txt_friendsonmap"), OfferOf(window)));
    }

    [Fact]
    public void A_request_that_is_never_answered_ends_in_words()
    {
        OpenMap(level: 5);
        OpenAccount();
        Type("field-email", Address);
        Type("field-password", Password);

        Online.Switches.Read("fail 9 silent");
        Press("btn-login");
        Assert.False(InputController.IsInputEnabled);
        Until(() => Top == "CommonPopup", 20);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal("TalLoginScreen", Top);
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(Password, Field("field-password").Text);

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
        Type("field-password", Password);
        Type("field-again", Password);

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
            ScreenStack.Instance.RequestCloseTop();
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
        Type("field-old", NewPassword);
        Type("field-password", Password);
        Type("field-again", Password);

        Online.Switches.Read("delay 18");
        Press("btn-change");
        Until(() => Top == "CommonPopup", 20);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);

        Field("field-again").Focus();
        TypeOn("9");
        Until(() => Result.Length > 0, 5);
        Assert.Equal(Words.Of("txt_wrongpassword"), Result);
        TypeOn("!");
        Assert.Equal((NewPassword, Password + "9!"), (Field("field-old").Text, Field("field-again").Text));
    }

    private void LogInWithNewAccount()
    {
        SignUp(Address);
        FollowLink();
        Press("btn-ok");
        LogIn(Address, Password);
        Stage.Run(10);
        Assert.Equal(Address, MailAccount.Address);
    }

    /// <summary>The last level stays the newest one when it is won: its score tells whether it was.</summary>
    /// <param name="isLastWon">The player has won the last level, too.</param>
    /// <param name="share">Of all levels.</param>
    [Theory]
    [InlineData(false, "99%")]
    [InlineData(true, "100%")]
    public void The_account_of_who_has_won_all_says_so(bool isLastWon, string share)
    {
        OpenMap(level: 5);
        var all = UserProfile.TotalLevels;
        UserProfile.SetLastUnlockedLevel(all);
        var record = new LevelRecord { LevelNo = all, LevelScore = isLastWon ? 1000 : 0 };
        LevelRecords.Update(record);
        ScreenStack.Instance.OpenScreen("TalLogoutScreen");
        Stage.Run(1);
        Assert.Equal($"{(isLastWon ? all : all - 1)}", Number("Text-LevelCompleted"));
        Assert.Equal(share, Number("Text-TotalPlayed"));
    }

    /// <summary>What is written below the reasons to log in.</summary>
    private string OfferOf(string window)
    {
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);
        var offer = Window
            .Require("Facebook-Content/MainContent")
            .GetAllInChildren<TextView>()
            .Single(text => text.Object is { ActiveInTree: true, Name: "number" or "Text-coinsFree-other" })
            .Text;
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        return offer;
    }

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
