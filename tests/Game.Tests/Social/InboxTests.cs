/*
 * Checks the inbox window, from the requests that friends have sent to the lives that the player
 * gets. Most tests meet friends on a stub network, put requests into it, open the window and press
 * its button, which accepts the lives and answers the wishes. They then compare the number of
 * lives, the rows left in the window and what the network still holds. One test does without the
 * stub's requests and lets two players log in by turns on one device.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>The inbox, with lives that friends have sent and wishes for one.</summary>
public sealed class InboxTests : FriendWindowTest
{
    private const int MostLives = LifeController.MaxLivesCount;

    [Fact]
    public void Two_players_send_each_other_a_life_and_meet_on_the_map()
    {
        Enter("Ann", level: 6, lives: MostLives);
        Enter("Ben", level: 9, lives: 3);
        var ann = Social.Friends.All.Single(one => one.Name == "Ann");
        Assert.Equal(6, ann.LastUnlockedLevel);
        // The name of a frame ends with its level.
        Assert.Contains(Frames(MapRoad.Instance!.LevelButtonRoot!.Require("Level-6")), name =>
            name.EndsWith("_6", StringComparison.Ordinal)
        );
        OpenWindow("Facebook-SendLives");
        Tap("btn-accept");
        Stage.Run(2);
        // Ann comes back with one life, so that the one from Ben makes two.
        Enter("Ann", level: 6, lives: 1);
        OpenWindow("Facebook-Inbox");
        var ben = Social.Inbox.Requests.Single(one => one.SenderName == "Ben");
        Assert.Equal(FriendRequestKind.Life, ben.Kind);

        // Others may have written, too: only Ben's request is ticked.
        foreach (var row in List.LineTemplate!.Parent!.Children.Where(row => row.ActiveSelf))
        {
            var text = row.Require("Text-messgae").Require<TextView>().Text;
            // The button accepts just the ticked rows, so the tick decides whose life is taken.
            row.Require<Toggle>().IsOn = text.StartsWith("Ben ", StringComparison.Ordinal);
        }

        Tap("btn-accept");
        Stage.Run(2);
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
        Network.LosesDeletions = true;
        Network.ReceivedRequests.AddRange([
            new("a", Network.PlayersFriends[0] with { Name = $"<b>\n{longName}" }, FriendRequestKind.Life),
            new("b", Network.PlayersFriends[1], FriendRequestKind.WishForLife),
        ]);
        OpenWindow("Facebook-Inbox");
        Assert.Equal(2, List.Count);
        // The first child is passed over, the next one is the row of request "a". Its name loses
        // the brackets and the line break and is cut to 24 characters: "b" and 23 times "w".
        var message = List.LineTemplate!.Parent!.Children[1].Require("Text-messgae").Require<TextView>().Text;
        Assert.Equal(Words.Of("txt_fbmsglifeaccept", $"b{longName[..23]}"), message);

        Tap("btn-accept");
        Stage.Run(2);
        Assert.Equal((2, 0), (Lives.LivesCount, List.Count));
        // With nothing left to accept, the window offers to invite friends instead.
        Assert.True(Window.Require("Window/btn-invite").ActiveSelf);

        // The network delivers both requests again, as their deletion was lost. Neither a second
        // life nor a row may come of it.
        Social.Inbox.Fetch();
        Stage.Run(1);
        Assert.Equal((2, 0), (Lives.LivesCount, List.Count));

        Tap("btn-invite");
        Until(() => Top == "Facebook-SendLives");
        Assert.Equal("Facebook-SendLives", Top);
    }

    [Fact]
    public void The_side_panel_says_how_many_messages_wait()
    {
        Meet(2);
        ServiceSection.ToggleSidePanel(MapScreen.Instance!.Object);
        var mark = MapScreen.Instance.Object.Require("SidePanel/btn-panel/btn-inbox/count");
        Assert.False(mark.ActiveSelf);

        Network.ReceivedRequests.AddRange(
            Network.PlayersFriends.Select((one, i) => new FriendRequest($"{i}", one, FriendRequestKind.Life))
        );
        Social.Inbox.Fetch();
        Stage.Run(1);
        // The mark is read before each acceptance: it shows 2, then 1, and is hidden when none is
        // left.
        foreach (var count in (string[])["2", "1"])
        {
            Assert.Equal((true, count), (mark.ActiveSelf, mark.Require("txt-count").Require<TextView>().Text));
            Social.Inbox.Accept(Social.Inbox.Requests[0]);
            Stage.Step();
        }

        Assert.False(mark.ActiveSelf);
    }

    [Fact]
    public void A_wish_stays_if_its_answer_is_lost_and_the_window_goes_on()
    {
        Meet(1, lives: 1);
        Network.ReceivedRequests.Add(new("b", Network.PlayersFriends[0], FriendRequestKind.WishForLife));
        OpenWindow("Facebook-Inbox");
        // Set only after the window has its request, so that the failure hits the answer to the
        // wish and not the fetch.
        Online.Switches.FailuresLeft = 1;
        Online.Switches.FailSilently = true;
        Tap("btn-accept");
        Stage.Run(12);
        Assert.Equal((1, 1), (List.Count, Lives.LivesCount));

        // The one failure is used up, so the same request gets through now.
        Tap("btn-accept");
        Stage.Run(2);
        Assert.Equal(0, List.Count);
        Tap("btn-close");
        Until(() => Top == "EpisodeScreen");
        Assert.Equal("EpisodeScreen", Top);
    }

    [Fact]
    public void Whoever_logs_in_gets_their_own_requests_though_an_answer_for_the_last_player_is_on_its_way()
    {
        Meet(1);
        // Only this fetch is slow. The new player's questions are answered without delay, and the
        // seven seconds below include the moment when the old answer arrives.
        Online.Switches.Delay = 5;
        Social.Inbox.Fetch();
        Online.Switches.Delay = 0;
        Social.Logout();
        Network.Me = new Person("101", "Ben", "neighbour-3");
        Network.ReceivedRequests.Add(new("a", Network.PlayersFriends[0], FriendRequestKind.Life));
        Social.Login();
        Stage.Run(7);
        Assert.Equal("a", Assert.Single(Social.Inbox.Requests).Id);
    }

    [Fact]
    public void Lives_for_which_there_is_no_room_wait_in_the_inbox()
    {
        Meet(3, lives: MostLives - 1);
        Network.ReceivedRequests.AddRange(
            Network.PlayersFriends.Select((one, i) => new FriendRequest($"{i}", one, FriendRequestKind.Life))
        );
        OpenWindow("Facebook-Inbox");

        // Three lives are offered and one fits, so two requests remain, with a message that the
        // lives are full.
        Tap("btn-accept");
        Stage.Run(2);
        Assert.Equal((MostLives, 2), (Lives.LivesCount, List.Count));
        Assert.Equal(Words.Of("txt_livesFull"), Window.Require("Window/txt-words").Require<TextView>().Text);

        // With full lives the button must change nothing: a request that was deleted here would be
        // a lost life.
        Tap("btn-accept");
        Stage.Run(2);
        Assert.Equal((MostLives, 2), (Lives.LivesCount, List.Count));
        Assert.Equal(2, Network.ReceivedRequests.Count);

        // Two lives fewer make room for exactly the two that wait.
        Lives.TakeLife();
        Lives.TakeLife();
        Tap("btn-accept");
        Stage.Run(2);
        Assert.Equal((MostLives, 0), (Lives.LivesCount, List.Count));
        Assert.Empty(Network.ReceivedRequests);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_header_counts_a_friends_life_as_its_heart_lands(bool isClosedEarly)
    {
        const int livesBefore = MostLives - 4;
        Meet(9, livesBefore);
        // Of seven requests four bring a life. Hearts fly from the three rows that are seen. The last one lies below
        // the end of the list, and its life is counted at once.
        int[] sendersOfLives = [1, 2, 3, 6];
        for (var i = 0; i < 7; i++)
        {
            var kind = sendersOfLives.Contains(i) ? FriendRequestKind.Life : FriendRequestKind.WishForLife;
            Network.ReceivedRequests.Add(new($"{i}", Network.PlayersFriends[i], kind));
        }

        OpenWindow("Facebook-Inbox");
        var header = MapScreen.Instance!.Object.GetAllInChildren<LifePanel>()[0].LivesText!;
        Tap("btn-accept");
        // The lives themselves are full before the hearts have landed. The header lags behind: it
        // counts the life from the hidden row, and the other three are still in flight.
        Until(() => Lives.LivesCount == MostLives);
        Assert.Equal(($"{livesBefore + 1}", 3), (header.Text, HeartsInFlight.Count));

        // Closing the window must not cost the header any of these lives: the same numbers are
        // expected in both cases.
        if (isClosedEarly)
            ScreenStack.Instance.RequestCloseTop();
        Stage.Run(0.8f);
        Assert.Equal(($"{MostLives}", 0), (header.Text, HeartsInFlight.Count));
    }

    [Fact]
    public void New_lives_are_heard_from_friends_and_for_coins()
    {
        Meet(1, lives: 2);
        Network.ReceivedRequests.Add(new("a", Network.PlayersFriends[0], FriendRequestKind.Life));
        // The first call leads from 2 to 3 lives, and the second fills up the rest, so their order
        // matters.
        HearLives("Facebook-Inbox", "btn-accept", lives: 3);
        HearLives("Life-Refill", "btn-reload", lives: MostLives);

        void HearLives(string window, string button, int lives)
        {
            OpenWindow(window);
            List<string> heard = [];
            // Exchanged only after the window is open, so that no earlier sound is taken for that
            // of the new life.
            Stage.Service<SoundService>().Output = new Listener(heard);
            Tap(button);
            Until(() => Lives.LivesCount == lives, 2);
            Assert.Contains("lifeAddAnimationSound", heard);
            ToMap();
        }
    }

    /// <summary>A player with a folder of their own takes over. They are friends of all who log in here.</summary>
    private void Enter(string name, int level, int lives)
    {
        Player = name;
        OpenMap(level, lives: lives);
        // Decides who arrives, and so has to be set before Login.
        Online.Switches.ForcedLogin = new Person("", name, "neighbour-1");
        Social.Login();
        Stage.Run(3);
    }
}
