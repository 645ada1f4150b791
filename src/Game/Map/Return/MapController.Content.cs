using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The ground of the map: one for the whole road, and one for each tournament and theme with levels of its own. Whatever the
/// return finds, it ends with a ground that is shown.
/// </summary>
public partial class MapController
{
    private const string TenLevelGroundName = "EpisodeContainer-1-Level_10";
    private const float LeaveTime = 0.7f, NarrowTen = 0.9f;

    /// <summary>The ground that is shown.</summary>
    public SceneObject? Ground { get; private set; }

    /// <summary>Holds its level buttons.</summary>
    public SceneObject? LevelButtonRoot { get; private set; }

    /// <summary>The player's pin on it.</summary>
    public PlayerPin? PlayerPin { get; private set; }

    public IEnumerator<Wait> PrepareGround(int episode)
    {
        var isSpecial = State.IsTheme;
        if (ShowsTournament) episode = 1;
        else
        {
            Listeners.Call(OnThemeChanged, isSpecial);
            Object.ShowPart("SafeArea/btn-eventExit", UserProfile.PlayedEventName.Length > 0);
            if (isSpecial) PointAtThemeExit();
        }

        var wanted = GroundNameOf(episode, isSpecial);
        if (Ground != null && Ground.Name != wanted)
            yield return StartRoutine(RemoveGround(Ground, episode, wanted != MapContentLoader.RoadGroundName));
        if (Ground == null) Ground = MapContentLoader.Instance.LoadGround(wanted);
        if (ShowsTournament || isSpecial) State.ShowEpisode(1);
        SetUpGround();
        yield return Wait.Frame;
    }

    private string GroundNameOf(int episode, bool isSpecial) =>
        ShowsTournament ? "EpisodeContainer-1-" + UserProfile.PlayedEventName : isSpecial ? $"EpisodeScreen-Content-{episode}-SPL" : MapContentLoader.RoadGroundName;

    /// <summary>The ground that the player left is there at once, unless another one is about to come.</summary>
    private void ShowLastGround()
    {
        if (Ground != null && Ground.Name == GroundNameOf(State.EpisodeNumber, State.IsTheme))
            Ground.SetActive(true);
    }

    /// <summary>Takes the old ground away.</summary>
    public IEnumerator<Wait> RemoveGround(SceneObject lastGround, int episode, bool showsLoading)
    {
        if (showsLoading) yield return Wait.Seconds(LeaveTime);
        State.ShowEpisode(episode);
        // The road's ground is large, and comes back unchanged.
        if (lastGround != null && lastGround.Name == MapContentLoader.RoadGroundName) lastGround.SetActive(false);
        else if (lastGround != null) Destroy(lastGround);
        Ground = null;
        LevelButtonRoot = null;
        PlayerPin = null;
        yield return Wait.Frame;
    }

    /// <summary>The next return loads its ground anew.</summary>
    public void DropGround()
    {
        if (Ground != null) Destroy(Ground);
        Ground = LevelButtonRoot = null;
        PlayerPin = null;
    }

    private static bool IsThemeComplete => Settings.GetInt("ThemeEpisodeCompelte_" + UserProfile.CurrentTheme) == 1;

    /// <summary>Once, after the first level that was won in a theme, an arrow shows the way back to the road.</summary>
    private void PointAtThemeExit()
    {
        const string shownKey = "eventExitHighlighted";
        if (!isAfterWonLevel || Settings.GetInt(shownKey) != 0) return;
        Settings.SetInt(shownKey, 1);
        Object.ShowPart("SafeArea/btn-eventExit/arrow-img", true);
    }

    /// <summary>Puts the ground in its place and finds what the map works with.</summary>
    public bool SetUpGround()
    {
        if (Ground == null) return true;
        var (content, canvas) = (Ground, GameUIController.Instance.UICanvas!);
        var isOnRoad = !ShowsTournament && !State.IsTheme;
        // The road has a canvas of its own, which can be zoomed without the buttons above it.
        content.SetParent(isOnRoad ? canvas.Parent : canvas, false);
        content.SiblingIndex = 0;
        content.SetActive(true);
        if (!isOnRoad)
        {
            content.LocalPosition = default;
            content.LocalAngle = 0;
            SetGroundWidth();
        }

        LevelButtonRoot = content.Find(State.IsTheme ? "Episode-Level-Data"
            : ShowsTournament ? "container/Episode-Level-Data"
            : "EpisodeContainer/LevelContainer");
        // An event that marks itself as a theme still brings its own ground.
        if (LevelButtonRoot == null) LevelButtonRoot = content.Find("container/Episode-Level-Data");
        if (LevelButtonRoot == null) return true;
        PlayerPin = LevelButtonRoot.Find("MovingObject") is { } pin ? pin.Get<PlayerPin>() : null;
        if (UserProfile.PlayedEventName != UserProfile.CurrentTheme) LevelButtonRoot.ShowPart("Treasure_Box_Animation", false);
        return true;
    }

    /// <summary>A long upright window has no room for the sides of the ten levels. A wide one would show what lies beyond them.</summary>
    private void SetGroundWidth()
    {
        var content = Ground!;
        var isNarrow = content.Name == TenLevelGroundName && !OrientationDetector.IsLandscape && OrientationDetector.Instance.Tallness == 2;
        content.LocalScale = new Vector3(isNarrow ? NarrowTen : 1, 1, 1);
    }

    private SceneObject? LevelButtonOf(int level) => LevelButtonRoot == null ? null : LevelButtonRoot.Find($"Level-{level}");

    // ---- Places on it ----

    /// <summary>Moves the pivot of the ground to a point without moving the ground: it is scaled around it.</summary>
    public void MovePivot(Vector2 position)
    {
        if (Ground is not { Rect: { } rect } || Ground.Get<Canvas>() != null) return;
        var size = rect.Size * new Vector2(Ground.LocalScale.X, Ground.LocalScale.Y);
        var pivot = (position - rect.AnchoredPosition) / size + rect.Pivot;
        var isBoth = ScreenShape.Instance.IsPhone || OrientationDetector.IsLandscape;
        rect.Pivot = isBoth ? pivot : rect.Pivot with { X = pivot.X };
        rect.AnchoredPosition = isBoth ? position : rect.AnchoredPosition with { X = position.X };
    }

    public void OnFirstLaunch()
    {
        const int shownLevel = 9;
        if (!State.IsTheme) RestartTweens("EPI-0");
        if (LevelButtonOf(shownLevel) is not { } button) return;
        var point = MarkPlace(button);
        if (!ShowsTournament && point != null) MovePivot(point.AnchoredPosition);
    }

    /// <summary>Marks the place of a button in the units of the screen.</summary>
    private SceneObject? MarkPlace(SceneObject button)
    {
        if (Object.Find("SafeArea/positionObject") is not { } point) return null;
        point.Position = button.Position with { Z = 0 };
        return point;
    }

    /// <summary>A theme's ground glides to its middle, but not beyond its edges.</summary>
    private void SlideThemeHome()
    {
        if (Ground == null) return;
        var content = Ground;
        var view = content.Get<ScrollView>();
        var from = content.Position;
        var isUpright = !ScreenShape.Instance.IsPhone && !OrientationDetector.IsLandscape;
        content.DoValue(0, 1, 0.2f, share =>
        {
            var place = Vector3.Lerp(from, Vector3.Zero, share);
            var normal = view == null ? new Vector2(0.5f) : view.NormalizedPosition;
            var keepsX = normal.X is < 0 or > 1;
            var keepsY = normal.Y is < 0 or > 1 || isUpright;
            content.Position = new Vector3(keepsX ? content.Position.X : place.X, keepsY ? content.Position.Y : place.Y, content.Position.Z);
        });
    }
}
