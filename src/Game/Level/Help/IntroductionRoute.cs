using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads a new player from the introductory level to the map, where the introduction ends.</summary>
public static class IntroductionRoute
{
    /// <summary>
    /// Settings key: how far a new player has come. 0 before the first level, then one of the two numbers below.
    /// </summary>
    internal const string ProgressKey = "Level1PlayedFirstTime";

    /// <summary>The main menu has opened the first level.</summary>
    internal const int LevelWasOpened = 1;

    private const int HasLedToMap = 2;

    /// <summary>
    /// The introduction continues on the map, which shows no new lands until it has ended. The level begins this, and
    /// the map ends it, at the latest when it closes.
    /// </summary>
    public static bool IsOnMap { get; private set; }

    public static void BeginOnMap() => IsOnMap = true;

    public static void EndOnMap() => IsOnMap = false;

    // ---- From the level to the map ----

    /// <summary>Closes the introductory level and shows the map.</summary>
    public static void GoToMap()
    {
        CloseLevel();
        var map = MapController.Instance;
        if (map != null)
            map.State.ShowNewestEpisode();
        BeginOnMap();

        var isNewPlayer = Settings.GetInt(ProgressKey) == LevelWasOpened;
        if (!isNewPlayer)
        {
            ScreenStack.Instance.OpenScreen(ScreenNames.Map);
            return;
        }

        Settings.SetInt(ProgressKey, HasLedToMap);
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
