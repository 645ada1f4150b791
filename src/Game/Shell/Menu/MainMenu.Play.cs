using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leaves the menu when the player presses Play: into the first level, or to the map.</summary>
public sealed partial class MainMenu
{
    /// <summary>Seconds for which Play waits for the game's controllers.</summary>
    private const float GameTimeout = 7;

    /// <summary>Seconds after which everybody else stops waiting for them, too.</summary>
    private const float ForcedAfter = 10;

    /// <summary>Seconds for which no tap acts after Play was pressed.</summary>
    private const float PlayPause = 2;

    /// <summary>Seconds from Play, once the game is loaded, until the menu goes.</summary>
    private const float LeaveDelay = 0.5f;

    private const float MapLoading = 2;

    /// <summary>The game's controllers are awake, or have taken too long.</summary>
    public static bool IsGameLoaded { get; private set; }

    /// <summary>
    /// Play has been pressed since the program began. Until then the menu opens the input when no bonus is due.
    /// </summary>
    private static bool isPlayButtonPressed;

    public SceneObject? PlayButton,
        LoadingScreen;

    /// <summary>The menu goes away: nothing may open over it any more.</summary>
    private bool isLeaving;

    public void EnablePlayButton()
    {
        if (PlayButton != null)
            PlayButton.SetActive(true);
    }

    public void OnPlayButtonPressed()
    {
        if (!InputController.IsInputEnabled || isLeaving)
            return;
        InputController.Instance.DisableInputFor(PlayPause);
        StartRoutine(nameof(LeaveMenu));
    }

    public IEnumerator<Wait> LeaveMenu()
    {
        isPlayButtonPressed = true;
        if (!IsGameLoaded)
        {
            if (LoadingScreen != null)
                LoadingScreen.SetActive(true);
            CallLater(nameof(StopWaitingForGame), ForcedAfter);
            var end = Clock.Real + GameTimeout;
            while (!IsGameLoaded && Clock.Real < end)
                yield return Wait.Frame;
        }

        isLeaving = true;
        InputController.Instance.DisableInputFor(GameTimeout);
        yield return Wait.Seconds(LeaveDelay);
        if (LoadingScreen != null)
            LoadingScreen.SetActive(false);
        // The menu leaves by itself, and is not hidden by what opens.
        if (IsOnTop)
            Stack.PopScreen();

        var isNewPlayer = UserProfile.LastUnlockedLevel == 1 && Settings.GetInt(Introduction.FirstPlay) == 0;
        // Those who make levels choose one on the map: there may be no first one yet.
        if (isNewPlayer && !GameEditor.IsMakingLevels)
            OpenFirstLevel();
        else
            OpenMap();
        Object.PlayClosing();
    }

    private static void OpenFirstLevel()
    {
        Settings.SetInt(Introduction.FirstPlay, 1);
        BoostScreen.OpenLevel([], []);
        Settings.SetInt(GameStart.PlayedKey, 0);
    }

    private static void OpenMap()
    {
        Settings.SetInt(GameStart.PlayedKey, 1);
        if (MapController.Instance != null)
            MapController.Instance.State.ShowNewestEpisode();
        Stack.OpenScreen(ScreenNames.Map, requiresLoading: true, MapLoading);
    }

    /// <summary>Called by the loader when the controllers are awake, and at last by the menu itself.</summary>
    public void StopWaitingForGame() => IsGameLoaded = true;

    /// <summary>
    /// Opens the first level from the menu. Map and boost window lie below it, as if the player had come from there.
    /// </summary>
    public void PlayFirstLaunch()
    {
        foreach (var name in (string[])[ScreenNames.Map, ScreenNames.BoostScreen])
            if (Stack.FindReady(name) is { Screen: { } screen })
                Stack.PushScreen(screen);
        BoostScreen.OpenLevel([], []);
        Object.SetActive(false);
    }
}
