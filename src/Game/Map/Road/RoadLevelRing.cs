using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The ring around the player's current level on the road.</summary>
public sealed class RoadLevelRing : Component
{
    /// <summary>How far above the middle of a level's button the ring stands.</summary>
    private const float Height = 35;

    /// <summary>Lies among the level buttons.</summary>
    public SceneObject? Ring;

    internal void PutAroundNewestLevel()
    {
        if (Object.Require<MapRoad>().FindLevelButton(UserProfile.LastUnlockedLevel) is { } button)
            PutAround(button);
    }

    internal void PutAround(SceneObject levelButton)
    {
        if (Ring == null)
            return;
        Ring.LocalPosition = levelButton.LocalPosition + new Vector3(0, Height, 0);
        Ring.SetActive(true);
    }

    internal void Hide()
    {
        if (Ring != null)
            Ring.SetActive(false);
    }
}
