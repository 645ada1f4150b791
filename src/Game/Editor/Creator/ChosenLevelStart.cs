namespace Pelloria.Game;

/// <summary>
/// Starts the level that a maker of levels has chosen: from the map, or in the middle of another level, which it
/// replaces.
/// </summary>
internal static class ChosenLevelStart
{
    internal static void OpenFromMap()
    {
        ScreenStack.Instance.HideMap();
        LevelLaunch.Open(boosts: [], crownPowers: []);
    }

    /// <summary>Whether a level runs that can be replaced now.</summary>
    internal static bool CanReplaceLevel =>
        InputController.IsInputEnabled && LevelScreen.Instance != null && !LevelScreen.Instance.IsGamePaused;

    /// <summary>
    /// Takes the running level down and starts the chosen one in its place, if that is possible. The screen of the
    /// level is there already, and tells the new goals.
    /// </summary>
    internal static void ReplaceLevel()
    {
        const float goalsDelay = 1,
            headDelay = 1;
        if (!CanReplaceLevel)
            return;
        var screen = LevelScreen.Instance!;
        screen.HidePowerPanel();
        LevelLaunch.StartOnOpenScreen(boosts: [], crownPowers: []);
        screen.StartRoutine(new GoalsIntro(screen).Play(goalsDelay));
        // The head looks different in hard levels and in those against time. It checks that when the screen opens, but
        // this one was open already.
        screen.Object.Require<HardLevelHeader>().CallLater(nameof(HardLevelHeader.ApplyPictures), headDelay);
    }
}
