using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads, places and removes the ground of the map, the large picture with the level buttons. There is one for the
/// whole road, and one for each tournament and each season with levels of its own.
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
    private const float LeaveTime = 0.7f;

    /// <summary>Width of the ten levels in a long upright window, as a share of their usual one.</summary>
    private const float NarrowTen = 0.9f;

    /// <summary>What is shown, or was shown last; null while one ground makes room for another.</summary>
    public SceneObject? Shown { get; private set; }

    private bool IsRoadShown => Shown != null && Shown.Name == MapContentLoader.RoadGroundName;

    // ---- Its parts ----

    /// <summary>Holds the level buttons and the player's pin.</summary>
    public SceneObject? LevelButtonRoot => FindOn(Shown, IsRoadShown ? RoadLevels : LevelsOfEvent);

    public PlayerPin? PlayerPin => FindOn(LevelButtonRoot, "MovingObject") is { } pin ? pin.Get<PlayerPin>() : null;

    public SceneObject? LevelButtonOf(int level) => FindOn(LevelButtonRoot, $"Level-{level}");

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
        if (Shown != null && Shown.Name == WantedName)
            Shown.SetActive(true);
    }

    /// <summary>Shows the ground that the map needs now, in place of any other.</summary>
    public IEnumerator<Wait> SwitchGround()
    {
        var wanted = WantedName;
        var isOtherShown = Shown != null && Shown.Name != wanted;
        if (isOtherShown)
        {
            if (wanted != MapContentLoader.RoadGroundName)
                yield return Wait.Seconds(LeaveTime);
            Remove();
            yield return Wait.Frame;
        }

        if (Shown == null)
            Shown = MapContentLoader.Instance.LoadGround(wanted);
        PutInPlace();
        yield return Wait.Frame;
    }

    /// <summary>Takes the ground away. The next return to the map brings the one that it needs.</summary>
    public void Remove()
    {
        // The road's ground is large, and comes back unchanged.
        if (IsRoadShown)
            Shown!.SetActive(false);
        else if (Shown != null)
            EngineObject.Destroy(Shown);
        Shown = null;
    }

    // ---- Its place ----

    /// <summary>Puts the ground where it belongs, also after the player has scrolled it.</summary>
    public void PutInPlace()
    {
        if (Shown == null)
            return;
        var canvas = GameUIController.Instance.UICanvas!;
        // The road has a canvas of its own, which can be zoomed without the buttons above it.
        Shown.SetParent(IsRoadShown ? canvas.Parent : canvas, keepWorldTransform: false);
        Shown.SiblingIndex = 0;
        Shown.SetActive(true);
        if (IsRoadShown)
            return;
        Shown.LocalPosition = default;
        Shown.LocalAngle = 0;
        FitWidth();
    }

    /// <summary>
    /// A long upright window has no room for the sides of the ten levels. A wide one would show what lies beyond them.
    /// </summary>
    public void FitWidth()
    {
        if (Shown == null)
            return;
        var isNarrow =
            Shown.Name == TenLevelName
            && !OrientationDetector.IsLandscape
            && DeviceScreen.Tallness == Tallness.ExtraTall;
        Shown.LocalScale = new Vector3(isNarrow ? NarrowTen : 1, 1, 1);
    }
}
