using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leaves the main menu when the player presses Play: into the first level, or to the map.</summary>
public sealed class MenuPlay : Component
{
    /// <summary>Seconds after which the menu leaves, even if the game's controllers still sleep.</summary>
    private const float GameTimeout = 7;

    /// <summary>Seconds from Play after which the controllers count as awake for all who ask.</summary>
    private const float ForcedAfter = 10;

    /// <summary>Seconds for which no tap acts after Play was pressed.</summary>
    private const float PlayPause = 2;

    /// <summary>Seconds from Play, once the game is loaded, until the menu goes.</summary>
    private const float LeaveDelay = 0.5f;

    /// <summary>Seconds for which a loading screen covers the map.</summary>
    private const float MapLoading = 2;

    public SceneObject? PlayButton,
        LoadingScreen;

    /// <summary>The game's controllers are awake, or have taken too long.</summary>
    public static bool IsGameLoaded { get; private set; }

    /// <summary>Play has been pressed since the program began.</summary>
    internal static bool HasBeenPressed { get; private set; }

    /// <summary>The menu goes away: nothing may open over it any more.</summary>
    internal bool IsLeaving { get; private set; }

    protected override void OnEnable() => IsLeaving = false;

    public void EnablePlayButton()
    {
        if (PlayButton != null)
            PlayButton.SetActive(true);
    }

    public void OnPlayButtonPressed()
    {
        if (!InputController.IsInputEnabled || IsLeaving)
            return;
        InputController.Instance.DisableInputFor(PlayPause);
        StartRoutine(LeaveMenu());
    }

    private IEnumerator<Wait> LeaveMenu()
    {
        HasBeenPressed = true;
        if (!IsGameLoaded)
            ShowLoading();
        var latest = Clock.Real + GameTimeout;
        while (!IsGameLoaded && Clock.Real < latest)
            yield return Wait.Frame;

        IsLeaving = true;
        InputController.Instance.DisableInputFor(GameTimeout);
        yield return Wait.Seconds(LeaveDelay);
        if (LoadingScreen != null)
            LoadingScreen.SetActive(false);

        // The menu leaves by itself, and is not hidden by what opens.
        if (ScreenStack.Instance.PeekScreen() == Object)
            ScreenStack.Instance.PopScreen();
        OpenLevelOrMap();
        Object.PlayClosing();
    }

    private void ShowLoading()
    {
        if (LoadingScreen != null)
            LoadingScreen.SetActive(true);
        CallLater(nameof(StopWaitingForGame), ForcedAfter);
    }

    /// <summary>Called by the loader when the controllers are awake, and at last by the menu itself.</summary>
    public void StopWaitingForGame() => IsGameLoaded = true;

    private static void OpenLevelOrMap()
    {
        var hasBegunBefore = Settings.GetInt(IntroductionRoute.ProgressKey) != 0;
        var isNewPlayer = UserProfile.LastUnlockedLevel == 1 && !hasBegunBefore;
        // Those who make levels choose one on the map: there may be no first one yet.
        if (isNewPlayer && !GameEditor.IsMakingLevels)
            OpenFirstLevel();
        else
            OpenMap();
    }

    private static void OpenFirstLevel()
    {
        Settings.SetInt(IntroductionRoute.ProgressKey, IntroductionRoute.LevelWasOpened);
        LevelLaunch.Open(boosts: [], crownPowers: []);
        Settings.SetInt(GameStart.PlayedKey, 0);
    }

    private static void OpenMap()
    {
        Settings.SetInt(GameStart.PlayedKey, 1);
        if (MapController.Instance != null)
            MapController.Instance.State.ShowNewestEpisode();
        ScreenStack.Instance.OpenScreen(ScreenNames.Map, MapLoading);
    }
}
