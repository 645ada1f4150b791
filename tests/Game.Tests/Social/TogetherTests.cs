using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;
using Response = Pelloria.Game.CloudGateway.MailAccountResult;

namespace Pelloria.Game.Tests.Social;

/// <summary>Three folders in one world, from the first login to progress found again.</summary>
public sealed class TogetherTests : WindowPlayTest
{
    private const string Address = "ann@mail.com",
        Secret = "7Zebras in a row";

    private static FacebookManager Social => FacebookManager.Instance;

    private static SceneObject Scores =>
        Window.GetAllBelow<FacebookPanel>(true).Single().Object.Require("list/clip/content");

    private void Enter(string name, int level, int lives)
    {
        Player = name;
        OpenMap(level, lives: lives);
        Online.Switches.LogsInAs = new Person("", name, "neighbour-1");
        Social.Login();
        Stage.Run(6);
    }

    /// <summary>The friend stands on the map and below the window of a level, and gets a life.</summary>
    private void MeetAndGive(string friend, int level)
    {
        var them = Social.PlayingFriends.Single(one => one.Name == friend);
        Assert.Equal(level, them.LastUnlockedLevel);
        // Neighbours may stand there too, and then one of them is seen.
        Assert.NotEmpty(MapRoad.Instance!.LevelButtonRoot!.Require($"Level-{level}").GetAllBelow<FriendImage>());
        OpenLevelWindow(3);
        var row = Scores.Children.Single(row =>
            row.ActiveSelf && row.Require("Text-name").Require<TextView>().Text == friend
        );
        Assert.Equal("1,000", row.Require("Text-score").Require<TextView>().Text);
        Social.SendAppRequest("", FacebookManager.SendLife, them.Id, null);
        Stage.Run(1);
    }

    private void TakeLifeOf(string friend)
    {
        var before = Lives.LivesCount;
        ScreenStack.Instance.OpenScreen("Facebook-Inbox");
        Stage.Run(1);
        foreach (var row in Window.GetAllBelow<TickList>()[0].Line!.Parent!.Children.Where(row => row.ActiveSelf))
            row.Require<Toggle>().IsOn =
                row.Require("Text-messgae").Require<TextView>().Text == $"{friend} has sent you a life!";
        Tap("btn-accept");
        Stage.Run(2);
        Assert.Equal(before + 1, Lives.LivesCount);
    }

    private Response Ask(Action request)
    {
        List<Response> told = [];
        CloudGateway.OnUserSignUpCompleted += told.Add;
        CloudGateway.OnUserLoginCompleted += told.Add;
        CloudGateway.OnUserPasswordSent += told.Add;
        request();
        Until(() => told.Count > 0);
        CloudGateway.OnUserSignUpCompleted -= told.Add;
        CloudGateway.OnUserLoginCompleted -= told.Add;
        CloudGateway.OnUserPasswordSent -= told.Add;
        Stage.Run(12);
        return told.Single();
    }

    [Fact]
    public void Two_folders_play_together_and_a_third_goes_on_for_the_first()
    {
        List<string> log = [];
        Action<LogLevel, string> listen = (_, line) => log.Add(line);
        Log.Written += listen;
        Enter("Ann", 6, 2);
        Enter("Ben", 9, 2);
        MeetAndGive("Ann", 6);
        Enter("Ann", 6, 2);
        MeetAndGive("Ben", 9);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        TakeLifeOf("Ben");

        var gateway = CloudGateway.Instance;
        Assert.Equal(Response.Success, Ask(() => gateway.SignUpByMail(Address, Secret)));
        FollowLink();
        Assert.Equal(Response.Success, Ask(() => gateway.LogInByMail(Address, Secret)));
        var (ann, coins) = (UserProfile.PlayerId, UserProfile.CoinBalance);
        var folder = Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(Stage.DataFolder!))!;

        Player = "Cy";
        OpenMap(level: 1);
        Assert.Equal(Response.Success, Ask(() => CloudGateway.Instance.LogInByMail(Address, Secret)));
        Assert.Equal((ann, 6, coins), (UserProfile.PlayerId, UserProfile.LastUnlockedLevel, UserProfile.CoinBalance));
        var road = MapRoad.Instance!;
        Assert.All([2, 6], level =>
            Assert.NotEqual(
                road.LockedLevelPicture,
                road.LevelButtonRoot!.Require($"Level-{level}").Require<ImageView>().Sprite
            )
        );

        Assert.Equal(Response.Success, Ask(() => CloudGateway.Instance.RequestNewPassword(Address)));
        var letter = Online.Current.World.Letters.All().First(one => one.Subject == "Your new password");
        var fresh = letter.Text.Split('\n')[0].Split(' ')[^1];
        log.AddRange(Online.Current.History);
        Restart();
        Log.Written -= listen;
        Assert.DoesNotContain(log, line =>
            line.Contains(Secret, StringComparison.Ordinal) || line.Contains(fresh, StringComparison.Ordinal)
        );
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        Assert.Contains(files, file => file.EndsWith("world.db", StringComparison.Ordinal));
        Assert.DoesNotContain(files, file => Holds(file, Secret));
        Assert.All(files.Where(file => Holds(file, fresh)), file =>
            Assert.Contains("letters", file, StringComparison.Ordinal)
        );
    }

    private static void FollowLink() =>
        Assert.True(Online.Current.Services.Mail.Follow(Online.Current.World.Letters.All()[0].Link).Result);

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
