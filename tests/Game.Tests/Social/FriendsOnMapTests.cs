/*
 * Checks where friends appear on the map: as frames on the level buttons of the road, and as
 * frames in the window with the list of lands. Each test meets some friends, gives them levels
 * through PlaceFriends, lets the stage run so that the frames are drawn, and compares frame names,
 * which are made from a number of friends and a level. Both end with a logout, after which no
 * frame may be left.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>Frames with the faces of friends, at the levels that they have reached.</summary>
public sealed class FriendsOnMapTests : FriendWindowTest
{
    [Fact]
    public void Frames_follow_when_the_buttons_stand_for_other_levels()
    {
        Meet(3);
        PlaceFriends(45, 45, 441);
        var road = MapRoad.Instance!;
        MapScreen.Instance!.Object.Require<FriendsOnMap>().ShowFriends();
        Stage.Step();
        // The friend at level 441 has no frame yet, since no button of this block stands for that
        // level.
        Assert.Equal([FrameOf(friends: 2, level: 45)], Frames(road.LevelButtonRoot!));
        Assert.NotNull(road.LevelButtonRoot!.Find($"Level-45/{FrameOf(friends: 2, level: 45)}"));

        // The next four hundred levels.
        road.Object.Require<RoadEnds>().ShowNextBlock();
        Stage.Step();
        Assert.NotNull(road.LevelButtonRoot!.Find($"Level-441/{FrameOf(friends: 1, level: 441)}"));
        Assert.Single(Frames(road.LevelButtonRoot!));

        Social.Logout();
        Stage.Step();
        Assert.Empty(Frames(road.LevelButtonRoot!));
    }

    [Fact]
    public void The_list_of_lands_shows_all_lands_stars_and_friends()
    {
        Meet(4);
        var last = LastEpisode.Level;
        // Raised before the window opens, so that there are levels beyond the last episode: the
        // new land begins at last + 1, and a friend can stand at last + 5.
        UserProfile.SetTotalLevels(last + 10);
        PlaceFriends(57, 12, 57, last + 5);

        Tap("btn-mapList");
        Until(() => Top == "MapProgress");
        Stage.Run(1);
        Assert.True(InputController.IsInputEnabled);
        var map = Window.Require<MapProgress>();

        // Twelve levels are won, with two stars each.
        Assert.Equal("24/120", map.MapContainer!.Require("map-1/map/star/Text").Require<TextView>().Text);
        var newLand = map.MapContainer!.Require($"map-{LastEpisode.Number}/img-map-path/Text");
        Assert.Equal($"{last + 1}", newLand.Require<TextView>().Text);
        Assert.True(map.MapContainer!.Require($"map-{LastEpisode.Number + 1}").ActiveInTree);
        Assert.Equal(
            [FrameOf(friends: 1, level: 12), FrameOf(friends: 1, last + 5), FrameOf(friends: 2, level: 57)],
            Frames(Window)
        );

        Social.Logout();
        // Called directly on the open window, which then has to draw its frames anew without
        // friends.
        map.OnFriendLevelsFetched();
        Stage.Step();
        Assert.Empty(Frames(Window));
    }

    /// <summary>The name of a frame that stands for so many friends at a level.</summary>
    private static string FrameOf(int friends, int level) => FriendsOnMap.FrameName(friends, level);

    /// <summary>The friends stand at these levels.</summary>
    private static void PlaceFriends(params int[] levels)
    {
        // The list also holds the player, who is skipped. Zip stops at the shorter side, so a test
        // must meet at least as many friends as it names levels.
        foreach (var (friend, level) in Social.Friends.All.Where(one => one.Id != Social.MyId).Zip(levels))
            friend.SetProgress("", level);
    }
}
