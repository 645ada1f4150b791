using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The ring around the player's current level on the map of a tournament.</summary>
internal static class EventLevelRing
{
    private static SceneObject? FindRing()
    {
        var levels = MapController.Instance!.LevelButtonRoot;
        return levels == null ? null : levels.Find("selected level");
    }

    internal static void Hide()
    {
        if (FindRing() is { } ring)
            ring.SetActive(false);
    }

    internal static void PutAround(EventLevelButton level, bool isShown)
    {
        if (FindRing() is not { } ring)
            return;
        ring.SetActive(isShown);
        ring.Position = level.Picture.Position with { Z = 0 };
    }

    /// <summary>The window has been turned, and the levels lie elsewhere.</summary>
    internal static void FollowCurrentLevel()
    {
        if (FindRing() is not { } ring || EventLevelButton.Find(EventLevels.LastUnlocked) is not { } level)
            return;
        ring.Position = level.Picture.Position with { Z = 0 };
        ring.LocalPosition = ring.LocalPosition with { Z = 0 };
    }
}
