using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// After a won level the player is told of a friend whom they have passed on the map, and can tell the friend.
/// </summary>
public sealed class PassedFriendTests : WindowPlayTest
{
    /// <summary>The level that the player wins.</summary>
    private const int Level = 5;

    private const string BenId = "200",
        ZoeId = "201";

    private readonly StubFriends network = new();

    private static FacebookManager Social => FacebookManager.Instance;

    [Fact]
    public void A_friend_who_was_passed_is_shown_and_told_with_both_faces()
    {
        PassBen();
        Assert.Equal(("Ann", "Ben"), (NameOf("beating"), NameOf("beaten")));
        var faceOfBen = Window.Require("MainContent/Window/beaten/Image-Profilepic").Require<ImageView>();
        Assert.Equal("neighbour-7", faceOfBen.Sprite);

        // The player does not send the card after all, and the window stays.
        network.PlayerShares = false;
        Tap("btn-share");
        var pressed = Stage.RealTime;
        Until(() => network.SharedCards.Count == 1, 10);
        // A sign turns for three seconds before the card is shown.
        Assert.InRange(Stage.RealTime - pressed, 3, 3.4);
        Stage.Run(1);
        Assert.Equal("Facebook-AheadOfFriends", Top);
        var card = network.SharedCards[0];
        Assert.Equal(Words.Of("share_aheadTitle", "Ben"), card.Title);
        Assert.Equal(Words.Of("share_ahead", 5), card.Text);
        Assert.Equal("ahead_single|neighbour-1|neighbour-7", card.Picture);

        // This time they do.
        network.PlayerShares = true;
        Tap("btn-share");
        Until(() => Top == "LevelComplete");
        Assert.Equal("LevelComplete", Top);
        Assert.Equal(2, network.SharedCards.Count);
        Until(() => InputController.IsInputEnabled);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void Whoever_is_ahead_of_all_friends_shares_a_banner_and_needs_a_login()
    {
        PassBen();
        Window.Require<FriendPassedWindow>().Fill(level: 0, isAheadOfAll: true);
        Stage.Run(0.5f);
        Assert.False(Window.Require("MainContent/Window/beaten").ActiveSelf);
        Tap("btn-share");
        Until(() => network.SharedCards.Count == 1, 10);
        Assert.True(PictureCatalog.Exists(network.SharedCards[0].Picture), network.SharedCards[0].Picture);
        Assert.Matches("^level_completed_banner_[1-4]$", network.SharedCards[0].Picture);
        Until(() => Top == "LevelComplete");

        // Without a login there is nobody to tell.
        ScreenStack.Instance.OpenScreen("Facebook-AheadOfFriends");
        Social.Logout();
        Stage.Run(1);
        Tap("btn-share");
        Until(() => Top == "Facebook-Connection");
        Assert.Equal("Facebook-Connection", Top);
        Assert.Single(network.SharedCards);
    }

    [Fact]
    public void The_result_is_whole_for_more_than_a_second_before_a_passed_friend_covers_it()
    {
        WinWithFriends(levelOfBen: Level);
        var result = Window.Require("LevelComplete-Content/MainContent");
        Until(() => result.Require("new-best").LocalScale.X > 0.9f);
        var whole = Stage.RealTime;
        Assert.Equal(("LevelComplete", "500"), (Top, result.Require("score/value").Require<TextView>().Text));

        Until(() => Top == "Facebook-AheadOfFriends");
        Assert.True(Stage.RealTime - whole > 1);
    }

    /// <summary>
    /// The player goes on to the next level while the stars still land. Ben stands at the won level, or at the next
    /// one.
    /// </summary>
    [Theory]
    [InlineData(Level)]
    [InlineData(Level + 1)]
    public void Nothing_is_told_to_whoever_goes_on_and_nobody_is_passed_before_their_level_is_won(int levelOfBen)
    {
        WinWithFriends(levelOfBen);
        Tap("btn-next");
        Assert.Equal(Level + 1, UserProfile.CurrentLevel);
        Window.Require<LevelComplete>().ShowPassedFriend();
        Assert.Equal("LevelComplete", Top);
        Assert.Equal(Level - 1, Settings.GetInt(PassedFriendNews.AnnouncedLevelKey));

        Until(() => Top == "BoostScreen");
        StartLevel();
        Win(stars: 2, score: 500);
        var isToldOfBen = TryWait(() => Top == "Facebook-AheadOfFriends", 5);
        Assert.Equal(levelOfBen == Level + 1, isToldOfBen);
    }

    /// <summary>
    /// A hasty player clicks every 0.3 seconds where the button "Next" will be, until there was time to see the result.
    /// Later they click on "Next" just as the window about Ben comes to lie over it.
    /// </summary>
    /// <param name="seesAll">The clicks begin with "You win!", not with the last move.</param>
    /// <param name="first">Seconds until the first click.</param>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(false, 0.1f)]
    [InlineData(false, 0.2f)]
    [InlineData(true, 0)]
    [InlineData(true, 0.1f)]
    [InlineData(true, 0.2f)]
    public void Hasty_clicks_at_the_end_of_a_level_share_nothing(bool seesAll, float first)
    {
        WinWithFriends(levelOfBen: Level, wins: false);
        var next = ScreenStack
            .Instance.Preloaded.Find(ScreenNames.LevelComplete)!
            .Screen!.Require("LevelComplete-Content/MainContent/Bottom-Panel/btn-next")
            .Position;

        var player = new SimplePlayer(Stage, Stage.Random);
        Play.Set("Points", 300);
        Play.Outcome.Win();
        Play.StartRoutine(Play.EndMove(countMove: true));
        if (seesAll)
            Until(() => Play.Victory.IsShown);
        Stage.Run(first);

        // The clicks end half a second after the result has come.
        const int stepsBetweenClicks = 16,
            stepsOfAMinute = 3600;
        double? resultSince = null;
        for (var step = 0; resultSince is null || Stage.RealTime < resultSince + 0.5; step++)
        {
            Assert.True(step < stepsOfAMinute, Top);
            if (step % stepsBetweenClicks == 0)
                player.Tap(next);
            else
                Stage.Step();
            if (Top == "LevelComplete")
                resultSince ??= Stage.RealTime;
        }

        Until(() => Top != "LevelComplete");
        Stage.Run(first);
        player.Tap(next);
        Stage.Run(4);
        Assert.Equal("Facebook-AheadOfFriends", Top);
        Assert.Empty(network.SharedCards);

        // Now the click is meant for the button of that window, which shares the news.
        player.Tap(next);
        Until(() => network.SharedCards.Count == 1);
    }

    /// <summary>Otherwise a win in that level would count for another one.</summary>
    [Fact]
    public void A_developer_who_looks_at_the_window_stays_in_their_level()
    {
        OpenMap(level: 12);
        UserProfile.SetCurrentLevel(Level);
        new LoginSection().Lines().Single(line => line.Text.StartsWith("A friend", StringComparison.Ordinal)).Press!();
        Assert.Equal(("Facebook-AheadOfFriends", Level), (Top, UserProfile.CurrentLevel));
    }

    /// <summary>Who is named on one side of the window: "beating" or "beaten".</summary>
    private static string NameOf(string side) =>
        Window.Require($"MainContent/Window/{side}/Text-Name").Require<TextView>().Text;

    /// <summary>Wins a level at which Ben stands, up to the window that tells of it.</summary>
    private void PassBen()
    {
        WinWithFriends(levelOfBen: Level);
        Until(() => Top == "Facebook-AheadOfFriends");
        Stage.Run(1);
    }

    /// <param name="levelOfBen">His newest level. Zoe is far ahead.</param>
    /// <param name="wins">Otherwise the level is only begun.</param>
    private void WinWithFriends(int levelOfBen, bool wins = true)
    {
        OpenMap(Level);
        Online.Current.Services.Friends = network;
        network.PlayersFriends.AddRange([
            new(ZoeId, "Zoe", "neighbour-3"),
            new(BenId, "Ben <b>Example", "neighbour-7"),
        ]);
        Social.Login();
        Stage.Run(2);

        // Nobody is told of whom they had passed before they logged in.
        Settings.SetInt(PassedFriendNews.AnnouncedLevelKey, Level - 1);
        Social.Friends.Find(BenId)!.SetProgress("", levelOfBen);
        Social.Friends.Find(ZoeId)!.SetProgress("", 9);
        StartLevel();
        if (wins)
            Win(stars: 2, score: 500);
    }
}
