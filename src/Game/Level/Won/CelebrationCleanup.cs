namespace Pelloria.Game;

/// <summary>
/// Ends what the celebration of a won level has left on the level's screen. That screen stays below the result, unless
/// the result is only shown as a sample.
/// </summary>
internal static class CelebrationCleanup
{
    internal static void StopMusic()
    {
        var screen = LevelScreen.Instance;
        if (screen != null && screen.Music != null)
            screen.Music.Stop();
    }

    /// <summary>The board was darkened for the celebration. The result brings a darkness of its own.</summary>
    internal static void FadeOutDarkness()
    {
        const float fadeTime = 0.3f;
        var screen = LevelScreen.Instance;
        if (screen != null && screen.DarkLayer != null && screen.DarkLayer.ActiveSelf)
            screen.DarkLayer.HideDarkness(fadeTime);
    }

    /// <summary>Allows powers again, which were forbidden when the level was won.</summary>
    internal static void EnablePowers()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.EnablePowers();
    }

    /// <summary>For the next level.</summary>
    internal static void ShowPauseButton()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.ShowPauseButton();
    }
}
