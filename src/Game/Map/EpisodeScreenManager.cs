using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The episode that the map shows, and what the screens around a level tell it before they return.</summary>
public sealed class EpisodeLevelData
{
    public int _currentEpisodeNumber;
    public bool _unlockLevel;
    public bool _unlockEpisode;
    public bool _callBoostScreen;
    public bool _swapEpisode;
    public bool _isSpecialEpisode;
    public int _currentSpecialEpsiode;
    public bool _isFromlevelFailed;
}

/// <summary>Controls the map.</summary>
public sealed partial class EpisodeScreenManager : Component
{
    public static EpisodeScreenManager? instance;

    /// <summary>The map only passes by on the way to the first level.</summary>
    public static bool IntroAnimationRunning;

    /// <summary>The level whose new stars the map shows.</summary>
    public static int CallStarAnimationForStarTournament;

    public bool isEventLevel, showLevelUnlockAnimation;

    /// <summary>The levels of the episode shown.</summary>
    public SceneObject? _container_episodeContent;

    public EpisodeLevelData EpisodeData = new();
    public SceneObject? btn_5LevelTournament;
    public SceneObject? btn_10LevelTournament;

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
        EpisodeData = new EpisodeLevelData();
    }

    protected override void OnEnable() => StartRoutine(nameof(StateManager));

    /// <summary>Runs whenever the map is shown: goes on to a level when somebody has asked for it.</summary>
    public IEnumerator<Wait> StateManager()
    {
        const float pause = 0.6f;
        while (UserProfile.instance == null || UserProfile.LastUnlokedLevel == 0) yield return Wait.Frame;
        if (GameStart.IsStarting)
        {
            if (GameStart.StartLevel()) yield break;
            UserProfile.SetCurrentLevel(UserProfile.LastUnlokedLevel);
            EpisodeData._callBoostScreen = true;
        }

        ShowLevel();
        if (!EpisodeData._callBoostScreen) yield break;
        EpisodeData._callBoostScreen = false;
        // The loading screen must have gone, and the input be open again.
        yield return Wait.Seconds(pause);
        while (!InputController.canInput) yield return Wait.Frame;
        if (StackManager.instance.PeekScreenName() == ScreenNames.EpisodeScreen) OpenBoostScreen();
    }

    /// <summary>The window of the current level, for those who have a life left.</summary>
    public void OpenBoostScreen()
    {
        if (StackManager.instance.isScreenAvailable(ScreenNames.BoostScreen)) return;
        var lives = LifeController.instance;
        if (lives != null && lives.livesCount < 1 && EpisodeScreen.instance != null) EpisodeScreen.instance.OpenLifeScreen(true);
        else StackManager.instance.SpawnUIScreen(ScreenNames.BoostScreen, false, 0);
    }

    public void OnPlayButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(0.5f);
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.green_button_type_2, true);
        CallLater(nameof(OpenBoostScreen), GameUIController.instance.OnButtonClickMethodInvokeDelay);
    }

    private void ShowLevel()
    {
        // After a win that was closed, the way leads on to the level it has opened.
        if (EpisodeData._unlockLevel && !EpisodeData._callBoostScreen && !EpisodeData._isSpecialEpisode) UserProfile.SetCurrentLevel(UserProfile.LastUnlokedLevel);
        EpisodeData._unlockLevel = false;
        if (Object.Find("btn-level/label") is { } label)
            label.Require<TextView>().setFormattedTextWithID("txt_level", new TextFormation("###", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture)));
    }
}

/// <summary>The map screen.</summary>
public sealed partial class EpisodeScreen : Component, INavigationController, IWindow
{
    private const float LeaveEventLoading = 2;

    public static EpisodeScreen? instance;

    protected override void OnCreate() => instance = this;

    // A moment later: as the game begins, the music wakes after the map.
    protected override void OnEnable() => CallLater(nameof(StartMusic), 0);

    public void StartMusic()
    {
        if (Object.ActiveInTree) GameUIController.instance.EnableBGSoundForUI();
    }

    /// <summary>
    /// The map is home and never closes: back leads from the levels of an event to those of the road, and from there out of
    /// the game. Nothing goes on before the player has agreed to the terms.
    /// </summary>
    public bool OnBackButton()
    {
        if (Object.Find("GDPR-Confirmation") is { ActiveInTree: true }) return false;
        if (UserProfile.RunningEvent.Length > 0) LeaveEvent();
        else StackManager.instance.SpawnUIScreen(ScreenNames.QuitConfirm, false, 0);
        return false;
    }

    /// <summary>A tournament had hidden the map's levels.</summary>
    void IWindow.OnOpened()
    {
        var map = EpisodeScreenManager.instance;
        if (map != null && !map.EpisodeData._isSpecialEpisode && UserProfile.RunningEvent.Length > 0 && map._container_episodeContent != null)
            map._container_episodeContent.SetActive(true);
    }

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

    public void SetTitleText()
    {
    }
}
