namespace Pelloria.Game;

/// <summary>
/// Makes the level a window among others: it opens under a loading screen, pauses while another window asks for that,
/// and hears the back key only while the player has the board.
/// </summary>
public partial class LevelScreen : IWindow
{
    bool IWindow.OnBackKey(bool isOnTop)
    {
        if (!IsLevelRunning)
            return true;
        return HasOpened && !IsPowerInUse && !IsHelpOpen;
    }

    // While a lesson is open, it decides itself when the layout may turn.
    bool IWindow.OrientationFollowsInput => Board.Instance == null || !IsHelpOpen;

    void IWindow.OnOpening(float? loadTime)
    {
        if (loadTime is not { } seconds)
            return;
        GameUIController.Instance.ShowLoadingHintScreen(seconds, fadesIn: false);
        if (UserProfile.Instance != null)
            SpareMemory.Release();
    }

    /// <summary>The board lays itself out for the way the window is held now, even while turning is locked.</summary>
    void IWindow.OnStacked()
    {
        if (OrientationDetector.HasInstance)
            OrientationDetector.Instance.RefreshOrientation();
    }

    /// <summary>A window over the level asks it to wait.</summary>
    private static bool IsHeldByWindow =>
        ScreenStack.Instance.WindowsOver(ScreenNames.Level).Any(one => one.Ask(window => window.HoldsLevel));
}
