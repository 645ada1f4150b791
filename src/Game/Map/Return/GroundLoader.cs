using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads, places and removes the ground of the map, the large picture with the level buttons. There is one for the
/// whole road, and one for each tournament and each season ("theme") with levels of its own.
/// </summary>
internal sealed class GroundLoader(MapController map)
{
    private const string TenLevelName = "EpisodeContainer-1-Level_10",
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

    /// <summary>The part of <see cref="Shown"/> that holds its level buttons and the player's pin.</summary>
    public SceneObject? LevelButtonRoot { get; private set; }

    public PlayerPin? PlayerPin { get; private set; }

    /// <summary>The name of the template in content/templates/Map that the map's levels need.</summary>
    private string WantedName =>
        map.ShowsTournament ? "EpisodeContainer-1-" + UserProfile.PlayedEventName
        : map.State.IsSeason ? SeasonName
        : MapContentLoader.RoadGroundName;

    /// <summary>Shows the ground of the levels that the map is to show now, in place of any other.</summary>
    public IEnumerator<Wait> SwitchGround()
    {
        var wanted = WantedName;
        if (Shown != null && Shown.Name != wanted)
            yield return map.StartRoutine(Remove(Shown));
        if (Shown == null)
            Shown = MapContentLoader.Instance.LoadGround(wanted);
        // An event has one episode only.
        if (!map.ShowsRoad)
            map.State.ShowEpisode(1);
        SetUp();
        yield return Wait.Frame;
    }

    /// <summary>Shows the ground that the player has left, unless another one is about to come.</summary>
    public void ShowLast()
    {
        if (Shown != null && Shown.Name == WantedName)
            Shown.SetActive(true);
    }

    private IEnumerator<Wait> Remove(SceneObject lastGround)
    {
        if (!map.ShowsRoad)
            yield return Wait.Seconds(LeaveTime);
        // The road's ground is large, and comes back unchanged.
        if (lastGround != null && lastGround.Name == MapContentLoader.RoadGroundName)
            lastGround.SetActive(false);
        else if (lastGround != null)
            EngineObject.Destroy(lastGround);
        Forget();
        yield return Wait.Frame;
    }

    /// <summary>Removes the ground. The next return to the map loads the one that it needs.</summary>
    public void RemoveAtOnce()
    {
        if (Shown != null)
            EngineObject.Destroy(Shown);
        Forget();
    }

    private void Forget()
    {
        Shown = null;
        LevelButtonRoot = null;
        PlayerPin = null;
    }

    /// <summary>
    /// Puts the ground in its place, and finds its level buttons and the pin. Calling this again does no harm.
    /// </summary>
    public void SetUp()
    {
        if (Shown == null)
            return;
        PutInPlace(Shown);
        LevelButtonRoot = Shown.Find(map.ShowsRoad ? RoadLevels : LevelsOfEvent);
        if (LevelButtonRoot == null)
            return;
        PlayerPin = LevelButtonRoot.Find("MovingObject") is { } pin ? pin.Get<PlayerPin>() : null;
        if (UserProfile.PlayedEventName != Seasons.Current)
            LevelButtonRoot.ShowPart("Treasure_Box_Animation", false);
    }

    private void PutInPlace(SceneObject ground)
    {
        var canvas = GameUIController.Instance.UICanvas!;
        // The road has a canvas of its own, which can be zoomed without the buttons above it.
        ground.SetParent(map.ShowsRoad ? canvas.Parent : canvas, keepWorldTransform: false);
        ground.SiblingIndex = 0;
        ground.SetActive(true);
        if (map.ShowsRoad)
            return;
        ground.LocalPosition = default;
        ground.LocalAngle = 0;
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

    public SceneObject? LevelButtonOf(int level) =>
        LevelButtonRoot == null ? null : LevelButtonRoot.Find($"Level-{level}");
}
