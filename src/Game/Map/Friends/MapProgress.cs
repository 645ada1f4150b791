using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window that shows the whole game as one winding path, with the player and their friends on it. A tap on a piece of
/// the path, which stands for one episode, leads the map there.
/// </summary>
public sealed class MapProgress : Component
{
    /// <summary>
    /// Seconds in which no other tap is heard after one on the close button, and after one on a piece.
    /// </summary>
    private const float CloseTime = 0.5f,
        PiecePause = 1.5f;

    /// <summary>Seconds until the player appears on the path.</summary>
    private const float MarkerDelay = 0.2f;

    /// <summary>
    /// As the window opens, the player's marker is seen at this share of the view's height, so that more of the way
    /// ahead is seen than of the way behind.
    /// </summary>
    private const float MarkerPlace = 0.4f;

    /// <summary>Height of the window: upright, wide, and beside the map in the panel of a wide screen.</summary>
    private const float UprightHeight = 920,
        WideHeight = 560,
        PanelHeight = 800;

    /// <summary>How much of the window's height its frame takes; the view with the path gets the rest.</summary>
    private const float FrameHeight = 110;

    private ProgressPath? path;

    private ProgressPath Path => path ??= new ProgressPath(MapContainer!, LevelsPerEpisode);

    private ProgressMarkers? markers;

    private ProgressMarkers Markers => markers ??= new ProgressMarkers(Path, PlayerMarker!, FriendMarker!);

    /// <summary>The episode whose piece was tapped last.</summary>
    private int chosenEpisode;

    /// <summary>Holds the pieces of the path.</summary>
    public SceneObject? MapContainer;

    /// <summary>Hidden templates, from which the markers beside them are copied.</summary>
    public SceneObject? PlayerMarker,
        FriendMarker;

    public SceneObject? Window,
        View;

    public ScrollView? Scroll;

    public int LevelsPerEpisode = 40;

    protected override void OnEnable()
    {
        Path.BuildPieces();
        FriendLevels.OnFetched += OnFriendLevelsFetched;
        OrientationDetector.OnOrientationChanged += Fit;
        Fit(OrientationDetector.Instance.CurrentOrientation);
        Path.ShowStars();
    }

    protected override void OnDisable()
    {
        FriendLevels.OnFetched -= OnFriendLevelsFetched;
        OrientationDetector.OnOrientationChanged -= Fit;
    }

    protected override void OnStart()
    {
        StartRoutine(ShowPlayer());
        OnFriendLevelsFetched();
    }

    private void Fit(int orientation)
    {
        var height =
            GameUIController.Instance.IsSidePanelOpen ? PanelHeight
            : orientation == OrientationDetector.LandscapeLeft ? WideHeight
            : UprightHeight;
        foreach (var part in new[] { Window!, Window!.Require("frame") })
            part.Rect!.SetSize(part.Rect.Size with { Y = height });
        View!.Rect!.SetSize(View.Rect.Size with { Y = height - FrameHeight });
        ScrollToPlayer();
    }

    // ---- Who stands where ----

    public IEnumerator<Wait> ShowPlayer()
    {
        var level = UserProfile.LastUnlockedLevel;
        Path.FillUpTo(level);
        yield return Wait.Seconds(MarkerDelay);
        Markers.ShowPlayer(level);
    }

    public void OnFriendLevelsFetched() => Markers.ShowFriends();

    private void ScrollToPlayer()
    {
        if (Path.HeightOf(UserProfile.LastUnlockedLevel) is not { } playerHeight || Scroll == null)
            return;
        var viewHeight = View!.Rect!.Size.Y;
        var hiddenHeight = MapContainer!.Rect!.Size.Y - viewHeight;
        var lowerEdge = playerHeight - MarkerPlace * viewHeight;
        Scroll.Halt();
        Scroll.VerticalPosition = hiddenHeight > 0 ? Math.Clamp(lowerEdge / hiddenHeight, 0, 1) : 0;
    }

    // ---- Buttons ----

    public void OnMapButtonPressed(Button map)
    {
        if (!WindowTaps.TryTap(map, PiecePause))
            return;
        chosenEpisode = map.Object.Parent!.NumberInName();
        CallLater(nameof(GoToEpisode), GameUIController.TapDelay);
    }

    public void GoToEpisode()
    {
        if (Object.GetAbove<RightSidePanel>() is { } panel)
            panel.CloseAtOnce();
        else
            OnClose();
        if (MapRoad.Instance != null)
            MapRoad.Instance.Scroller.GoToEpisode(chosenEpisode);
    }

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose), CloseTime);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
