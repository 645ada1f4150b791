using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The back action: the back key and nearly every close button end here. It closes what is on top.</summary>
public partial class StackManager
{
    private const float BackPause = 0.5f;
    private const float MapLoading = 1;
    private const float LeaveEventLoading = 2;

    /// <summary>With them the level is over: the board goes too.</summary>
    private static readonly string[] LevelResults =
        ["LevelComplete", "LevelFail", "LevelTournament_5_LevelFailed", "LevelTournament_10_LevelFailed", "LevelTournament_10_LevelComplete"];

    /// <summary>What the board may have been opened from, in the order in which it is taken away.</summary>
    private static readonly string[] LevelStarts = ["BoostScreen", "LevelTournament_5_Boost", "LevelTournament_10_Boost"];

    public void OnBackButtonPressed(bool ignoreInput)
    {
        if (!ignoreInput && !InputController.canInput) return;
        InputController.instance.DisableInputForDelay(BackPause);
        var top = PeekScreen();
        if (top == null) return;
        if (FindReady(top) is { isScreen: true }) LeaveFullScreen(top);
        else LeaveWindow(top);
    }

    private void LeaveFullScreen(SceneObject top)
    {
        if (top.Get<INavigationController>() is not { } screen || !screen.OnBackButton()) return;
        if (top.Name == ScreenNames.EpisodeScreen)
        {
            if (IsThemeRunning) LeaveEvent();
            else SpawnUIScreen(ScreenNames.QuitConfirm, false, 0);
            return;
        }

        PopScreeen();
        var goesByItself = top.OnWindowDepawned();
        var below = PeekScreenName();
        if (below.Length > 0) SpawnUIScreen(below, false, 0);
        InvokeScreenStatusUpdate(false, top.Name);
        if (!goesByItself) Remove(top);
    }

    /// <summary>From the levels of an event back to the map of the road.</summary>
    private static void LeaveEvent()
    {
        TournamentManager.Instance.IsTournamentLevelRunning = false;
        GameUIController.instance.ShowLoadingScreen(LeaveEventLoading, false);
        var map = EpisodeScreenManager.instance;
        if (map == null) return;
        map.EpisodeData._isSpecialEpisode = false;
        map.EpisodeData._currentEpisodeNumber = 0;
        if (map._container_episodeContent != null) Destroy(map._container_episodeContent);
        map.StartRoutine("StateManager");
    }

    private void LeaveWindow(SceneObject top)
    {
        if (!MayClose(top)) return;
        if (top.Name == "DouobleDailyRewards")
        {
            PopScreeen();
            Destroy(top);
            RemoveTop();
            return;
        }

        // Boosts bought there are paid back.
        if (top.Name is "LevelTournament_5_Boost" or "LevelTournament_10_Boost") top.Call("ResetCurrencyOnExit");
        PopScreeen();
        var name = top.Name;
        var goesByItself = top.OnWindowDepawned();
        InvokeScreenStatusUpdate(false, name);
        if (LevelResults.Contains(name)) LeaveLevel();
        else if (RescueRelated.Contains(name)) DeclineRescue();
        else if (name == "Spin_Reward" && PeekScreenName() == "SpinScreen") RemoveTop();
        if (!goesByItself) Remove(top);
    }

    /// <summary>Windows may always be closed, but for two that have their own answer.</summary>
    private static bool MayClose(SceneObject window) =>
        !(window.Name.Contains("MegaBonus", StringComparison.Ordinal) || window.Name.Contains("coinCollectAnimation", StringComparison.Ordinal))
        || window.Get<INavigationController>() is not { } answer || answer.OnBackButton();

    /// <summary>Takes the board away, and what it was opened from, and shows the map.</summary>
    public void LeaveLevel()
    {
        HideTop();
        foreach (var name in LevelStarts)
            if (PeekScreenName() == name) HideTop();
        SpawnUIScreen(ScreenNames.EpisodeScreen, true, MapLoading);
    }

    private static void DeclineRescue()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance!.OnGameRescueFinished(false, false, false);
    }

    private void HideTop()
    {
        var screen = PopScreeen();
        if (screen != null) screen.SetActive(false);
    }

    private void RemoveTop()
    {
        var screen = PopScreeen();
        if (screen != null) Destroy(screen);
    }

    private void Remove(SceneObject screen)
    {
        if (FindReady(screen) is null) Destroy(screen);
        else screen.SetActive(false);
    }
}
