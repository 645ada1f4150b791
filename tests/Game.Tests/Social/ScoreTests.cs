using System.Diagnostics;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>Friends' scores below the windows around a level.</summary>
public sealed class ScoreTests : WindowPlayTest
{
    private readonly StubFriends network = new();

    private static FacebookManager Social => FacebookManager.Instance;

    private static SceneObject Panel => Window.GetAllBelow<FacebookPanel>(true).Single().Object;

    private static IEnumerable<string> Rows =>
        Panel
            .Require("list/clip/content")
            .Children.Where(row => row.ActiveSelf)
            .Select(row =>
                string.Join(
                    ' ',
                    new[] { "rank", "name", "score" }.Select(part =>
                        row.Require("Text-" + part).Require<TextView>().Text
                    )
                )
                + (row.Require("Image-Crown").ActiveSelf ? " crown" : "")
                + (row.Require("Friend-image/Image-Rays").ActiveSelf ? " own" : "")
            );

    private void LogIn()
    {
        Online.Current.Services.Friends = network;
        Social.Login();
        Stage.Run(2);
    }

    private static void LetPlay(string friend, int level, params int[] scores)
    {
        var tables = Online.Current.Services.Tables;
        tables
            .Save(
                "PL_UserProfile",
                new Row
                {
                    ["Unique_Id"] = "cloud" + friend,
                    ["FB_Id"] = friend,
                    ["LastUnlockedLevel"] = 30,
                }
            )
            .Wait();
        foreach (var score in scores)
            tables
                .Save(
                    "PL_LevelData",
                    new Row
                    {
                        ["Unique_Id"] = "cloud" + friend,
                        ["LevelNo"] = level,
                        ["LevelScore"] = score,
                    }
                )
                .Wait();
    }

    [Fact]
    public void Scores_are_ranked_and_follow_the_login()
    {
        OpenMap(level: 5);
        network.All.AddRange([
            new("200", "Mia Long", "neighbour-2"),
            new("201", "Ben", "neighbour-3"),
            new("202", "Zoe", "neighbour-4"),
        ]);
        LetPlay("200", 4, 1200);
        LetPlay("201", 4, 15000);
        OpenLevelWindow(4);
        Assert.Equal((true, false), (Panel.Require("connect").ActiveSelf, Panel.Require("list").ActiveSelf));
        LogIn();
        Assert.Equal((false, true), (Panel.Require("connect").ActiveSelf, Panel.Require("list").ActiveSelf));
        Assert.Equal(["1 Ben 15,000 crown", "2 Mia 1,200", "3 Ann 1,000 own"], Rows);
        var asked = Online.Current.History.Count(line => line.Contains("PL_LevelData", StringComparison.Ordinal));
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        OpenLevelWindow(4);
        Assert.Equal(3, Rows.Count());
        Assert.Equal(
            asked,
            Online.Current.History.Count(line => line.Contains("PL_LevelData", StringComparison.Ordinal))
        );
        // One friend's answer that never comes holds back nobody's score that is known.
        (Online.Switches.FailNext, Online.Switches.FailSilently) = (99, true);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        OpenLevelWindow(4);
        CloudGateway.Instance.FetchFriendScores(4);
        Stage.Run(1);
        Assert.Equal(3, Rows.Count());
    }

    [Fact]
    public void A_heart_sends_a_friend_a_life_once_a_day()
    {
        OpenMap(level: 5);
        network.All.AddRange([new("200", "Mia Long", "neighbour-2"), new("201", "Ben", "neighbour-3")]);
        LetPlay("200", 4, 1200);
        LetPlay("201", 4, 15000);
        List<string> sent = [];
        network.Asked = to => sent.AddRange(to);
        LogIn();
        OpenLevelWindow(4);
        (Online.Switches.FailNext, Online.Switches.FailOnly) = (1, "send_life");
        Tap("Life_200");
        Stage.Run(1);
        Assert.Empty(sent);
        Tap("Life_200");
        Stage.Run(1);
        Assert.Equal(["200"], sent);
        Panel.Require<FacebookPanel>().FillScores();
        Assert.Equal(
            ["Life_201"],
            Panel
                .GetAllBelow<Button>()
                .Select(button => button.Object.Name)
                .Where(name => name.StartsWith("Life_", StringComparison.Ordinal))
        );
    }

    [Fact]
    public void Whoever_has_no_rivals_yet_may_invite_some_where_there_are_any()
    {
        OpenMap(level: 5);
        LogIn();
        Social.InvitableFriends.Add(new InvitableFriend("900", "Kim Short"));
        List<string> sent = [];
        network.Asked = to => sent.AddRange(to);
        OpenLevelWindow(4);
        Tap("Invite_900");
        Stage.Run(1);
        Assert.Equal(["900"], sent);
        Tap("btn-invitefriends");
        Until(() => Top == "Facebook-InviteFriends");
        Assert.Equal("Facebook-InviteFriends", Top);
    }

    [Fact]
    public void A_lost_level_shows_the_player_alone_and_nothing_beside_an_offer()
    {
        OpenMap(level: 5);
        LogIn();
        StartLevel();
        Lose();
        Until(() =>
        {
            if (Top.StartsWith("RescueScreen", StringComparison.Ordinal))
                ScreenStack.Instance.GoBack();
            return Top == "LevelFail";
        });
        Stage.Run(1);
        Assert.Equal(["1 Ann 0 own"], Rows);
        OfferController.Instance.BeginOffer();
        Panel.SetActive(false);
        Panel.SetActive(true);
        Assert.False(Panel.Require("list").ActiveSelf);
    }

    [Fact]
    public void The_own_row_stands_between_two_ahead_and_two_behind()
    {
        OpenMap(level: 5);
        for (var i = 0; i < 12; i++)
            network.All.Add(new Person($"{200 + i}", $"Friend {i}", "neighbour-2"));
        LogIn();
        // Last of thirteen in one level, in the middle of seven in the next, fourth of thirteen in a third one.
        foreach (
            var (friend, i) in Social
                .PlayingFriends.Where(friend => friend.Id != Social.MyId)
                .Select((friend, i) => (friend, i))
        )
        {
            Social.FriendScores.Take(friend.Id, 3, 5000);
            Social.FriendScores.Take(friend.Id, 2, i < 3 ? 5000 : 500);
            if (i < 6)
                Social.FriendScores.Take(friend.Id, 4, i % 2 == 0 ? 5000 : 500);
        }

        // Five rows are seen, so eight of thirteen are hidden.
        foreach (var (level, place) in new[] { (3, 1f), (4, 0.5f), (2, 1 / 8f) })
        {
            OpenLevelWindow(level);
            Stage.Run(1);
            Assert.Equal(level == 4 ? 7 : 13, Rows.Count());
            Assert.Equal(place, Panel.GetAllBelow<ScrollView>().Single().HorizontalPosition, 0.01f);
            ScreenStack.Instance.GoBack();
            Stage.Run(1);
        }
    }

    [Fact]
    public void A_hundred_friends_open_in_a_tenth_of_a_second()
    {
        OpenMap(level: 5);
        for (var i = 0; i < 100; i++)
            network.All.Add(new Person($"{2000 + i}", $"Friend {i}", "neighbour-2"));
        LogIn();
        foreach (var friend in Social.PlayingFriends)
            Social.FriendScores.Take(friend.Id, 4, 500);
        var best = TimeSpan.MaxValue;
        for (var i = 0; i < 4; i++)
        {
            OpenLevelWindow(4);
            var panel = Panel.Require<FacebookPanel>();
            var watch = Stopwatch.StartNew();
            panel.FillScores();
            if (watch.Elapsed < best)
                best = watch.Elapsed;
            Assert.Equal(101, Rows.Count());
            ScreenStack.Instance.GoBack();
            Stage.Run(1);
        }

        Assert.InRange(best.TotalMilliseconds, 0, 100);
    }
}
