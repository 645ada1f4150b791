using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>After a won level: a friend has been passed, and hears of it.</summary>
public sealed class ShareTests : WindowPlayTest
{
    private readonly StubFriends network = new();

    private static FacebookManager Social => FacebookManager.Instance;

    private static string NameOf(string side) =>
        Window.Require($"MainContent/Window/{side}/Text-Name").Require<TextView>().Text;

    /// <summary>Wins a level at which Ben stands.</summary>
    private void PassBen()
    {
        WinBeside(ben: 5);
        Until(() => Top == "Facebook-AheadOfFriends");
        Stage.Run(1);
    }

    private void WinBeside(int ben, bool wins = true)
    {
        OpenMap(level: 5);
        Online.Current.Services.Friends = network;
        network.All.AddRange([new("201", "Zoe", "neighbour-3"), new("200", "Ben <b>Example", "neighbour-7")]);
        Social.Login();
        Stage.Run(2);
        // Nobody is told of whom they had passed before they logged in.
        Settings.SetInt("BragLevel", 4);
        Social.Find("200")!.TakeProgress("", ben);
        Social.Find("201")!.TakeProgress("", 9);
        StartLevel();
        if (wins)
            Win(2, 500);
    }

    /// <summary>
    /// Every 0.3 s where "Next" will be, from the last move on or from "You win!", until there was time to see the
    /// result. Then on "Next", once the stars have landed and the next window has just come to lie over it.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(false, 0.1f)]
    [InlineData(false, 0.2f)]
    [InlineData(true, 0)]
    [InlineData(true, 0.1f)]
    [InlineData(true, 0.2f)]
    public void Hasty_clicks_at_the_end_of_a_level_cost_nothing(bool seesAll, float first)
    {
        WinBeside(ben: 5, wins: false);
        var next = ScreenStack
            .Instance.FindReady(ScreenNames.LevelComplete)!
            .Screen!.Require("LevelComplete-Content/MainContent/Bottom-Panel/btn-next")
            .Position;
        var player = new SimplePlayer(Stage, Stage.Random);
        Play.Set("levelScore", 300);
        Play.Outcome.Win();
        Play.StartRoutine(Play.EndMove(countMove: true));
        if (seesAll)
            Until(() => Play.ClosingSequence.IsCelebrating);
        Stage.Run(first);
        var seen = double.MaxValue;
        for (var step = 0; Stage.RealTime < seen + 0.5; step++)
        {
            Assert.True(step < 3600, Top);
            if (step % 16 == 0)
                player.Tap(next);
            else
                Stage.Step();
            if (Top == "LevelComplete")
                seen = Math.Min(seen, Stage.RealTime);
        }

        Until(() => Top != "LevelComplete");
        Stage.Run(first);
        player.Tap(next);
        Stage.Run(4);
        Assert.Equal(("Facebook-AheadOfFriends", 0), (Top, network.Cards.Count));
        player.Tap(next);
        Until(() => network.Cards.Count == 1);
    }

    /// <summary>The stars land while the player is leaving.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(6)]
    public void Nothing_is_told_to_whoever_goes_on_and_nobody_is_passed_before_their_level_is_won(int ben)
    {
        WinBeside(ben);
        Tap("btn-next");
        Assert.Equal(6, UserProfile.CurrentLevel);
        Window.Require<LevelComplete>().TellOfPassedFriend();
        Assert.Equal(("LevelComplete", 4), (Top, Settings.GetInt("BragLevel")));
        Until(() => Top == "BoostScreen");
        StartLevel();
        Win(2, 500);
        Assert.Equal(ben == 6, TryWait(() => Top == "Facebook-AheadOfFriends", 5));
    }

    [Fact]
    public void The_result_is_whole_for_more_than_a_second_before_a_passed_friend_covers_it()
    {
        WinBeside(ben: 5);
        var result = Window.Require("LevelComplete-Content/MainContent");
        Until(() => result.Require("new-best").LocalScale.X > 0.9f);
        var whole = Stage.RealTime;
        Assert.Equal(("LevelComplete", "500"), (Top, result.Require("score/value").Require<TextView>().Text));
        Until(() => Top == "Facebook-AheadOfFriends");
        Assert.True(Stage.RealTime - whole > 1);
    }

    [Fact]
    public void A_friend_who_was_passed_is_shown_and_told_with_both_faces()
    {
        PassBen();
        Assert.Equal(("Ann", "Ben"), (NameOf("beating"), NameOf("beaten")));
        Assert.Equal(
            "neighbour-7",
            Window.Require("MainContent/Window/beaten/Image-Profilepic").Require<ImageView>().Sprite
        );

        network.Shares = false;
        Tap("btn-share");
        var pressed = Stage.RealTime;
        Until(() => network.Cards.Count == 1, 10);
        Assert.InRange(Stage.RealTime - pressed, 3, 3.4);
        Stage.Run(1);
        Assert.Equal("Facebook-AheadOfFriends", Top);
        Assert.Equal(
            (
                "Yeah! I got ahead of Ben",
                "Passed Level 5 and got ahead of you.",
                "ahead_single|neighbour-1|neighbour-7"
            ),
            (network.Cards[0].Title, network.Cards[0].Text, network.Cards[0].Picture)
        );

        network.Shares = true;
        Tap("btn-share");
        Until(() => Top == "LevelComplete");
        Assert.Equal((2, "LevelComplete"), (network.Cards.Count, Top));
        Until(() => InputController.IsInputEnabled);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void Whoever_is_ahead_of_all_friends_shares_a_banner_and_needs_a_login()
    {
        PassBen();
        Window.Require<FriendPassedWindow>().Fill(0, true);
        Stage.Run(0.5f);
        Assert.False(Window.Require("MainContent/Window/beaten").ActiveSelf);
        Tap("btn-share");
        Until(() => network.Cards.Count == 1, 10);
        Assert.True(PictureCatalog.Exists(network.Cards[0].Picture), network.Cards[0].Picture);
        Assert.Matches("^level_completed_banner_[1-4]$", network.Cards[0].Picture);
        Until(() => Top == "LevelComplete");

        ScreenStack.Instance.OpenScreen("Facebook-AheadOfFriends");
        Social.Logout();
        Stage.Run(1);
        Tap("btn-share");
        Until(() => Top == "Facebook-Connection");
        Assert.Equal(("Facebook-Connection", 1), (Top, network.Cards.Count));
    }

    [Fact]
    public void Each_won_level_can_be_shared_once()
    {
        OpenMap(level: 12);
        Online.Current.Services.Friends = network;
        Social.Login();
        Stage.Run(2);
        for (var shared = 1; shared <= 2; shared++)
        {
            UserProfile.SetCurrentLevel(5);
            StartLevel();
            Win(2, 500);
            Tap("btn-share");
            Until(() => network.Cards.Count == shared, 5);
            Stage.Run(0.5f);
            Assert.Equal(shared, network.Cards.Count);
            Assert.DoesNotContain(Window.GetAllBelow<Button>(), button => button.Object.Name == "btn-share");
            Tap("btn-close");
            ToMap();
        }
    }

    /// <summary>Banners lie there with their bytes in reverse order.</summary>
    [Fact]
    public void Any_program_gets_a_banner_the_newest_if_there_are_some()
    {
        OpenMap(level: 5);
        Online.Current.Services.Friends = network;
        var share = NativeShareController.Instance;
        share.ShareBanner();
        Stage.Run(0.5f);
        Assert.Equal(
            ("Pelloria", "Share with", share.DefaultBanner),
            (network.Cards[0].Title, network.Cards[0].Window, network.Cards[0].Picture)
        );
        var dot = Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=="
        );
        File.WriteAllBytes(Path.Combine(share.BannerFolder, "new"), [.. dot.Reverse()]);
        File.WriteAllBytes(Path.Combine(share.BannerFolder, "broken"), dot);
        share.ShareBanner();
        Stage.Run(0.5f);
        Assert.Equal(["banner-new"], share.Banners);
        Assert.True(PictureCatalog.Exists(network.Cards[1].Picture), network.Cards[1].Picture);
    }
}
