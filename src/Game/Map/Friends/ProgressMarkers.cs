using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The faces of the player and their friends on the path in the window <see cref="MapProgress"/>.</summary>
/// <param name="playerTemplate">Hidden, like the other template. Markers are copied from them, and stand beside
/// them.</param>
internal sealed class ProgressMarkers(ProgressPath path, SceneObject playerTemplate, SceneObject friendTemplate)
{
    private readonly List<SceneObject> friends = [];
    private SceneObject? player;

    public void ShowPlayer(int level)
    {
        if (player != null || path.PointOnFilledEdge(level) is not { } place)
            return;
        player = Copy(playerTemplate, place);
        player.Require("image").Require<ImageView>().Sprite = Faces.PlayerFace;
        player.SetActive(true);
        player.DoPunchScale(new Vector3(0.2f, 0.2f, 0), 0.4f);
    }

    /// <summary>Shows the friends anew: one marker for each level at which there are any.</summary>
    public void ShowFriends()
    {
        foreach (var marker in friends)
            EngineObject.Destroy(marker);
        friends.Clear();
        foreach (var (friend, count) in FriendsOnMap.ByLevel(static _ => true))
        {
            if (AddFriend(friend.LastUnlockedLevel) is not { } marker)
                continue;
            marker.Name = FriendsOnMap.FrameName(count, friend.LastUnlockedLevel);
            marker.ShowPart("frame_back", count > 1);
            FriendImage.Show(marker.Require("image").Require<ImageView>(), friend.Id);
            // Whoever stands lower stands nearer.
            marker.SiblingIndex = 0;
            marker.SetActive(true);
            friends.Add(marker);
        }
    }

    private SceneObject? AddFriend(int level)
    {
        if (path.PointOnCurve(level) is not { } place)
            return null;
        var marker = Copy(friendTemplate, place);
        var isInLowerHalf = ProgressPath.ShareOf(level) <= 0.5f;
        if (isInLowerHalf)
            return marker;
        // It leans to the other side, but nobody's face does.
        var mirrored = new Vector3(-1, 1, 1);
        marker.LocalScale = marker.Require("image").LocalScale = marker.Require("frame/image").LocalScale = mirrored;
        return marker;
    }

    private static SceneObject Copy(SceneObject template, Vector3 place)
    {
        var marker = template.Copy(template.Parent!);
        marker.Position = place;
        return marker;
    }
}
