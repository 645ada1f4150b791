using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the current level. The window before a level uses it, and so do the menu, the start of the game and the level
/// editor, which need no such window.
/// </summary>
public static class LevelLaunch
{
    /// <summary>Seconds for which the loading picture stays, so that its tip can be read.</summary>
    /// <remarks>
    /// Meanwhile the level begins. Its times go by this: GoalsIntro, LevelScreen.LifeCycle.cs,
    /// LevelController.IntroTime, BoardEntrance.SlideDelay, Board.OnEnable.
    /// </remarks>
    internal const float LoadingTime = 2;

    /// <summary>Opens the current level behind a loading picture.</summary>
    /// <param name="crownPowers">Powers that the player gets besides the boosts, for several wins in a row.</param>
    public static void Open(IEnumerable<BoostChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        InputController.Instance.DisableInputFor(LoadingTime);
        GameUIController.Instance.ShowLoadingHintScreen(LoadingTime, fadesIn: false);
        OpenBehindPicture(boosts, crownPowers);
    }

    /// <summary>
    /// Opens the current level under a loading picture that the caller has shown already. No time is left to read a
    /// tip.
    /// </summary>
    public static void OpenWithoutTip()
    {
        const float untilLevelIsSeen = 1;
        InputController.Instance.DisableInputFor(untilLevelIsSeen);
        OpenBehindPicture(boosts: [], crownPowers: []);
    }

    private static void OpenBehindPicture(IEnumerable<BoostChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        SpareMemory.Release();
        ScreenStack.Instance.OpenScreen(ScreenNames.Level);
        LastStep.Save(LastStep.Place.Level);
        StartOnOpenScreen(boosts, crownPowers);
    }

    /// <summary>
    /// Begins the current level on the level's screen, which must be open, by adding the components that run a level.
    /// </summary>
    public static void StartOnOpenScreen(IEnumerable<BoostChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        var screen = LevelScreen.Instance!;
        // A level that was left without its end still has its components there.
        if (LevelController.Instance != null)
            screen.ResetLevel();

        // The order counts: each component looks for those before it.
        var panel = screen.LevelRoot!;
        var level = panel.Add<LevelController>();
        level.OfferedBoosts.AddRange(boosts);
        level.CrownPowers.AddRange(crownPowers);
        panel.Add<Board>();
        panel.Add<LevelReader>();
        panel.Add<HintFinder>();
    }
}
