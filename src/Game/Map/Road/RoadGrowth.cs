using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Draws the road anew when levels from the cloud have made it longer.</summary>
public sealed class RoadGrowth : Component
{
    /// <summary>How many levels the road had when this has last drawn it; 0 if it never has.</summary>
    private static int drawnLevels;

    /// <summary>New levels have come. They are drawn when nothing else happens on the map.</summary>
    internal void DrawWhenFree()
    {
        StopRoutine(nameof(WaitAndDraw));
        StartRoutine(nameof(WaitAndDraw));
    }

    public IEnumerator<Wait> WaitAndDraw()
    {
        while (MapController.Instance == null || !MapController.Instance.IsIdle)
            yield return Wait.Frame;
        DrawNewLevels();
    }

    /// <summary>Draws the road anew if it has become longer since it was drawn last.</summary>
    internal void DrawNewLevels()
    {
        var levels = UserProfile.TotalLevels;
        var haveOnlyBuiltIn = levels <= UserProfile.Instance.Episodes.BuiltInLevelCount;
        if (haveOnlyBuiltIn || levels <= drawnLevels)
            return;
        drawnLevels = levels;
        Object.Require<MapRoad>().DrawBlockOf(UserProfile.LastUnlockedLevel);
        // The player's pin may have a new level to go to.
        if (MapController.Instance != null)
            MapController.Instance.RestartReturn();
        Object.Require<RoadLevelRing>().PutAroundNewestLevel();
    }
}
