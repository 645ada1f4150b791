/*
 * Checks the panel of friends' scores through what a player sees: each visible row is turned into
 * a short text and compared. Friends come from a StubFriends, and their scores either from the
 * cloud tables, by SetScore, or straight from FriendScores.Record. Tests open the map first, then
 * prepare the network and log in, and open a level's window to read Rows. Answers arrive only
 * while the stage runs, so the calls to Stage.Run decide what has happened before an assertion.
 */
using System.Diagnostics;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>The list with friends' scores below the windows before and after a level.</summary>
public sealed class ScoreTests : WindowPlayTest
{
    /// <summary>A level that the player has won with 1,000 points. Friends have scores there, too.</summary>
    private const int Level = 4;

    private const string Mia = "200",
        Ben = "201";

    private readonly StubFriends network = new();

    private static FacebookManager Social => FacebookManager.Instance;

    /// <summary>
    /// Inactive panels are searched too, because one test switches the panel off and must find it
    /// again to switch it on. Single fails if the window has no panel or several.
    /// </summary>
    private static SceneObject Panel => Window.GetAllInChildren<FacebookPanel>(withInactive: true).Single().Object;

    /// <summary>
    /// The rows of the list, such as "1 Ben 15,000 crown" for the first place, and "3 Ann 1,000 own" for the player.
    /// </summary>
    private static IEnumerable<string> Rows =>
        Panel.Require("list/clip/content").Children.Where(row => row.ActiveSelf).Select(Describe);

    /// <summary>
    /// Crown and rays are read from the active state of their objects, and add a word only when
    /// shown. The name is the text on the row, so "Mia Long" is expected as "Mia".
    /// </summary>
    private static string Describe(SceneObject row)
    {
        var texts = new[] { "rank", "name", "score" }.Select(part =>
            row.Require("Text-" + part).Require<TextView>().Text
        );
        var crown = row.Require("Image-Crown").ActiveSelf ? " crown" : "";
        var own = row.Require("Friend-image/Image-Rays").ActiveSelf ? " own" : "";
        return string.Join(' ', texts) + crown + own;
    }

    /// <summary>
    /// Counts over the whole history, so a single number means little; compare the counts before
    /// and after an action.
    /// </summary>
    private static int CountRequestsForScores() =>
        Online.Current.History.Count(line => line.Contains("PL_LevelData", StringComparison.Ordinal));

    private void LogIn()
    {
        // The stub has to be in place before the login, which asks it for the account and the
        // friends. The run afterwards lets the answers come in.
        Online.Current.Services.Friends = network;
        Social.Login();
        Stage.Run(2);
    }

    /// <summary>The cloud knows a friend's score at the level.</summary>
    private static void SetScore(string friend, int score)
    {
        // The same id goes into both tables and ties them together: friend "200" becomes
        // "cloud200", whose profile carries the FB_Id and whose level row carries the score.
        var id = "cloud" + friend;
        Save(
            "PL_UserProfile",
            new Row
            {
                ["Unique_Id"] = id,
                ["FB_Id"] = friend,
                ["LastUnlockedLevel"] = 30,
            }
        );
        Save(
            "PL_LevelData",
            new Row
            {
                ["Unique_Id"] = id,
                ["LevelNo"] = Level,
                ["LevelScore"] = score,
            }
        );

        // Waits for the table, so the row is stored before the game can ask for it, and a failed
        // save fails the test here.
        static void Save(string table, Row row) => Online.Current.Services.Tables.Save(table, row).Wait();
    }

    [Fact]
    public void Scores_are_ranked_and_follow_the_login()
    {
        OpenMap(level: 5);
        // Zoe gets no score in the cloud, so she has no row: four people are known, but three rows
        // are expected.
        network.PlayersFriends.AddRange([
            new(Mia, "Mia Long", "neighbour-2"),
            new(Ben, "Ben", "neighbour-3"),
            new("202", "Zoe", "neighbour-4"),
        ]);
        SetScore(Mia, 1200);
        SetScore(Ben, 15000);
        OpenLevelWindow(Level);
        Assert.True(Panel.Require("connect").ActiveSelf);
        Assert.False(Panel.Require("list").ActiveSelf);

        LogIn();
        Assert.False(Panel.Require("connect").ActiveSelf);
        Assert.True(Panel.Require("list").ActiveSelf);
        Assert.Equal(["1 Ben 15,000 crown", "2 Mia 1,200", "3 Ann 1,000 own"], Rows);

        // The scores are fetched once.
        var requests = CountRequestsForScores();
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        OpenLevelWindow(Level);
        Assert.Equal(3, Rows.Count());
        Assert.Equal(requests, CountRequestsForScores());

        // One friend's answer that never comes holds back nobody's score that is known.
        Online.Switches.FailuresLeft = 99;
        Online.Switches.FailSilently = true;
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        OpenLevelWindow(Level);
        // Calls the download directly, since reopening the window has just been shown to send no
        // request for scores.
        FriendScoreDownload.Fetch(Level);
        Stage.Run(1);
        Assert.Equal(3, Rows.Count());
    }

    [Fact]
    public void Scores_that_come_after_a_logout_are_fetched_again_by_the_next_login()
    {
        OpenMap(level: 5);
        network.PlayersFriends.Add(new(Ben, "Ben", "neighbour-3"));
        SetScore(Ben, 15000);
        LogIn();
        // Kept for later, because the stub's LogOut sets Me to null, and ChooseAccount would then
        // offer nobody to the next login.
        var player = network.Me;
        FriendScoreDownload.Fetch(Level);
        // The stage does not run between the fetch and the logout, so the answer can only be
        // handled once the player is logged out.
        Social.Logout();
        Stage.Run(1);

        network.Me = player;
        LogIn();
        OpenLevelWindow(Level);
        Assert.Equal(["1 Ben 15,000 crown", "2 Ann 1,000 own"], Rows);
    }

    [Fact]
    public void A_heart_sends_a_friend_a_life_once_a_day()
    {
        OpenMap(level: 5);
        network.PlayersFriends.AddRange([new(Mia, "Mia Long", "neighbour-2"), new(Ben, "Ben", "neighbour-3")]);
        SetScore(Mia, 1200);
        SetScore(Ben, 15000);
        List<string> sent = [];
        network.OnRequestSent = to => sent.AddRange(to);
        LogIn();
        OpenLevelWindow(Level);

        // The first try fails, and the heart stays.
        Online.Switches.FailuresLeft = 1;
        Online.Switches.FailureFilter = FriendRequestKind.Life;
        Tap("btn-life-" + Mia);
        Stage.Run(1);
        Assert.Empty(sent);
        Tap("btn-life-" + Mia);
        Stage.Run(1);
        Assert.Equal([Mia], sent);

        // Fills the list again, so that the rows show who has been given a life: Mia's heart is
        // gone, and Ben's is left.
        Panel.Require<FacebookPanel>().FillScores();
        var hearts = Panel
            .GetAllInChildren<Button>()
            .Select(button => button.Object.Name)
            .Where(name => name.StartsWith("btn-life-", StringComparison.Ordinal));
        Assert.Equal(["btn-life-" + Ben], hearts);
    }

    [Fact]
    public void Whoever_has_no_rivals_yet_may_invite_some_where_there_are_any()
    {
        OpenMap(level: 5);
        LogIn();
        const string kim = "900";
        // Put straight into the game's list after the login, since StubFriends has no list of
        // people to invite. The window must be opened after this to show Kim.
        Social.Friends.Invitable.Add(new InvitableFriend(kim, "Kim Short"));
        List<string> sent = [];
        network.OnRequestSent = to => sent.AddRange(to);
        OpenLevelWindow(Level);
        Tap("Image-Invite-" + kim);
        Stage.Run(1);
        Assert.Equal([kim], sent);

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
            // The condition does work as well: each time it is checked it closes a rescue screen
            // that is on top, until the window for the lost level appears.
            if (Top.StartsWith("RescueScreen", StringComparison.Ordinal))
                ScreenStack.Instance.RequestCloseTop();
            return Top == "LevelFail";
        });
        Stage.Run(1);
        // The lost level counts as 0 points, and the first place brings no crown here.
        Assert.Equal(["1 Ann 0 own"], Rows);

        OfferController.Instance.MarkAsOnSale();
        // The panel is switched off and on while the offer is on sale, and must then keep its list
        // hidden.
        Panel.SetActive(false);
        Panel.SetActive(true);
        Assert.False(Panel.Require("list").ActiveSelf);
    }

    [Fact]
    public void The_own_row_stands_between_two_ahead_and_two_behind()
    {
        OpenMap(level: 5);
        const int friends = 12,
            seenRows = 5;
        for (var i = 0; i < friends; i++)
            network.PlayersFriends.Add(new Person($"{200 + i}", $"Friend {i}", "neighbour-2"));
        LogIn();

        // The player has 1,000 points in each level. How many friends have more decides the player's place there.
        const int more = 5000,
            less = 500;
        const int levelAsLast = 3,
            levelInTheMiddle = 4,
            levelAsFourth = 2;
        // The player is among Friends.All and is left out, so that exactly the 12 friends get
        // scores.
        var ids = Social.Friends.All.Where(friend => friend.Id != Social.MyId).Select(friend => friend.Id).ToList();
        for (var i = 0; i < friends; i++)
        {
            // All 12 friends are ahead at the first level, which puts the player 13th. At the
            // second, friends 0 to 2 are ahead, so the player is fourth.
            Social.FriendScores.Record(ids[i], levelAsLast, more);
            Social.FriendScores.Record(ids[i], levelAsFourth, i < 3 ? more : less);
            // Just six friends have a score here, which makes 7 rows with the player's. Friends 0,
            // 2 and 4 are ahead, so the player is fourth, in the middle.
            if (i < 6)
                Social.FriendScores.Record(ids[i], levelInTheMiddle, i % 2 == 0 ? more : less);
        }

        // The list is scrolled from 0, its beginning, to 1, its end.
        const float hiddenRows = friends + 1 - seenRows;
        AssertScrolled(levelAsLast, rows: friends + 1, place: 1);
        AssertScrolled(levelInTheMiddle, rows: 7, place: 0.5f);
        AssertScrolled(levelAsFourth, rows: friends + 1, place: 1 / hiddenRows);

        void AssertScrolled(int level, int rows, float place)
        {
            OpenLevelWindow(level);
            Stage.Run(1);
            Assert.Equal(rows, Rows.Count());
            Assert.Equal(place, Panel.GetAllInChildren<ScrollView>().Single().HorizontalPosition, 0.01f);
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
        }
    }

    [Fact]
    public void A_hundred_friends_open_in_a_tenth_of_a_second()
    {
        OpenMap(level: 5);
        const int friends = 100;
        for (var i = 0; i < friends; i++)
            network.PlayersFriends.Add(new Person($"{2000 + i}", $"Friend {i}", "neighbour-2"));
        LogIn();
        foreach (var friend in Social.Friends.All)
            Social.FriendScores.Record(friend.Id, Level, 500);

        // Starts at the maximum, so the first round replaces it. The fastest of four rounds
        // counts, and a single slow one does not fail the test.
        var best = TimeSpan.MaxValue;
        for (var i = 0; i < 4; i++)
        {
            OpenLevelWindow(Level);
            var panel = Panel.Require<FacebookPanel>();
            // The clock starts once the window is open, so the limit of 100 milliseconds covers
            // FillScores alone.
            var watch = Stopwatch.StartNew();

            panel.FillScores();
            if (watch.Elapsed < best)
                best = watch.Elapsed;
            Assert.Equal(friends + 1, Rows.Count());
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
        }

        Assert.InRange(best.TotalMilliseconds, 0, 100);
    }
}
