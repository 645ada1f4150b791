using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads, places and removes the ground of the map, the large picture with the level buttons. There is one for the
/// whole road, one for each of the two tournaments with levels of their own, and one for the season.
/// </summary>
internal sealed class GroundLoader(MapController map)
{
    /// <summary>Templates in content/templates/Map: those of tournaments end in the tournament's name.</summary>
    private const string TournamentPrefix = "EpisodeContainer-1-",
        TenLevelName = TournamentPrefix + "Level_10",
        SeasonName = "EpisodeScreen-Content-1-SPL";

    /// <summary>The parts with the level buttons, in the templates of the road and of events.</summary>
    private const string RoadLevels = "EpisodeContainer/LevelContainer",
        LevelsOfEvent = "container/Episode-Level-Data";

    /// <summary>Seconds for which the old ground stays before that of an event takes its place.</summary>
    internal const float LeaveTime = 0.7f;

    /// <summary>Width of the ten levels in a long upright window, as a share of their usual one.</summary>
    private const float NarrowTen = 0.9f;

    /// <summary>
    /// What is shown, or was shown last. Null after <see cref="Remove"/>, until a return to the map has brought the
    /// next one.
    /// </summary>
    public SceneObject? Ground { get; private set; }

    private bool IsRoadShown => Ground != null && Ground.Name == MapContentLoader.RoadGroundName;

    // ---- Its parts ----

    /// <summary>Holds the level buttons and the player's pin.</summary>
    public SceneObject? LevelButtonRoot => FindOn(Ground, IsRoadShown ? RoadLevels : LevelsOfEvent);

    public PlayerPin? PlayerPin => FindOn(LevelButtonRoot, "MovingObject") is { } pin ? pin.Get<PlayerPin>() : null;

    public SceneObject? FindLevelButton(int level) => FindOn(LevelButtonRoot, $"Level-{level}");

    private static SceneObject? FindOn(SceneObject? whole, string part) => whole == null ? null : whole.Find(part);

    // ---- From one ground to another ----

    /// <summary>The template with the levels that the map is to show now.</summary>
    private string WantedName =>
        map.ShowsTournament ? TournamentPrefix + UserProfile.PlayedEventName
        : map.State.IsSeason ? SeasonName
        : MapContentLoader.RoadGroundName;

    /// <summary>Shows the ground that the player has left, unless another one is about to come.</summary>
    public void ShowLast()
    {
        if (Ground != null && Ground.Name == WantedName)
            Ground.SetActive(true);
    }

    /// <summary>
    /// Shows the ground that the map needs now, in place of any other. The return to the map waits for this in its own
    /// routine. So both end if the player leaves for another map meanwhile.
    /// </summary>
    public IEnumerable<Wait> SwitchGround()
    {
        var wanted = WantedName;
        var isOtherShown = Ground != null && Ground.Name != wanted;
        if (isOtherShown)
        {
            if (wanted != MapContentLoader.RoadGroundName)
                yield return Wait.Seconds(LeaveTime);
            Remove();
            yield return Wait.Frame;
        }

        if (Ground == null)
            Ground = MapContentLoader.Instance.LoadGround(wanted);
        PutInPlace();
        yield return Wait.Frame;
    }

    /// <summary>Takes the ground away. The next return to the map brings the one that it needs.</summary>
    public void Remove()
    {
        // The road's ground is large, and comes back unchanged.
        if (IsRoadShown)
            Ground!.SetActive(false);
        else if (Ground != null)
            EngineObject.Destroy(Ground);
        Ground = null;
    }

    // ---- Its place ----

    /// <summary>Puts the ground in its place, behind the buttons of the map, and shows it.</summary>
    public void PutInPlace()
    {
        if (Ground == null)
            return;
        var canvas = GameUIController.Instance.UICanvas!;
        // The road has a canvas of its own, which can be zoomed without the buttons above it.
        Ground.SetParent(IsRoadShown ? canvas.Parent : canvas, keepWorldTransform: false);
        Ground.SiblingIndex = 0;
        Ground.SetActive(true);
        if (IsRoadShown)
            return;
        Ground.LocalPosition = default;
        Ground.LocalAngle = 0;
        FitWidth();
    }

    /// <summary>
    /// Makes the map of the ten levels a little narrower in a long upright window. In a wide one that would show its
    /// edges.
    /// </summary>
    public void FitWidth()
    {
        if (Ground == null)
            return;
        var isNarrow =
            Ground.Name == TenLevelName
            && !OrientationDetector.IsLandscape
            && DeviceScreen.Tallness == Tallness.ExtraTall;
        Ground.LocalScale = new Vector3(isNarrow ? NarrowTen : 1, 1, 1);
    }
}
