using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads, places and removes the ground of the map, the large picture with the level buttons. There is one for the
/// whole road, and one for each tournament and each season ("theme") with levels of its own.
/// </summary>
public partial class MapController
{
    private const string TenLevelGroundName = "EpisodeContainer-1-Level_10";

    /// <summary>Seconds for which the old ground stays before that of an event takes its place.</summary>
    private const float LeaveTime = 0.7f;

    /// <summary>Width of the ten levels in a long upright window, as a share of their usual one.</summary>
    private const float NarrowTen = 0.9f;

    /// <summary>What is shown, or was shown last; null while one ground makes room for another.</summary>
    public SceneObject? Ground { get; private set; }

    /// <summary>The part of <see cref="Ground"/> that holds its level buttons and the player's pin.</summary>
    public SceneObject? LevelButtonRoot { get; private set; }

    public PlayerPin? PlayerPin { get; private set; }

    /// <summary>Makes sure that the levels have their records, and that the map knows which episode it shows.</summary>
    public IEnumerator<Wait> EnsureEpisode()
    {
        var profile = UserProfile.Instance;
        if (IsTournament)
        {
            if (UserProfile.EventLevelRecords.Count == 0)
            {
                profile.LoadEventLevelRecords(UserProfile.PlayedEventName);
                State = new MapState();
                State.ShowTheme();
            }
        }
        else if (UserProfile.LevelRecords.Count == 0)
        {
            profile.LoadLevelRecords();
            yield return Wait.Frame;
            State = new MapState();
        }

        if (State.EpisodeNumber == 0)
            State.ShowEpisode(NewestEpisode);
        yield return Wait.Frame;
    }

    private static int NewestEpisode => UserProfile.Instance.GetEpisodeNumber(UserProfile.LastUnlockedLevel, "");

    /// <summary>
    /// Makes the map show the ground of an episode. That of a tournament or season is the only one there.
    /// </summary>
    public IEnumerator<Wait> PrepareGround(int episode)
    {
        var isTheme = State.IsTheme;
        if (ShowsTournament)
            episode = 1;
        else
        {
            Listeners.Call(OnThemeChanged, isTheme);
            Object.ShowPart("SafeArea/btn-eventExit", UserProfile.PlayedEventName.Length > 0);
            if (isTheme)
                PointAtThemeExit();
        }

        var wanted = GroundNameOf(episode, isTheme);
        if (Ground != null && Ground.Name != wanted)
        {
            var isForEvent = wanted != MapContentLoader.RoadGroundName;
            yield return StartRoutine(RemoveGround(Ground, episode, waits: isForEvent));
        }

        if (Ground == null)
            Ground = MapContentLoader.Instance.LoadGround(wanted);
        if (ShowsTournament || isTheme)
            State.ShowEpisode(1);
        SetUpGround();
        yield return Wait.Frame;
    }

    /// <summary>The name of the ground's template in content/templates/Map.</summary>
    private string GroundNameOf(int episode, bool isTheme)
    {
        if (ShowsTournament)
            return "EpisodeContainer-1-" + UserProfile.PlayedEventName;
        return isTheme ? $"EpisodeScreen-Content-{episode}-SPL" : MapContentLoader.RoadGroundName;
    }

    /// <summary>Shows the ground that the player has left, unless another one is about to come.</summary>
    private void ShowLastGround()
    {
        if (Ground != null && Ground.Name == GroundNameOf(State.EpisodeNumber, State.IsTheme))
            Ground.SetActive(true);
    }

    private IEnumerator<Wait> RemoveGround(SceneObject lastGround, int episode, bool waits)
    {
        if (waits)
            yield return Wait.Seconds(LeaveTime);
        State.ShowEpisode(episode);
        // The road's ground is large, and comes back unchanged.
        if (lastGround != null && lastGround.Name == MapContentLoader.RoadGroundName)
            lastGround.SetActive(false);
        else if (lastGround != null)
            Destroy(lastGround);
        Ground = null;
        LevelButtonRoot = null;
        PlayerPin = null;
        yield return Wait.Frame;
    }

    /// <summary>Removes the ground at once: the next return loads its own.</summary>
    public void DropGround()
    {
        if (Ground != null)
            Destroy(Ground);
        Ground = LevelButtonRoot = null;
        PlayerPin = null;
    }

    private static bool IsThemeComplete => Settings.GetInt("ThemeEpisodeCompelte_" + UserProfile.CurrentSeason) == 1;

    /// <summary>Once, after the first level that was won in a theme, an arrow shows the way back to the road.</summary>
    private void PointAtThemeExit()
    {
        const string shownKey = "eventExitHighlighted";
        if (!isAfterWonLevel || Settings.GetInt(shownKey) != 0)
            return;
        Settings.SetInt(shownKey, 1);
        Object.ShowPart("SafeArea/btn-eventExit/arrow-img", true);
    }

    /// <summary>
    /// Puts the ground in its place, and finds its level buttons and the pin. Can be repeated at any time.
    /// </summary>
    private void SetUpGround()
    {
        if (Ground == null)
            return;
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

        LevelButtonRoot = content.Find(
            State.IsTheme ? "Episode-Level-Data"
            : ShowsTournament ? "container/Episode-Level-Data"
            : "EpisodeContainer/LevelContainer"
        );
        // EnsureEpisode marks a tournament without records as a theme, but its ground is built like that of others.
        if (LevelButtonRoot == null)
            LevelButtonRoot = content.Find("container/Episode-Level-Data");
        if (LevelButtonRoot == null)
            return;
        PlayerPin = LevelButtonRoot.Find("MovingObject") is { } pin ? pin.Get<PlayerPin>() : null;
        if (UserProfile.PlayedEventName != UserProfile.CurrentSeason)
            LevelButtonRoot.ShowPart("Treasure_Box_Animation", false);
    }

    /// <summary>
    /// A long upright window has no room for the sides of the ten levels. A wide one would show what lies beyond them.
    /// </summary>
    private void SetGroundWidth()
    {
        var content = Ground!;
        var isNarrow =
            content.Name == TenLevelGroundName
            && !OrientationDetector.IsLandscape
            && OrientationDetector.Instance.Tallness == 2;
        content.LocalScale = new Vector3(isNarrow ? NarrowTen : 1, 1, 1);
    }

    private SceneObject? LevelButtonOf(int level) =>
        LevelButtonRoot == null ? null : LevelButtonRoot.Find($"Level-{level}");

    // ---- Places on it ----

    /// <summary>
    /// Moves the pivot of the ground, around which it is scaled, to a point. The ground itself stays where it is.
    /// </summary>
    public void MovePivot(Vector2 position)
    {
        if (Ground is not { Rect: { } rect } || Ground.Get<Canvas>() != null)
            return;
        var size = rect.Size * new Vector2(Ground.LocalScale.X, Ground.LocalScale.Y);
        var pivot = (position - rect.AnchoredPosition) / size + rect.Pivot;
        var movesBothWays = ScreenShape.Instance.IsPhone || OrientationDetector.IsLandscape;
        rect.Pivot = movesBothWays ? pivot : rect.Pivot with { X = pivot.X };
        rect.AnchoredPosition = movesBothWays ? position : rect.AnchoredPosition with { X = position.X };
    }

    /// <summary>
    /// Puts an empty object of the screen where the button is, so that its place can be read in the units of the
    /// screen.
    /// </summary>
    private SceneObject? MarkPlace(SceneObject button)
    {
        if (Object.Find("SafeArea/positionObject") is not { } point)
            return null;
        point.Position = button.Position with { Z = 0 };
        return point;
    }

    /// <summary>A theme's ground glides to its middle, but not beyond its edges.</summary>
    private void SlideThemeHome()
    {
        if (Ground == null)
            return;
        var content = Ground;
        var view = content.Get<ScrollView>();
        var from = content.Position;
        var isUpright = !ScreenShape.Instance.IsPhone && !OrientationDetector.IsLandscape;
        content.DoValue(0, 1, 0.2f, share =>
        {
            var place = Vector3.Lerp(from, Vector3.Zero, share);
            var normal = view == null ? new Vector2(0.5f) : view.NormalizedPosition;
            // Beyond 0 or 1 the view shows what lies behind an edge.
            var keepsX = normal.X is < 0 or > 1;
            var keepsY = normal.Y is < 0 or > 1 || isUpright;
            content.Position = new Vector3(
                keepsX ? content.Position.X : place.X,
                keepsY ? content.Position.Y : place.Y,
                content.Position.Z
            );
        });
    }
}
