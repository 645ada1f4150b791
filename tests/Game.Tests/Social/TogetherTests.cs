using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// Several devices in one world: players meet, send each other lives, and go on with another device.
/// </summary>
public sealed class TogetherTests : WindowPlayTest
{
    private const string Address = "ann@mail.com",
        Secret = "7Zebras in a row";

    private static FacebookManager Social => FacebookManager.Instance;

    /// <summary>The list of scores below the window of a level.</summary>
    private static SceneObject Scores =>
        Window.GetAllInChildren<FacebookPanel>(withInactive: true).Single().Object.Require("list/clip/content");

    /// <summary>Goes on with the device of this name, where its player logs in.</summary>
    private void Enter(string name, int level, int lives)
    {
        Player = name;
        OpenMap(level, lives: lives);
        Online.Switches.ForcedLogin = new Person("", name, "neighbour-1");
        Social.Login();
        Stage.Run(6);
    }

    /// <summary>The friend stands on the map and below the window of a level, and gets a life.</summary>
    private void MeetAndGive(string friend, int level)
    {
        var them = Social.Friends.All.Single(one => one.Name == friend);
        Assert.Equal(level, them.LastUnlockedLevel);
        // Others may stand there, too, and then one of them is seen.
        Assert.NotEmpty(MapRoad.Instance!.LevelButtonRoot!.Require($"Level-{level}").GetAllInChildren<FriendImage>());

        OpenLevelWindow(3);
        var row = Scores.Children.Single(row =>
            row.ActiveSelf && row.Require("Text-name").Require<TextView>().Text == friend
        );
        Assert.Equal("1,000", row.Require("Text-score").Require<TextView>().Text);

        FriendRequestSender.Send("", FriendRequestKind.Life, [them.Id]);
        Stage.Run(1);
    }

    /// <summary>Accepts the life of this friend, and nothing else.</summary>
    private void TakeLifeOf(string friend)
    {
        var before = Lives.LivesCount;
        ScreenStack.Instance.OpenScreen("Facebook-Inbox");
        Stage.Run(1);
        foreach (
            var row in Window
                .GetAllInChildren<TickList>()[0]
                .LineTemplate!.Parent!.Children.Where(row => row.ActiveSelf)
        )
        {
            var message = row.Require("Text-messgae").Require<TextView>().Text;
            row.Require<Toggle>().IsOn = message == Words.Of("txt_fbmsglifeaccept", friend);
        }

        Tap("btn-accept");
        Stage.Run(2);
        Assert.Equal(before + 1, Lives.LivesCount);
    }

    /// <summary>Sends a request about an e-mail account, and waits for its answer.</summary>
    private MailAccountResult Ask(Action request)
    {
        List<MailAccountResult> answers = [];
        MailSignUp.OnCompleted += answers.Add;
        MailLogin.OnCompleted += answers.Add;
        MailPasswords.OnLetterSent += answers.Add;
        request();
        Until(() => answers.Count > 0);
        MailSignUp.OnCompleted -= answers.Add;
        MailLogin.OnCompleted -= answers.Add;
        MailPasswords.OnLetterSent -= answers.Add;
        // After a login the progress of the account comes.
        Stage.Run(12);
        return answers.Single();
    }

    [Fact]
    public void Two_players_meet_on_the_map_and_send_each_other_a_life()
    {
        Enter("Ann", level: 6, lives: 2);
        Enter("Ben", level: 9, lives: 2);
        MeetAndGive("Ann", level: 6);
        Enter("Ann", level: 6, lives: 2);
        MeetAndGive("Ben", level: 9);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        TakeLifeOf("Ben");
    }

    [Fact]
    public void A_player_with_an_account_goes_on_with_another_device()
    {
        Enter("Ann", level: 6, lives: 2);
        MakeAccount();
        var ann = UserProfile.PlayerId;
        var coins = Wallet.Balance;

        // On the other device somebody has just begun.
        Player = "Cy";
        OpenMap(level: 1);
        Assert.Equal(MailAccountResult.Success, Ask(() => MailLogin.LogIn(Address, Secret)));
        Assert.Equal(ann, UserProfile.PlayerId);
        Assert.Equal((6, coins), (UserProfile.LastUnlockedLevel, Wallet.Balance));
        var road = MapRoad.Instance!;
        foreach (var level in new[] { 2, 6 })
        {
            var button = road.LevelButtonRoot!.Require($"Level-{level}").Require<ImageView>();
            Assert.NotEqual(road.Object.Require<RoadPainter>().LockedLevelPicture, button.Sprite);
        }
    }

    /// <summary>Neither in the log nor in a file, except for the letter with the new password.</summary>
    [Fact]
    public void Passwords_are_written_down_nowhere()
    {
        List<string> log = [];
        Action<LogLevel, string> listen = (_, line) => log.Add(line);
        Log.Written += listen;
        Enter("Ann", level: 6, lives: 2);
        MakeAccount();
        var devices = Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(Stage.DataFolder!))!;

        Assert.Equal(MailAccountResult.Success, Ask(() => MailPasswords.RequestNew(Address)));
        var letter = Online.Current.World.Letters.All().First(one => one.Subject == Words.Of("letter_passwordTitle"));
        var newSecret = letter.Text.Split('\n')[0].Split(' ')[^1];
        log.AddRange(Online.Current.History);
        Restart();
        Log.Written -= listen;

        Assert.DoesNotContain(log, line => line.Contains(Secret, StringComparison.Ordinal));
        Assert.DoesNotContain(log, line => line.Contains(newSecret, StringComparison.Ordinal));
        var files = Directory.GetFiles(devices, "*", SearchOption.AllDirectories);
        Assert.Contains(files, file => file.EndsWith("world.db", StringComparison.Ordinal));
        Assert.DoesNotContain(files, file => Holds(file, Secret));
        Assert.All(files.Where(file => Holds(file, newSecret)), file =>
            Assert.Contains("letters", file, StringComparison.Ordinal)
        );
    }

    private void MakeAccount()
    {
        Assert.Equal(MailAccountResult.Success, Ask(() => MailSignUp.SignUp(Address, Secret)));
        FollowLink();
        Assert.Equal(MailAccountResult.Success, Ask(() => MailLogin.LogIn(Address, Secret)));
    }

    /// <summary>Ann follows the link in the newest letter, by which her address is confirmed.</summary>
    private static void FollowLink() =>
        Assert.True(Online.Current.Services.Mail.Follow(Online.Current.World.Letters.All()[0].Link).Result);

    /// <summary>Whether a file has a text in it, also if the game has enciphered the file.</summary>
    private static bool Holds(string file, string text)
    {
        var bytes = File.ReadAllBytes(file);
        var plain = file.EndsWith(".xml", StringComparison.Ordinal)
            ? System.Text.Encoding.UTF8.GetBytes(DataEncryptor.Decrypt(File.ReadAllText(file)))
            : bytes;
        var sought = System.Text.Encoding.UTF8.GetBytes(text);
        return bytes.AsSpan().IndexOf(sought) >= 0 || plain.AsSpan().IndexOf(sought) >= 0;
    }
}
