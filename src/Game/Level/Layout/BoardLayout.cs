using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sizes and places the board anew whenever the window changes. <see cref="BoardPlacer"/> knows where it belongs.
/// </summary>
public sealed class BoardLayout : Component
{
    public static BoardLayout? Instance;

    /// <summary>Seconds in which the panels beside the board find their places in a window of another size.</summary>
    private const float PanelsTime = 0.05f;

    /// <summary>An event tells of every new shape of the window, but the first shape has to be asked for.</summary>
    private bool isFirstShowing = true;

    /// <summary>The level's screen that was laid out last.</summary>
    private SceneObject? currentScreen;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(this);
        else
            Instance = this;
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += FollowWindow;
        if (!isFirstShowing)
            return;
        isFirstShowing = false;
        OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= FollowWindow;
    }

    /// <summary>The window has another size. While the hand drags its edge, the board follows in each frame.</summary>
    private void FollowWindow()
    {
        FitLandscape();
        FitOnceMore();
    }

    /// <summary>Fits the board again when the panels beside it have found their places.</summary>
    private void FitOnceMore()
    {
        CancelCalls(nameof(FitLandscape));
        CallLater(nameof(FitLandscape), PanelsTime);
    }

    public void FitLandscape()
    {
        if (currentScreen != null && currentScreen.ActiveInTree && OrientationDetector.IsLandscape)
            BoardPlacer.LayOutLandscape(currentScreen);
    }

    public void OnOrientationChanged(Orientation orientation)
    {
        if (FindLevelScreen() is not { } screen)
            return;
        currentScreen = screen;
        if (orientation == Orientation.Landscape)
        {
            BoardPlacer.LayOutLandscape(screen);
            FitOnceMore();
        }
        else
            BoardPlacer.LayOutPortrait(screen, BannerAdController.IsBannerExpected);
    }

    /// <summary>The level's screen; null if no level is open.</summary>
    private SceneObject? FindLevelScreen()
    {
        // In the main scene it stands beside the windows, which may lie over it.
        if (Object.Find(ScreenNames.Level) is { ActiveSelf: true } placed)
            return placed;
        var top = ScreenStack.Instance.PeekScreen();
        return top != null && top.Name == ScreenNames.Level ? top : null;
    }
}
