using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sizes and places the board for an upright or a wide window, whenever the window changes. In a wide one, goals,
/// board, powers and the girl stand side by side.
/// </summary>
public sealed class BoardLayout : Component
{
    public static BoardLayout? Instance;

    /// <summary>The part of the level's screen that holds the board. This class scales and moves it.</summary>
    private const string Holder = "SafeArea/GamePlayContent/GamePlay";

    /// <summary>Seconds in which the panels beside the board find their places in a window of another size.</summary>
    private const float PanelsTime = 0.05f;

    /// <summary>Where the board stands on its holder, once it has slid in.</summary>
    internal static readonly Vector3 BoardPlace = new(0, -1.3f, 0);

    /// <summary>How high the holder stands in the middle of an upright window.</summary>
    private const float UprightHeight = 0.6f,
        HeightOverBanner = 1;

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

    /// <summary>The window has another size. The board follows once the panels beside it have.</summary>
    private void FollowWindow()
    {
        CancelCalls(nameof(FitWide));
        CallLater(nameof(FitWide), PanelsTime);
    }

    public void FitWide()
    {
        if (currentScreen != null && currentScreen.ActiveInTree && OrientationDetector.IsLandscape)
            LayOutWide(currentScreen);
    }

    public void OnOrientationChanged(int orientation)
    {
        if (FindLevelScreen() is not { } screen)
            return;
        currentScreen = screen;
        if (orientation == OrientationDetector.LandscapeLeft)
        {
            LayOutWide(screen);
            // Once more when the panels beside the board have found their places.
            FollowWindow();
        }
        else
            LayOutUpright(screen, BannerAdController.IsBannerExpected);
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

    /// <param name="hasBanner">An advertising banner lies at the lower edge, and the board stands higher.</param>
    internal static void LayOutUpright(SceneObject screen, bool hasBanner)
    {
        var holder = screen.Find(Holder);
        if (holder == null)
            return;
        var board = LevelScreen.BuiltBoard;
        if (board != null)
        {
            var scale = BoardScale.InUprightWindow(board);
            holder.LocalScale = new Vector3(scale, scale, 1);
            BoardCompanions.Place(isWide: false, board);
        }

        holder.LocalPosition = new Vector3(0, hasBanner ? HeightOverBanner : UprightHeight, 0);
        BoardCompanions.SetGirlVisible(true);
        PlaceBoardOn(holder);
    }

    internal static void LayOutWide(SceneObject screen)
    {
        var holder = screen.Find(Holder);
        var board = LevelScreen.BuiltBoard;
        if (holder == null || board == null)
            return;
        WideBoardFit.Fit(screen, holder, board);
        PlaceBoardOn(holder);
        BoardCompanions.Place(isWide: true, board);
    }

    private static void PlaceBoardOn(SceneObject holder)
    {
        var board = holder.Find("Board");
        // Until the board has slid in, it waits beside the screen.
        if (board != null && LevelScreen.Instance!.IsBoardIn)
            board.LocalPosition = BoardPlace;
    }
}
