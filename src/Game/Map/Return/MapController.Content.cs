using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads, places and removes the ground of the map, the large picture with the level buttons. There is one for the
/// whole road, and one for each tournament and each season ("theme") with levels of its own.
/// </summary>
public partial class MapController
{
    private const string TenLevelGroundName = "EpisodeContainer-1-Level_10",
        SeasonGroundName = "EpisodeScreen-Content-1-SPL";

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
    private IEnumerator<Wait> EnsureEpisode()
    {
        if (UserProfile.LevelRecords.Count == 0)
        {
            UserProfile.Instance.LoadLevelRecords();
            yield return Wait.Frame;
            State = new MapState();
        }

        if (State.EpisodeNumber == 0)
            State.ShowEpisode(NewestEpisode);
        yield return Wait.Frame;
    }

    private static int NewestEpisode => UserProfile.Instance.Episodes.NumberOf(UserProfile.LastUnlockedLevel, "");

    /// <summary>Makes the map show the ground of its levels, in place of any other.</summary>
    public IEnumerator<Wait> PrepareGround()
    {
        if (!ShowsTournament)
            SwitchSeason(State.IsSeason);
        var wanted = GroundName;
        if (Ground != null && Ground.Name != wanted)
            yield return StartRoutine(RemoveGround(Ground));
        if (Ground == null)
            Ground = MapContentLoader.Instance.LoadGround(wanted);
        // An event has one episode only.
        if (!ShowsRoad)
            State.ShowEpisode(1);
        SetUpGround();
        yield return Wait.Frame;
    }

    /// <summary>The name of the ground's template in content/templates/Map.</summary>
    private string GroundName =>
        ShowsTournament ? "EpisodeContainer-1-" + UserProfile.PlayedEventName
        : State.IsSeason ? SeasonGroundName
        : MapContentLoader.RoadGroundName;

    /// <summary>Shows the ground that the player has left, unless another one is about to come.</summary>
    private void ShowLastGround()
    {
        if (Ground != null && Ground.Name == GroundName)
            Ground.SetActive(true);
    }

    private IEnumerator<Wait> RemoveGround(SceneObject lastGround)
    {
        if (!ShowsRoad)
            yield return Wait.Seconds(LeaveTime);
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

    /// <summary>
    /// Puts the ground in its place, and finds its level buttons and the pin. Can be repeated at any time.
    /// </summary>
    private void SetUpGround()
    {
        if (Ground == null)
            return;
        var canvas = GameUIController.Instance.UICanvas!;
        var isOnRoad = ShowsRoad;
        // The road has a canvas of its own, which can be zoomed without the buttons above it.
        Ground.SetParent(isOnRoad ? canvas.Parent : canvas, false);
        Ground.SiblingIndex = 0;
        Ground.SetActive(true);
        if (!isOnRoad)
        {
            Ground.LocalPosition = default;
            Ground.LocalAngle = 0;
            SetGroundWidth();
        }

        LevelButtonRoot = Ground.Find(LevelButtonPath);
        if (LevelButtonRoot == null)
            return;
        PlayerPin = LevelButtonRoot.Find("MovingObject") is { } pin ? pin.Get<PlayerPin>() : null;
        if (UserProfile.PlayedEventName != Seasons.Current)
            LevelButtonRoot.ShowPart("Treasure_Box_Animation", false);
    }

    /// <summary>As in the grounds of content/templates/Map.</summary>
    private string LevelButtonPath => ShowsRoad ? "EpisodeContainer/LevelContainer" : "container/Episode-Level-Data";

    /// <summary>
    /// A long upright window has no room for the sides of the ten levels. A wide one would show what lies beyond them.
    /// </summary>
    private void SetGroundWidth()
    {
        var isNarrow =
            Ground!.Name == TenLevelGroundName
            && !OrientationDetector.IsLandscape
            && OrientationDetector.Instance.Tallness == 2;
        Ground.LocalScale = new Vector3(isNarrow ? NarrowTen : 1, 1, 1);
    }

    private SceneObject? LevelButtonOf(int level) =>
        LevelButtonRoot == null ? null : LevelButtonRoot.Find($"Level-{level}");
}
