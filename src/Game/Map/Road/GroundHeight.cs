using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the ground of the road as high as the lands that can be seen on it. Above the last land of the game it ends
/// in clouds.
/// </summary>
internal static class GroundHeight
{
    /// <summary>How far the ground goes on above its ten lands, or above the last land of the game.</summary>
    private const float RoomAbove = 120,
        RoomAtEnd = 225;

    /// <summary>How far below the top of the last land the clouds begin.</summary>
    private const float CloudDepth = 40;

    internal static void Fit(SceneObject ground, RoadLands lands)
    {
        var height = RoadLands.LandHeight * lands.All.Count + RoomAbove;
        var lastLand = lands.All.FindIndex(land => land.ContainsLevel(UserProfile.TotalLevels));
        if (lastLand >= 0)
        {
            var top = RoadLands.LandHeight * (lastLand + 1);
            height = top + RoomAtEnd;
            if (ground.Find("Background/ComingSoon-Cloud") is { } clouds)
                clouds.LocalPosition = new Vector3(0, top - CloudDepth, 0);
        }

        var rect = ground.Rect!;
        rect.SetSize(rect.Size with { Y = height });
    }
}
