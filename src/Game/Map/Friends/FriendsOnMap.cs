using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows friends on the road, beside the level that each has reached. If several are at one level, one frame with their
/// number stands for all.
/// </summary>
public sealed class FriendsOnMap : Component
{
    private readonly List<SceneObject> frames = [];

    /// <summary>
    /// From a level button in the left half of the road to the frame beside it. In the right half the frame stands on
    /// the other side.
    /// </summary>
    public Vector2 Place { get; set; }

    /// <summary>
    /// The first friend at each level, and how many friends are there in all, in the order of the levels.
    /// </summary>
    /// <param name="isShown">Tells of a level whether it is shown; friends at others are left out.</param>
    internal static IEnumerable<(PlayingFriend First, int Count)> ByLevel(Predicate<int> isShown)
    {
        var social = FacebookManager.Instance;
        if (!social.IsLoggedIn())
            return [];
        return social
            .Friends.Others.Where(IsOnRoad)
            .Where(one => isShown(one.LastUnlockedLevel))
            .GroupBy(one => one.LastUnlockedLevel)
            .OrderBy(level => level.Key)
            .Select(level => (level.First(), level.Count()));
    }

    private static bool IsOnRoad(PlayingFriend friend) =>
        friend.LastUnlockedLevel > 0 && friend.LastUnlockedLevel <= UserProfile.TotalLevels;

    /// <summary>The name of a frame, by which tests see for how many friends it stands, and at which level.</summary>
    internal static string FrameName(int count, int level) =>
        string.Create(CultureInfo.InvariantCulture, $"FBLevelFRImg_{count}_{level}");

    protected override void OnEnable()
    {
        FriendLevels.OnFetched += ShowFriends;
        FacebookManager.OnLogoutCompleted += OnLogoutCompleted;
        MapRoad.Renumbered += ShowFriends;
    }

    protected override void OnDisable()
    {
        FriendLevels.OnFetched -= ShowFriends;
        FacebookManager.OnLogoutCompleted -= OnLogoutCompleted;
        MapRoad.Renumbered -= ShowFriends;
    }

    public void OnLogoutCompleted(bool status) => RemoveFrames();

    public void RemoveFrames()
    {
        foreach (var frame in frames)
            if (frame != null)
                Destroy(frame);
        frames.Clear();
    }

    public void ShowFriends()
    {
        RemoveFrames();
        var road = MapRoad.Instance;
        var isInEvent = UserProfile.PlayedEventName.Length > 0;
        if (road == null || isInEvent || !FacebookManager.IsAvailable)
            return;
        foreach (var (friend, count) in ByLevel(road.ContainsLevel))
            if (road.FindLevelButton(friend.LastUnlockedLevel) is { } button)
                Add(button, friend, count);
    }

    private void Add(SceneObject button, PlayingFriend friend, int count)
    {
        var frame = Templates.Load("Map/FriendFrame")!.Spawn(button, active: false);
        frame.Name = FrameName(count, friend.LastUnlockedLevel);
        var isInRightHalf = button.LocalPosition.X > 0;
        frame.AnchoredPosition = isInRightHalf ? Place with { X = -Place.X } : Place;
        // A second frame shows behind the first one if more people are here, and the player may be one of them.
        var isPlayerHere = friend.LastUnlockedLevel == UserProfile.LastUnlockedLevel;
        frame.ShowPart("back", count > 1 || isPlayerHere);
        frame.ShowPart("badge", count > 1);
        frame.Require("badge/txt-count").Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
        FriendImage.Show(frame.Require("user_fb_Image").Require<ImageView>(), friend.Id);
        frame.SetActive(true);
        frames.Add(frame);
    }
}
