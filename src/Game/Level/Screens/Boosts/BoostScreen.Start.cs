using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads from the window into the level: after a tap on "Play", or without one after a clip. A player without lives
/// comes to the window for lives instead.
/// </summary>
public partial class BoostScreen
{
    /// <summary>
    /// From the tap on "Play" until the loading picture begins to appear. Together with its appearance this takes 0.4
    /// seconds.
    /// </summary>
    private const float StartDelay = 0.4f - LoadingOverlay.FadeInTime;

    /// <summary>The player has asked for the level, and it opens in a moment.</summary>
    protected bool IsStarting { get; private set; }

    public void OnPlayButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button, shutFor: null))
            StartRoutine(LeaveForLevel(isTapped: true));
    }

    /// <summary>Starts the level without a tap on "Play".</summary>
    public void StartLevel()
    {
        InputController.Instance.DisableInput();
        StartRoutine(LeaveForLevel(isTapped: false));
    }

    /// <param name="isTapped">The player has tapped "Play", and sees the button give way first.</param>
    private IEnumerator<Wait> LeaveForLevel(bool isTapped)
    {
        IsStarting = true;
        if (isTapped)
            yield return Wait.Seconds(StartDelay);
        if (LifeController.Instance != null && !LifeController.Instance.HasLife)
        {
            LeaveForLives();
            yield break;
        }

        GameUIController.Instance.ShowLoadingHintScreen(LoadingTime, fadesIn: true);
        // Until the picture covers the map, the map must still be there.
        yield return Wait.Seconds(LoadingOverlay.FadeInTime);
        IsStarting = false;
        ScreenStack.Instance.HideMap();
        Object.PlayClosing();
        OpenLevel(OfferedBoosts, crownPowers);
    }

    private void LeaveForLives()
    {
        IsStarting = false;
        InputController.Instance.EnableInput();
        ScreenStack.Instance.Close(Object);
        if (MapScreen.Instance != null)
            MapScreen.Instance.OpenLifeScreen(openBoostScreen: true);
    }

    // ---- Opening a level, with this window or without ----

    /// <summary>Opens the current level behind a loading picture.</summary>
    public static void OpenLevel(IEnumerable<PowerChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        ScreenStack.Instance.OpenScreen(ScreenNames.Level, requiresLoading: true, Loading);
        BeginOnOpenScreen(boosts, crownPowers);
    }

    /// <summary>
    /// Opens the current level under a loading picture that the caller has shown already. No time is left to read a
    /// tip.
    /// </summary>
    public static void OpenLevelWithoutTip()
    {
        InputController.Instance.DisableInputFor(LoadingWithoutTip);
        UserProfile.Instance.ReleaseMemory();
        ScreenStack.Instance.OpenScreen(ScreenNames.Level);
        BeginOnOpenScreen([], []);
    }

    private static void BeginOnOpenScreen(IEnumerable<PowerChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        const int anyLevel = 2;
        if (BannerLoader.Instance.IsLoaded)
            OrientationDetector.Instance.LockUpright();
        Settings.SetInt(GameStart.PlayedKey, anyLevel);
        BeginLevel(boosts, crownPowers);
    }

    /// <summary>
    /// Begins the current level on its screen, which is open already, by adding the components that run a level.
    /// </summary>
    public static void BeginLevel(IEnumerable<PowerChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        var screen = LevelScreen.Instance!;
        // A level that was left without its end still has its components there.
        if (LevelController.Instance != null)
            screen.ResetLevel();
        var panel = screen.LevelRoot!;
        // In this order: each looks for those before it.
        var level = panel.Add<LevelController>();
        level.OfferedBoosts.AddRange(boosts);
        level.CrownPowers.AddRange(crownPowers);
        panel.Add<Board>();
        panel.Add<LevelReader>();
        panel.Add<HintFinder>();
    }
}
