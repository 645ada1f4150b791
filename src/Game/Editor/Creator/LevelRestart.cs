namespace Pelloria.Game;

/// <summary>For makers of levels: begins the chosen level in the middle of another one.</summary>
internal static class LevelRestart
{
    internal static bool IsPossible =>
        InputController.IsInputEnabled && LevelScreen.Instance != null && !LevelScreen.Instance.IsGamePaused;

    /// <summary>
    /// Takes the running level down and starts the chosen one in its place. Its screen is there already and tells the
    /// goals once more.
    /// </summary>
    internal static void Begin()
    {
        if (!IsPossible)
            return;
        var screen = LevelScreen.Instance!;
        screen.HidePowerPanel();
        LevelLaunch.BeginOnOpenScreen(boosts: [], crownPowers: []);
        screen.AnnounceGoalsAgain();
        screen.Object.Require<HardLevelHeader>().CallLater(nameof(HardLevelHeader.ApplyPictures), 1);
    }
}
