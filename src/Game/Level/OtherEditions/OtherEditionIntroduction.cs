using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The introduction of new players in other editions of the game: the map is shown for a moment before the first level,
/// and an animation on the map ends the introduction. In this edition the level opens at once, and
/// <see cref="IntroductionStars"/> end the introduction.
/// </summary>
public static class OtherEditionIntroduction
{
    /// <summary>Seconds before the map opens, and for which it is seen.</summary>
    private const float PauseBeforeMap = 1,
        TimeOnMap = 1;

    /// <summary>Seconds for which a loading screen covers each of them.</summary>
    private const float MapLoading = 2,
        LevelLoading = 0.7f;

    // ---- From the introduction into the first level ----

    public static IEnumerator<Wait> ShowMapThenLevel()
    {
        yield return Wait.Seconds(PauseBeforeMap);
        ScreenStack.Instance.OpenScreen(ScreenNames.Map, MapLoading);
        yield return Wait.EndOfFrame;
        IntroductionRoute.BeginOnMap();
        // The map would open windows and move on, as it does after each level.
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

    /// <summary>The animation on the map has ended the introduction.</summary>
    public static void FinishOnMap()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.ResetLevel();
        Stage.Current.Service<InputService>().MultiTouch = true;
    }

    // ---- From the introductory level to the map ----

    /// <summary>Closes the introductory level and shows the map.</summary>
    public static void GoToMap()
    {
        CloseLevel();
        var map = MapController.Instance;
        if (map != null)
            map.State.ShowNewestEpisode();
        IntroductionRoute.BeginOnMap();

        const string progress = IntroductionRoute.ProgressKey;
        var isNewPlayer = Settings.GetInt(progress) == IntroductionRoute.LevelWasOpened;
        if (!isNewPlayer)
        {
            ScreenStack.Instance.OpenScreen(ScreenNames.Map);
            return;
        }

        Settings.SetInt(progress, IntroductionRoute.HasLedToMap);
        if (map != null)
            ReturnTo(map);
    }

    private static void CloseLevel()
    {
        var top = ScreenStack.Instance.PopScreen();
        if (top != null)
            top.SetActive(false);
        var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance.TopPanel;
        if (panel != null)
            panel.ShowPart("Objective-Root", true);
    }

    /// <summary>Shows the map that is in the scene already, and starts what it does after each level.</summary>
    private static void ReturnTo(MapController map)
    {
        map.Object.SetActive(true);
        if (map.Object.Get<GroupAlpha>() is { } group)
        {
            group.Alpha = 1;
            group.TakesTouches = true;
        }

        map.RestartReturn();
        ScreenStack.Instance.PushScreen(map.Object);
        GameUIController.Instance.PlayMenuMusic();
    }
}
