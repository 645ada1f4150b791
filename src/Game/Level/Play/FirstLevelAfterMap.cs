using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads from the introduction into the first level: the map is shown for a moment in between. For other editions of
/// the game; this one opens the level at once.
/// </summary>
public static class FirstLevelAfterMap
{
    /// <summary>Seconds before the map opens, and for which it is seen.</summary>
    private const float PauseBeforeMap = 1,
        TimeOnMap = 1;

    /// <summary>Seconds for which a loading screen covers each of them.</summary>
    private const float MapLoading = 2,
        LevelLoading = 0.7f;

    public static IEnumerator<Wait> ShowMapThenLevel()
    {
        yield return Wait.Seconds(PauseBeforeMap);
        ScreenStack.Instance.OpenScreen(ScreenNames.Map, MapLoading);
        yield return Wait.EndOfFrame;
        IntroductionRoute.BeginOnMap();
        var map = MapController.Instance;
        if (map != null)
            map.Object.Require<ReturnToMap>().Stop();
        yield return Wait.Seconds(TimeOnMap);
        if (map != null)
            HideMap(map.Object);

        ScreenStack.Instance.PopScreen();
        ScreenStack.Instance.OpenScreen(ScreenNames.Level, LevelLoading);
        var root = LevelScreen.Instance == null ? null : LevelScreen.Instance.LevelRoot;
        if (root != null)
            LevelLaunch.AddLevel(root, boosts: [], crownPowers: []);
    }

    private static void HideMap(SceneObject map)
    {
        if (map.Get<GroupAlpha>() is not { } group)
            return;
        group.Alpha = 0;
        group.TakesTouches = false;
    }
}
