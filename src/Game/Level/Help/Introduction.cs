using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads a new player from the introductory level to the map, where the introduction ends.</summary>
public sealed class Introduction : Component
{
    /// <summary>
    /// Settings key: 1 once the first level has been opened, 2 once the introduction has led on from it.
    /// </summary>
    internal const string FirstPlay = "Level1PlayedFirstTime";

    /// <summary>The introduction goes on on the map. New lands are not shown before it has ended.</summary>
    public static bool IsOnMap { get; private set; }

    public static void BeginOnMap() => IsOnMap = true;

    public static void EndOnMap() => IsOnMap = false;

    protected override void OnStart() => CallLater(nameof(SwitchOffMultiTouch), 0.5f);

    public void SwitchOffMultiTouch() => Stage.Current.Service<InputService>().MultiTouch = false;

    /// <summary>The stars have flown over the map. Nothing in this edition calls it.</summary>
    public static void FinishOnMap()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.ResetLevel();
        Stage.Current.Service<InputService>().MultiTouch = true;
    }

    /// <summary>Closes the introductory level and opens the map.</summary>
    public static void GoToMap()
    {
        var screens = ScreenStack.Instance;
        var top = screens.PopScreen();
        if (top != null)
            top.SetActive(false);
        var panel = LevelScreen.Instance == null ? null : LevelScreen.Instance.TopPanel;
        var goals = panel == null ? null : panel.Find("Objective-Root");
        if (goals != null)
            goals.SetActive(true);

        var map = MapController.Instance;
        if (map != null)
            map.State.ShowNewestEpisode();
        BeginOnMap();
        if (Settings.GetInt(FirstPlay) != 1)
        {
            screens.OpenScreen(ScreenNames.Map);
            return;
        }

        Settings.SetInt(FirstPlay, 2);
        if (map == null)
            return;
        map.Object.SetActive(true);
        if (map.Object.Get<GroupAlpha>() is { } group)
            (group.Alpha, group.TakesTouches) = (1, true);
        map.StopRoutine(nameof(MapController.RunReturn));
        map.StartRoutine(nameof(MapController.RunReturn));
        screens.PushScreen(map.Object);
        GameUIController.Instance.PlayMenuMusic();
    }
}
