namespace Pelloria.Game;

/// <summary>The level among the windows: it opens under a loading screen, waits for windows that ask it to, and hears the back key only while it is played.</summary>
public partial class GamePlayUI : IWindow
{
    bool IWindow.AllowsBackKey(bool isOnTop) => !isGamePlay || (!isPowerInUse && !isHelpOnScreen && enableTouchAfterGameLoading);

    // A lesson holds the layout on its own.
    bool IWindow.OrientationFollowsInput => GamePlay.instance == null || !isHelpOnScreen;

    void IWindow.OnOpening(float? loadTime)
    {
        if (loadTime is not { } seconds) return;
        var stack = StackManager.instance;
        if (stack.isFromGDPRScreen) stack.isFromGDPRScreen = false;
        else GameUIController.instance.showLoadingHintScreen(seconds, false);
        if (UserProfile.instance != null) UserProfile.instance.ReleaseAllMemeory();
    }

    /// <summary>The board lays itself out for the way the window is held now, even while turning is locked.</summary>
    void IWindow.OnStacked()
    {
        if (OrientationDetector.HasInstance)
            OrientationDetector.instance.StartRoutine(nameof(OrientationDetector.callOrientationChangedEvent), 0f);
    }

    private static bool IsHeldByWindow =>
        StackManager.instance.WindowsOver(ScreenNames.GamePlay).Any(one => StackManager.Rule(one, window => window.HoldsLevel));
}
