using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads a new player from the introductory level to the map, where the introduction ends.</summary>
public sealed class Introduction : Component
{
    /// <summary>Settings key: how far a new player has come, as one of the two numbers below.</summary>
    internal const string FirstPlay = "Level1PlayedFirstTime";

    private const int LevelWasOpened = 1,
        HasLedToMap = 2;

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
        CloseLevel();
        var map = MapController.Instance;
        if (map != null)
            map.State.ShowNewestEpisode();
        BeginOnMap();

        var isFirstTime = Settings.GetInt(FirstPlay) == LevelWasOpened;
        if (!isFirstTime)
        {
            ScreenStack.Instance.OpenScreen(ScreenNames.Map);
            return;
        }

        Settings.SetInt(FirstPlay, HasLedToMap);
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

    /// <summary>Shows the map that is in the scene already, and starts what it does after a level.</summary>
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
