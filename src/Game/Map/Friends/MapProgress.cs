using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window that shows the whole game as one winding path, with the player and their friends on it. A tap on a piece of
/// the path, which stands for one episode, leads the map there.
/// </summary>
public sealed class MapProgress : Component
{
    /// <summary>
    /// Seconds from a tap on the close button until the window closes, and seconds without other taps after one on a
    /// piece.
    /// </summary>
    private const float CloseTime = 0.5f,
        PiecePause = 1.5f;

    /// <summary>Seconds until the player appears on the path.</summary>
    private const float MarkerDelay = 0.2f;

    /// <summary>Height of the window: upright, wide, and beside the map in the panel of a wide screen.</summary>
    private const float PortraitHeight = 920,
        LandscapeHeight = 560,
        PanelHeight = 800;

    /// <summary>How much of the window's height its frame takes; the view with the path gets the rest.</summary>
    private const float FrameHeight = 110;

    public SceneObject? Window,
        View;

    public ScrollView? Scroll;

    /// <summary>Holds the pieces of the path.</summary>
    public SceneObject? MapContainer;

    /// <summary>Hidden templates, from which the markers beside them are copied.</summary>
    public SceneObject? PlayerMarker,
        FriendMarker;

    private ProgressPath path = null!;

    private ProgressMarkers markers = null!;

    protected override void OnCreate()
    {
        path = new ProgressPath(MapContainer!);
        markers = new ProgressMarkers(path, PlayerMarker!, FriendMarker!);
    }

    protected override void OnEnable()
    {
        FriendLevels.OnFetched += OnFriendLevelsFetched;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        path.BuildPieces();
        path.ShowStars();
        OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
        ScrollToPlayer();
    }

    protected override void OnDisable()
    {
        FriendLevels.OnFetched -= OnFriendLevelsFetched;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
    }

    protected override void OnStart()
    {
        StartRoutine(ShowPlayer());
        markers.ShowFriends();
    }

    private IEnumerator<Wait> ShowPlayer()
    {
        var level = UserProfile.LastUnlockedLevel;
        path.FillUpTo(level);
        yield return Wait.Seconds(MarkerDelay);
        markers.ShowPlayer(level);
    }

    public void OnFriendLevelsFetched() => markers.ShowFriends();

    // ---- What is seen of the path ----

    private void OnOrientationChanged(Orientation orientation) => SetHeight(HeightFor(orientation));

    private static float HeightFor(Orientation orientation)
    {
        if (RightSidePanel.IsAnyOpen)
            return PanelHeight;
        return orientation == Orientation.Landscape ? LandscapeHeight : PortraitHeight;
    }

    private void SetHeight(float height)
    {
        SetHeight(Window!, height);
        SetHeight(Window!.Require("frame"), height);
        SetHeight(View!, height - FrameHeight);
    }

    private static void SetHeight(SceneObject part, float height) =>
        part.Rect!.SetSize(part.Rect.Size with { Y = height });

    private void ScrollToPlayer()
    {
        // More of the way ahead is seen than of the way behind.
        const float playerInView = 0.4f;
        if (path.HeightOf(UserProfile.LastUnlockedLevel) is not { } playerHeight || Scroll == null)
            return;
        var viewHeight = View!.Rect!.Size.Y;
        var hiddenHeight = MapContainer!.Rect!.Size.Y - viewHeight;
        var lowerEdge = playerHeight - playerInView * viewHeight;
        Scroll.StopScrolling();
        Scroll.VerticalPosition = hiddenHeight > 0 ? Math.Clamp(lowerEdge / hiddenHeight, 0, 1) : 0;
    }

    // ---- Buttons ----

    public void OnMapButtonPressed(Button piece)
    {
        if (ButtonTaps.TryTap(piece, PiecePause))
            StartRoutine(GoToEpisode(piece.Object.Parent!.NumberInName()));
    }

    private IEnumerator<Wait> GoToEpisode(int episode)
    {
        yield return Wait.Seconds(GameUIController.TapDelay);
        if (Object.GetInParents<RightSidePanel>() is { } panel)
            panel.CloseAtOnce();
        else
            OnClose();
        if (MapRoad.Instance != null)
            MapRoad.Instance.Scroller.GoToEpisode(episode);
    }

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose), CloseTime);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
