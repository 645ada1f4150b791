using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the current level: for this window, and for the menu, the start of the game and the level editor, which need
/// no window before it.
/// </summary>
public partial class BoostScreen
{
    /// <summary>Seconds for which the loading picture stays, so that its tip can be read.</summary>
    private const float LoadingTime = 2;

    /// <summary>Opens the current level behind a loading picture.</summary>
    public static void OpenLevel(IEnumerable<PowerChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        ScreenStack.Instance.OpenScreen(ScreenNames.Level, LoadingTime);
        PrepareToPlay();
        BeginLevel(boosts, crownPowers);
    }

    /// <summary>
    /// Opens the current level under a loading picture that the caller has shown already. No time is left to read a
    /// tip.
    /// </summary>
    public static void OpenLevelWithoutTip()
    {
        const float untilLevelIsSeen = 1;
        InputController.Instance.DisableInputFor(untilLevelIsSeen);
        SpareMemory.Release();
        ScreenStack.Instance.OpenScreen(ScreenNames.Level);
        PrepareToPlay();
        BeginLevel(boosts: [], crownPowers: []);
    }

    private static void PrepareToPlay()
    {
        const int anyLevel = 2;
        if (BannerLoader.Instance.IsLoaded)
            OrientationDetector.Instance.LockUpright();
        Settings.SetInt(GameStart.PlayedKey, anyLevel);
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
