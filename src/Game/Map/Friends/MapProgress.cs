using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A window that shows the whole game as one winding path, with the player and their friends on it. A tap on a piece of
/// the path, which stands for one episode, leads the map there. Ten pieces are drawn; later episodes repeat them.
/// </summary>
public sealed class MapProgress : Component
{
    private const int DrawnPieces = 10;

    /// <summary>
    /// Seconds in which no other tap is heard after one on the close button, and after one on a piece.
    /// </summary>
    private const float CloseTime = 0.5f,
        PiecePause = 1.5f;

    /// <summary>Seconds until the player appears on the path.</summary>
    private const float MarkerDelay = 0.2f;

    /// <summary>As the window opens, the player stands at this share of the view's height.</summary>
    private const float LooksAhead = 0.4f;

    /// <summary>Height of the window: upright, wide, and beside the map in the panel of a wide screen.</summary>
    private const float UprightHeight = 920,
        WideHeight = 560,
        PanelHeight = 800;

    /// <summary>
    /// What the frame of the window takes of its height, and the room that the player's marker needs above the path.
    /// </summary>
    private const float Rim = 110,
        MarkerHeight = 90;

    private readonly List<SceneObject> friendMarkers = [];

    private SceneObject? player;

    /// <summary>The episode whose piece was tapped last.</summary>
    private int chosen;

    /// <summary>Holds the pieces "map-1", "map-2" and so on, and below them "map-0", the start.</summary>
    public SceneObject? MapContainer;

    /// <summary>Hidden templates, from which the markers beside them are copied.</summary>
    public SceneObject? PlayerMarker,
        FriendMarker;

    public SceneObject? Window,
        View;

    public ScrollView? Scroll;

    public int LevelsPerEpisode = 40;

    /// <summary>How many pieces the path needs. The last episode may have fewer levels than the others.</summary>
    private int PieceCount => PieceNumberOf(UserProfile.TotalLevels);

    protected override void OnEnable()
    {
        BuildPieces();
        CloudGateway.OnFriendLevelsFetched += OnFriendLevelsFetched;
        OrientationDetector.OnOrientationChanged += Fit;
        Fit(OrientationDetector.Instance.CurrentOrientation);
        ShowStars();
    }

    protected override void OnDisable()
    {
        CloudGateway.OnFriendLevelsFetched -= OnFriendLevelsFetched;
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
        View!.Rect!.SetSize(View.Rect.Size with { Y = height - Rim });
        ScrollToPlayer();
    }

    // ---- The pieces ----

    public void BuildPieces()
    {
        for (var piece = DrawnPieces + 1; piece <= PieceCount; piece++)
            if (FindPiece(piece) == null)
                AddPiece(piece);
        var height = MapContainer!.Require("map-0").Rect!.Size.Y;
        for (var number = 1; number <= Math.Max(PieceCount, DrawnPieces); number++)
        {
            var piece = FindPiece(number)!;
            piece.SetActive(number <= PieceCount);
            // Each hides the foot of the next one.
            piece.SiblingIndex = 0;
            piece.AnchoredPosition = new Vector2(0, height);
            if (number <= PieceCount)
                height += piece.Rect!.Size.Y;
            // The stone at the upper end bears the first level of the next piece.
            var hasNext = number < PieceCount;
            piece.ShowPart("img-map-path/stone", hasNext);
            piece.ShowPart("img-map-path/Text", hasNext);
        }

        // The marker stands on the way with its tip.
        height += MarkerHeight;
        foreach (var part in new[] { MapContainer, MapContainer.Parent! })
            part.Rect!.SetSize(part.Rect.Size with { Y = height });
    }

    public void AddPiece(int episodeNumber)
    {
        var piece = FindPiece((episodeNumber - 1) % DrawnPieces + 1)!.Copy(MapContainer!);
        piece.Name = $"map-{episodeNumber}";
        piece.LocalScale = Vector3.One;
        piece.Require("img-map-path/Text").Require<TextView>().Text = (episodeNumber * LevelsPerEpisode + 1).ToString(
            CultureInfo.InvariantCulture
        );
    }

    private SceneObject? FindPiece(int number) => MapContainer!.Find($"map-{number}");

    private void ShowStars()
    {
        var stars = new int[PieceCount + 1];
        foreach (var record in UserProfile.LevelRecords)
            if (PieceNumberOf(record.LevelNo) is > 0 and var piece && piece <= PieceCount)
                stars[piece] += record.LevelStar;
        for (var piece = 1; piece <= PieceCount; piece++)
            FindPiece(piece)!.Require("map/star/Text").Require<TextView>().Text = string.Create(
                CultureInfo.InvariantCulture,
                $"{stars[piece]}/{3 * LevelsPerEpisode}"
            );
    }

    private int PieceNumberOf(int level) => (level + LevelsPerEpisode - 1) / LevelsPerEpisode;

    /// <summary>How far a level lies on its piece, 0 to 1.</summary>
    private float ShareOf(int level) =>
        (level - LevelsPerEpisode * (PieceNumberOf(level) - 1)) / (float)LevelsPerEpisode;

    private BezierSpline? PathOf(int level) =>
        level > 0 && FindPiece(PieceNumberOf(level)) is { ActiveSelf: true } piece
            ? piece.Require("img-map-path").Require<BezierSpline>()
            : null;

    // ---- Who stands where ----

    public IEnumerator<Wait> ShowPlayer()
    {
        var level = UserProfile.LastUnlockedLevel;
        FillPathUpTo(level);
        yield return Wait.Seconds(MarkerDelay);
        if (player != null || PathOf(level) is not { } path)
            yield break;
        // On the edge of the way that is filled.
        var (foot, top) = (path.GetPoint(0).Y, path.GetPoint(1).Y);
        player = AddMarker(
            PlayerMarker!,
            path.GetPoint(ShareOf(level)) with
            {
                Y = foot + ShareOf(level) * (top - foot),
            }
        );
        player.Require("image").Require<ImageView>().Sprite = Faces.Own;
        player.SetActive(true);
        player.DoPunchScale(new Vector3(0.2f, 0.2f, 0), 0.4f);
    }

    /// <summary>
    /// Colours the way that the player has come: whole pieces, and a part of the one on which they are.
    /// </summary>
    private void FillPathUpTo(int level)
    {
        var newest = PieceNumberOf(level);
        for (var number = 1; number <= newest; number++)
        {
            if (FindPiece(number) is not { } piece)
                continue;
            var filledWay = piece.Require("img-map-path/img-path/img-path-enable").Require<ImageView>();
            filledWay.FillAmount = number < newest ? 1 : ShareOf(level);
        }
    }

    public SceneObject? AddFriendMarker(int levelNumber)
    {
        if (PathOf(levelNumber) is not { } path)
            return null;
        var marker = AddMarker(FriendMarker!, path.GetPoint(ShareOf(levelNumber)));
        if (ShareOf(levelNumber) <= 0.5f)
            return marker;
        // It leans to the other side, but nobody's face does.
        var mirrored = new Vector3(-1, 1, 1);
        marker.LocalScale = marker.Require("image").LocalScale = marker.Require("frame/image").LocalScale = mirrored;
        return marker;
    }

    private static SceneObject AddMarker(SceneObject template, Vector3 place)
    {
        var marker = template.Copy(template.Parent!);
        marker.Position = place;
        return marker;
    }

    public void OnFriendLevelsFetched()
    {
        foreach (var marker in friendMarkers)
            Destroy(marker);
        friendMarkers.Clear();
        foreach (var (friend, count) in FriendsOnMap.ByLevel(static _ => true))
        {
            if (AddFriendMarker(friend.LastUnlockedLevel) is not { } marker)
                continue;
            marker.Name = FriendsOnMap.NameOf(count, friend.LastUnlockedLevel);
            marker.ShowPart("frame_back", count > 1);
            FriendImage.Show(marker.Require("image").Require<ImageView>(), friend.Id);
            // Whoever stands lower stands nearer.
            marker.SiblingIndex = 0;
            marker.SetActive(true);
            friendMarkers.Add(marker);
        }
    }

    private void ScrollToPlayer()
    {
        if (FindPiece(PieceNumberOf(UserProfile.LastUnlockedLevel)) is not { } piece || Scroll == null)
            return;
        var hidden = MapContainer!.Rect!.Size.Y - View!.Rect!.Size.Y;
        var place =
            piece.AnchoredPosition.Y
            + ShareOf(UserProfile.LastUnlockedLevel) * piece.Rect!.Size.Y
            - LooksAhead * View.Rect.Size.Y;
        Scroll.Halt();
        Scroll.VerticalPosition = hidden > 0 ? Math.Clamp(place / hidden, 0, 1) : 0;
    }

    // ---- Buttons ----

    public void OnMapButtonPressed(Button map)
    {
        if (!WindowTaps.TryTap(map, PiecePause))
            return;
        chosen = MapRoad.NumberOf(map.Object.Parent!);
        if (Object.GetAbove<RightSidePanel>() is { } panel)
            panel.OnChangeMap(chosen);
        else
            CallLater(nameof(GoToEpisode), GameUIController.TapDelay);
    }

    public void GoToEpisode()
    {
        OnClose();
        if (MapScreen.Instance != null)
            MapScreen.Instance.GoToEpisode(chosen);
    }

    public void OnCloseButtonPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose), CloseTime);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
