/*
 * Plays through the windows of friends: the inbox, the lists for sending and asking, the login,
 * and the friends' frames on the map. Many tests call Meet, which puts the stub network in place
 * and logs in, and then fill the stub with requests before they open a window. Enter and the local
 * LogIn change players instead, through the network that Online already has. After a tap the stage
 * must run for a while before the results are read. Social is one shared instance, so who is
 * logged in carries over from step to step.
 */
using System.Diagnostics;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>The windows of friends: lives that they send and ask for, and where they stand on the map.</summary>
public sealed class FriendWindowTests : WindowPlayTest
{
    /// <summary>
    /// The count at which lives are full; gifts beyond it have to wait.
    /// </summary>
    private const int MostLives = 5;

    /// <summary>
    /// The test framework makes a new instance of the class for each case, so no friends or
    /// requests are left over from another test. It has no effect until Meet hands it to the
    /// services.
    /// </summary>
    private readonly StubFriends network = new();

    private static FacebookManager Social => FacebookManager.Instance;

    /// <summary>The friends or requests in the open window, each with a tick.</summary>
    private static TickList List => Window.GetAllBelow<TickList>(withInactive: true)[0];

    /// <summary>
    /// The names of friends' frames at the buttons of levels: "FBLevelFRImg_2_57" for two friends at level 57.
    /// </summary>
    private static string[] Frames(SceneObject below) =>
        [
            .. below
                .GetAllBelow<FriendImage>(withInactive: true)
                .Select(image => image.Object.Parent!.Name)
                .Where(name => name.StartsWith("FBLevelFRImg", StringComparison.Ordinal))
                .Order(),
        ];

    /// <summary>A player with a folder of their own takes over. They are friends of all who log in here.</summary>
    private void Enter(string name, int level, int lives)
    {
        // The player is named before the map opens, so that level and lives go to this player's
        // own folder.
        Player = name;
        OpenMap(level, lives: lives);
        Online.Switches.LogsInAs = new Person("", name, "neighbour-1");
        Social.Login();
        Stage.Run(3);
    }

    /// <summary>Logs in a player with so many friends, who are called "Friend 0" and so on.</summary>
    private void Meet(int friends, int lives = 5)
    {
        OpenMap(level: 13, lives: lives);
        // The stub must be in place before the login, so that the friends come from it.
        Online.Current.Services.Friends = network;
        for (var i = 0; i < friends; i++)
            network.All.Add(new Person($"{200 + i}", $"Friend {i}", "neighbour-2"));
        Social.Login();
        Stage.Run(1);
    }

    private void OpenWindow(string window)
    {
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);
    }

    [Fact]
    public void Two_players_send_each_other_a_life_and_meet_on_the_map()
    {
        // Ann enters first, so that her level is already known when Ben logs in and looks for his
        // friends.
        Enter("Ann", level: 6, lives: 5);
        Enter("Ben", level: 9, lives: 3);
        var ann = Social.Friends.All.Single(one => one.Name == "Ann");
        Assert.Equal(6, ann.LastUnlockedLevel);
        // Only the end of the name is checked, because the number before it counts the friends at
        // this level, and others may stand there, too.
        Assert.Contains(Frames(MapRoad.Instance!.LevelButtonRoot!.Require("Level-6")), name =>
            name.EndsWith("_6", StringComparison.Ordinal)
        );
        OpenWindow("Facebook-SendLives");
        Tap("btn-accept");
        Stage.Run(2);
        // Ann comes back with one life, so there is room for Ben's.
        Enter("Ann", level: 6, lives: 1);
        OpenWindow("Facebook-Inbox");
        var ben = Social.Inbox.Requests.Single(one => one.SenderName == "Ben");
        Assert.Equal(FriendRequestKind.Life, ben.Kind);

        // Others may have written, too: only Ben's request is ticked.
        foreach (var row in List.LineTemplate!.Parent!.Children.Where(row => row.ActiveSelf))
        {
            var text = row.Require("Text-messgae").Require<TextView>().Text;
            row.Require<Toggle>().IsOn = text.StartsWith("Ben ", StringComparison.Ordinal);
        }

        Tap("btn-accept");
        Stage.Run(2);
        // One life of her own and the one from Ben; a second ticked gift would make it three.
        Assert.Equal(2, Lives.LivesCount);
        Assert.DoesNotContain(ben, Social.Inbox.Requests);
    }

    /// <summary>
    /// The network never answers that a request was deleted, and still has it. Names from outside may be very long.
    /// </summary>
    [Fact]
    public void A_life_is_taken_once_and_a_wish_is_answered_once()
    {
        var longName = new string('w', 200);
        Meet(2, lives: 1);
        network.LosesDeletions = true;
        // The requests are put in after the login, and the inbox still has to find them when it
        // opens.
        network.Sent.AddRange([
            new("a", network.All[0] with { Name = $"<b>\n{longName}" }, "send_life"),
            new("b", network.All[1], "ask_life"),
        ]);
        OpenWindow("Facebook-Inbox");
        Assert.Equal(2, List.Count);
        var message = List.LineTemplate!.Parent!.Children[1].Require("Text-messgae").Require<TextView>().Text;
        // The name is cut to 24 characters: the "b" and 23 times "w". The angle brackets and the
        // line break are dropped and do not count, so no markup or second line gets into the
        // message.
        Assert.Equal($"b{longName[..23]} has sent you a life!", message);

        Tap("btn-accept");
        Stage.Run(2);
        // The gift raises the lives from one to two. Both rows go, although the stub still holds
        // both requests.
        Assert.Equal((2, 0), (Lives.LivesCount, List.Count));
        Assert.True(Window.Require("Window/btn-invite").ActiveSelf);

        // The stub hands out the same two requests again. They must neither come back into the
        // list nor bring the life a second time.
        Social.Inbox.Fetch();
        Stage.Run(1);
        Assert.Equal((2, 0), (Lives.LivesCount, List.Count));

        Tap("btn-invite");
        Until(() => Top == "Facebook-SendLives");
        Assert.Equal("Facebook-SendLives", Top);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_header_counts_a_friends_life_as_its_heart_lands(bool isClosedEarly)
    {
        Meet(9, lives: 1);
        // Of seven requests four bring a life. Three of those lie below the end of the list, and one finds no room.
        for (var i = 0; i < 7; i++)
            network.Sent.Add(new($"{i}", network.All[i], i is 1 or 2 or 3 or 6 ? "send_life" : "ask_life"));

        OpenWindow("Facebook-Inbox");
        var header = MapScreen.Instance!.Object.GetAllBelow<LifePanel>()[0].LivesText!;
        Tap("btn-accept");
        // This stops at the first moment when the lives are full, while hearts are still on their
        // way. Running on for a fixed time could miss the state in between.
        Until(() => Lives.LivesCount == MostLives);
        // The real count is already 5 while the header still shows 2: the text follows the hearts,
        // not the count.
        Assert.Equal("2", header.Text);

        if (isClosedEarly)
            ScreenStack.Instance.GoBack();
        // Even if the window has closed under the flying hearts, the header must reach the full
        // count and no heart may be left over.
        Stage.Run(0.8f);
        Assert.Equal(("5", 0), (header.Text, HeartsInFlight.Count));
    }

    /// <summary>
    /// A player without lives logs in to ask friends for some. Ann has played here, and Ben after her. Zoe has played
    /// on another device.
    /// </summary>
    /// <param name="name">Who logs in; null if the player closes the window.</param>
    /// <param name="expected">The window that opens then. Whoever changes the player has no use for the one of
    /// before.</param>
    /// <param name="isGuest">Nobody has logged in here yet.</param>
    [Theory]
    [InlineData("Ben", "Facebook-Lives")]
    [InlineData("Ann", "EpisodeScreen")]
    [InlineData(null, "EpisodeScreen")]
    [InlineData("Zoe", "Facebook-Lives", true)]
    public void A_login_goes_on_to_what_it_was_for(string? name, string expected, bool isGuest = false)
    {
        // Zoe logs in under another player's folder first. The network knows her then, but the
        // folder "here" has never seen her.
        Player = "other";
        OpenMap(level: 30);
        LogIn("Zoe");
        Player = "here";
        OpenMap(level: 12);
        if (!isGuest)
        {
            // The order matters: Ben is the last one here, so his return changes nothing, while
            // Ann's login changes the player.
            LogIn("Ann");
            LogIn("Ben");
        }

        ToMap();
        // The lives are used up before the logout, so that there is a reason to ask friends.
        while (Lives.LivesCount > 0)
            Lives.TakeLife();

        Social.Logout();
        // With null nobody is logged in at once. A service window opens instead and waits for the
        // player.
        Online.Switches.LogsInAs = name is null ? null : PersonOf(name);
        LifeWindows.Open(leadsToLevel: false);
        Tap("btn-ask-friends");
        Until(() => Top == "Facebook-Connection");
        if (name is null)
        {
            Until(() => ServiceWindow.Newest is not null);
            // This stands for the player who closes the window without logging in.
            ServiceWindow.Newest!.OnClose();
        }

        // The button comes both after a login and after one that was given up, so all cases go on
        // from here.
        Until(() => Window.Require("Window/btn-ok").ActiveSelf);
        Tap("btn-ok");
        Until(() => Top != "Facebook-Connection");
        // A change of player takes longer than the closing of the window, so the screen is read
        // only after some time.
        Stage.Run(8);
        Assert.Equal(expected, Top);
        // Ann is logged in although she lands on the map: only the way on to the list of friends
        // was dropped for her.
        Assert.Equal(name is not null, Social.IsLoggedIn());
        ToMap();

        // The id is made from the name, so a later login with the same name is the same person.
        static Person PersonOf(string name) => new($"id-{name}", name, "neighbour-1");

        void LogIn(string who)
        {
            Social.Logout();
            Online.Switches.LogsInAs = PersonOf(who);
            Social.Login();
            Stage.Run(8);
        }
    }

    [Fact]
    public void Lives_for_which_there_is_no_room_wait_in_the_inbox()
    {
        Meet(3, lives: 4);
        // Three gifts meet four lives, so just one fits and two stay.
        network.Sent.AddRange(network.All.Select((one, i) => new FriendRequest($"{i}", one, "send_life")));
        OpenWindow("Facebook-Inbox");

        Tap("btn-accept");
        Stage.Run(2);
        Assert.Equal((MostLives, 2), (Lives.LivesCount, List.Count));
        Assert.Equal("Your lives are full!", Window.Require("Window/txt-words").Require<TextView>().Text);

        Tap("btn-accept");
        Stage.Run(2);
        Assert.Equal((MostLives, 2), (Lives.LivesCount, List.Count));
        // Nothing may be deleted from the network while the lives are full, or the gifts would be
        // lost.
        Assert.Equal(2, network.Sent.Count);

        Lives.TakeLife();
        Lives.TakeLife();
        Tap("btn-accept");
        Stage.Run(2);
        // Two lives were taken, which leaves three, and the two waiting gifts fill them up again.
        Assert.Equal((MostLives, 0), (Lives.LivesCount, List.Count));
        Assert.Empty(network.Sent);
    }

    [Fact]
    public void New_lives_are_heard_from_friends_and_for_coins()
    {
        Meet(1, lives: 2);
        network.Sent.Add(new("a", network.All[0], "send_life"));
        HearLives("Facebook-Inbox", "btn-accept", lives: 3);
        // This goes on from the three lives of the step before and fills up the rest.
        HearLives("Life-Refill", "btn-reload", lives: MostLives);

        void HearLives(string window, string button, int lives)
        {
            OpenWindow(window);
            List<string> heard = [];
            // The listener comes in after the window has opened, so that the sounds of its opening
            // are not in the list.
            Stage.Service<SoundService>().Output = new Listener(heard);
            Tap(button);
            Until(() => Lives.LivesCount == lives, 2);
            Assert.Contains("lifeAddAnimationSound", heard);
            ToMap();
        }
    }

    [Fact]
    public void A_wish_stays_if_its_answer_is_lost_and_the_window_goes_on()
    {
        Meet(1, lives: 1);
        network.Sent.Add(new("b", network.All[0], "ask_life"));
        OpenWindow("Facebook-Inbox");
        Online.Switches.FailNext = 1;
        Online.Switches.FailSilently = true;
        Tap("btn-accept");
        Stage.Run(12);
        // The wish is still listed, so the player can try again. The one life is untouched, as
        // answering a wish costs none of one's own.
        Assert.Equal((1, 1), (List.Count, Lives.LivesCount));

        Tap("btn-accept");
        // The second tap only works if the window has stopped waiting for the lost answer.
        Stage.Run(2);
        Assert.Equal(0, List.Count);
        Tap("btn-close");
        Until(() => Top == "EpisodeScreen");
        Assert.Equal("EpisodeScreen", Top);
    }

    [Fact]
    public void A_hundred_friends_are_there_at_once_and_get_their_request_fifty_at_a_time()
    {
        const int friends = 120;
        Meet(friends);
        var watch = Stopwatch.StartNew();
        List<double> times = [];
        for (var i = 0; i < 3; i++)
        {
            watch.Restart();
            ScreenStack.Instance.OpenScreen("Facebook-Lives");
            Until(() => List.Count > 0);
            times.Add(watch.Elapsed.TotalMilliseconds);
            // The third window stays open for the rest of the test.
            if (i < 2)
                ScreenStack.Instance.GoBack();
            Stage.Run(1);
        }

        // The best of three times is taken, as the first opening may have more to load. All times
        // are in the message if it fails.
        Assert.True(times.Min() < 100, string.Join(' ', times));

        // All but the last friend are asked.
        List.LineTemplate!.Parent!.Children[^1].Require<Toggle>().IsOn = false;
        // One row without a tick is enough to switch off the box for all, and this must leave the
        // other rows ticked.
        Assert.False(List.AllBox!.IsOn);
        List<int> sizes = [];
        network.Asked = to => sizes.Add(to.Count);
        Tap("btn-accept");
        Stage.Run(3);
        // 120 friends less one are 119, sent as 50, 50 and 19.
        Assert.Equal([50, 50, 19], sizes);

        // The box ticks each row again, also the one that was left out before.
        List.AllBox.IsOn = true;
        Assert.Equal(friends, List.Ticked.Count());
    }

    [Theory]
    [InlineData("Facebook-Lives", 0)]
    [InlineData("Facebook-Lives", 2)]
    [InlineData("Facebook-Inbox", 2)]
    public void The_button_of_a_list_is_pale_while_nobody_is_ticked_and_gone_without_anybody(string window, int friends)
    {
        Meet(friends);
        // The wishes matter only to the inbox; the list for asking shows the friends themselves.
        network.Sent.AddRange(network.All.Select((one, i) => new FriendRequest($"{i}", one, "ask_life")));
        OpenWindow(window);
        var go = Window.Require(window == "Facebook-Inbox" ? "Window/btn-accept" : "FriendPicker/Window/btn-accept");
        Assert.Equal(friends > 0, go.ActiveSelf);
        Assert.Equal(friends > 0, List.AllBox!.Object.ActiveSelf);
        if (friends == 0)
            return;

        // Rows that are not shown are left out, since their ticks would not count for the button.
        var rows = List.LineTemplate!.Parent!.Children.Where(row => row.ActiveSelf)
            .Select(row => row.Require<Toggle>())
            .ToArray();
        AssertCanBePressed(true);
        List.AllBox.IsOn = false;
        AssertCanBePressed(false);
        rows[0].IsOn = true;
        AssertCanBePressed(true);

        // The last tick taken away by hand must have the same effect as the box for all.
        foreach (var row in rows)
            row.IsOn = false;
        AssertCanBePressed(false);
        rows[0].IsOn = true;
        AssertCanBePressed(true);

        void AssertCanBePressed(bool expected)
        {
            Assert.Equal(expected, go.Require<Button>().Interactable);
            // The paleness has to go with the state of the button, so both are checked together.
            Assert.Equal(expected, go.Require<GroupAlpha>().Alpha == 1);
        }
    }

    [Fact]
    public void Nobody_is_told_that_there_are_no_friends_before_they_have_come()
    {
        Meet(0);
        // Meet has logged in without friends. Only a new login fetches the one who is added now.
        Social.Logout();
        network.Me = new Person("100", "Ann Example", "neighbour-1");
        network.All.Add(new Person("200", "Friend", "neighbour-2"));
        // The delay begins just before the login, so that being logged in and having the friends
        // are two separate moments.
        Online.Switches.Delay = 3;
        Social.Login();
        Until(() => Social.IsLoggedIn());
        OpenWindow("Facebook-Lives");
        Assert.False(List.EmptyNotice!.ActiveSelf);
        Assert.Equal(0, List.Count);
        Until(() => List.Count == 1, 5);
    }

    [Fact]
    public void The_list_of_lands_shows_all_lands_stars_and_friends()
    {
        Meet(4);
        var last = LastEpisode.Level;
        // Ten levels beyond the last episode make the map show a land that has no episode yet.
        UserProfile.SetTotalLevels(last + 10);
        // Two friends share level 57, one stands at 12, and one stands in the new land.
        PlaceFriends(57, 12, 57, last + 5);

        Tap("btn-mapList");
        Until(() => Top == "MapProgress");
        Stage.Run(1);
        Assert.True(InputController.IsInputEnabled);
        var map = Window.Require<MapProgress>();

        // Twelve levels are won, with two stars each.
        Assert.Equal("24/120", map.MapContainer!.Require("map-1/map/star/Text").Require<TextView>().Text);
        // The path after the last episode bears the number of the first level beyond it.
        var newLand = map.MapContainer!.Require($"map-{LastEpisode.Number}/img-map-path/Text");
        Assert.Equal($"{last + 1}", newLand.Require<TextView>().Text);
        Assert.True(map.MapContainer!.Require($"map-{LastEpisode.Number + 1}").ActiveInTree);
        // The names are sorted as text, so the count of friends comes before the level: both
        // frames for one friend stand before the frame for two.
        Assert.Equal(["FBLevelFRImg_1_12", $"FBLevelFRImg_1_{last + 5}", "FBLevelFRImg_2_57"], Frames(Window));

        Social.Logout();
        // The window is told by hand to draw its friends anew; without a login no frame may be
        // left.
        map.OnFriendLevelsFetched();
        Stage.Step();
        Assert.Empty(Frames(Window));
    }

    /// <summary>The friends stand at these levels.</summary>
    private static void PlaceFriends(params int[] levels)
    {
        // The player is left out, as the list of friends may hold them, too. The rest are paired
        // with the levels in order, and friends without a level of their own stay where they are.
        foreach (var (friend, level) in Social.Friends.All.Where(one => one.Id != Social.MyId).Zip(levels))
            friend.TakeProgress("", level);
    }

    [Fact]
    public void Frames_follow_when_the_buttons_stand_for_other_levels()
    {
        Meet(3);
        PlaceFriends(45, 45, 441);
        var road = MapRoad.Instance!;
        MapScreen.Instance!.Object.Require<FriendsOnMap>().ShowFriends();
        Stage.Step();
        // The friend at 441 has no frame yet, because the road has no button for that level so
        // far.
        Assert.Equal(["FBLevelFRImg_2_45"], Frames(road.LevelButtonRoot!));
        Assert.NotNull(road.LevelButtonRoot!.Find("Level-45/FBLevelFRImg_2_45"));

        // The next four hundred levels.
        road.Object.Require<RoadEnds>().ShowNextBlock();
        Stage.Step();
        Assert.NotNull(road.LevelButtonRoot!.Find("Level-441/FBLevelFRImg_1_441"));
        // The frame at 45 must be gone, as its button now stands for another level.
        Assert.Single(Frames(road.LevelButtonRoot!));

        Social.Logout();
        // Here the logout alone has to clear the frames; the test does not ask the map to draw
        // again.
        Stage.Step();
        Assert.Empty(Frames(road.LevelButtonRoot!));
    }
}
