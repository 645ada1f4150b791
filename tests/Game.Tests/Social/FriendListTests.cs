/*
 * Opens the windows with tick lists against the stub network of the base class and checks the
 * list, its box for all and its button. Each test first calls Meet, which opens the map, puts the
 * stub in place and logs in. Only then is a window opened and List read, since List looks into the
 * open window. The last test logs out and in again with a delay, to catch the list before the
 * friends have arrived.
 */
using System.Diagnostics;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>The list in which a player ticks the friends to be asked for a life.</summary>
public sealed class FriendListTests : FriendWindowTest
{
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
            if (i < 2)
                ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
        }

        // The fastest of three openings counts, so that work done only at the first one does not
        // fail the test.
        Assert.True(times.Min() < 100, string.Join(' ', times));

        // All but the last friend are asked.
        List.LineTemplate!.Parent!.Children[^1].Require<Toggle>().IsOn = false;
        Assert.False(List.AllBox!.IsOn);
        List<int> sizes = [];
        Network.OnRequestSent = to => sizes.Add(to.Count);
        Tap("btn-accept");
        Stage.Run(3);
        // 119 friends are ticked, which makes two full requests of 50 and one with the remaining
        // 19.
        Assert.Equal([50, 50, 19], sizes);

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
        // Each friend sends one wish, so the inbox has as many rows as there are friends.
        Network.ReceivedRequests.AddRange(
            Network.PlayersFriends.Select((one, i) => new FriendRequest($"{i}", one, FriendRequestKind.WishForLife))
        );
        OpenWindow(window);
        var go = Window.Require(window == "Facebook-Inbox" ? "Window/btn-accept" : "FriendPicker/Window/btn-accept");
        Assert.Equal(friends > 0, go.ActiveSelf);
        Assert.Equal(friends > 0, List.AllBox!.Object.ActiveSelf);
        if (friends == 0)
            return;

        var rows = List.LineTemplate!.Parent!.Children.Where(row => row.ActiveSelf)
            .Select(row => row.Require<Toggle>())
            .ToArray();
        AssertCanBePressed(true);
        List.AllBox.IsOn = false;
        AssertCanBePressed(false);
        rows[0].IsOn = true;
        AssertCanBePressed(true);

        // The same state is reached row by row, without the box for all.
        foreach (var row in rows)
            row.IsOn = false;
        AssertCanBePressed(false);
        rows[0].IsOn = true;
        AssertCanBePressed(true);

        void AssertCanBePressed(bool expected)
        {
            Assert.Equal(expected, go.Require<Button>().Interactable);
            Assert.Equal(expected, go.Require<GroupAlpha>().Alpha == 1);
        }
    }

    [Fact]
    public void Nobody_is_told_that_there_are_no_friends_before_they_have_come()
    {
        Meet(0);
        Social.Logout();
        Network.Me = new Person("100", "Ann Example", "neighbour-1");
        Network.PlayersFriends.Add(new Person("200", "Friend", "neighbour-2"));
        Online.Switches.Delay = 3;
        Social.Login();
        Until(() => Social.IsLoggedIn());
        OpenWindow("Facebook-Lives");
        Assert.False(List.EmptyNotice!.ActiveSelf);
        // An empty list without the notice means that the friends are still on their way.
        Assert.Equal(0, List.Count);
        Until(() => List.Count == 1, 5);
    }
}
