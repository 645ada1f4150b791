namespace Pelloria.Game;

/// <summary>The level among the windows: it opens under a loading screen, waits for windows that ask it to, and hears the back key only while it is played.</summary>
public partial class LevelScreen : IWindow
{
    bool IWindow.OnBackKey(bool isOnTop) => !IsLevelRunning || (!IsPowerInUse && !IsHelpOpen && HasOpened);

    // A lesson holds the layout on its own.
    bool IWindow.OrientationFollowsInput => Board.Instance == null || !IsHelpOpen;

    void IWindow.OnOpening(float? loadTime)
    {
        if (loadTime is not { } seconds) return;
        GameUIController.Instance.ShowLoadingHintScreen(seconds, false);
        if (UserProfile.Instance != null) UserProfile.Instance.ReleaseMemory();
    }

    /// <summary>The board lays itself out for the way the window is held now, even while turning is locked.</summary>
    void IWindow.OnStacked()
    {
        if (OrientationDetector.HasInstance) OrientationDetector.Instance.RefreshOrientation();
    }

    private static bool IsHeldByWindow =>
        ScreenStack.Instance.WindowsOver(ScreenNames.Level).Any(one => ScreenStack.Rule(one, window => window.HoldsLevel));
}
