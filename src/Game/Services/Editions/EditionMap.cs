using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the map opens, and how levels open on it, in editions of the game for telephones. They call these methods; this
/// edition shows its own way.
/// </summary>
public static class EditionMap
{
    private static MapController Map => MapController.Instance!;

    // ---- The map opens ----

    /// <summary>Lets the parts around the road slide in, and then shows the map as after a level.</summary>
    public static IEnumerator<Wait> Enter()
    {
        if (UserProfile.PlayedEventName.Length == 0)
            SlidePartsIn();
        yield return Wait.Seconds(1);
        Map.RestartReturn();
    }

    private static void SlidePartsIn()
    {
        foreach (var tween in Map.Object.Require<MapEntrance>().TweensOf("EPI-0"))
            tween.Restart();
    }

    /// <summary>Shows a new player where the road leads.</summary>
    public static void EnterWithNewPlayer()
    {
        const int shownLevel = 9;
        if (!Map.State.IsSeason)
            SlidePartsIn();
        if (Map.ShowsTournament || Map.Ground == null || Map.LevelButtonOf(shownLevel) is not { } button)
            return;
        // An empty object of the screen, from which the button's place can be read in the units of the screen.
        if (Map.Object.Find("SafeArea/positionObject") is not { } point)
            return;
        point.Position = button.Position with { Z = 0 };
        MovePivot(Map.Ground, point.AnchoredPosition);
    }

    /// <summary>
    /// Moves the pivot of a season's ground, around which it is scaled, to a point. The ground itself stays where it
    /// is. That of the road, which has a canvas of its own, needs no pivot.
    /// </summary>
    private static void MovePivot(SceneObject ground, Vector2 position)
    {
        if (ground.Rect is not { } rect || ground.Get<Canvas>() != null)
            return;
        var size = rect.Size * new Vector2(ground.LocalScale.X, ground.LocalScale.Y);
        var pivot = (position - rect.AnchoredPosition) / size + rect.Pivot;
        var movesBothWays = ScreenShape.Instance.IsPhone || OrientationDetector.IsLandscape;
        rect.Pivot = movesBothWays ? pivot : rect.Pivot with { X = pivot.X };
        rect.AnchoredPosition = movesBothWays ? position : rect.AnchoredPosition with { X = position.X };
    }

    // ---- A level has been won ----

    /// <summary>Draws a level that has just opened, and the won one before it.</summary>
    public static void ShowOpenedLevel(int levelNumber)
    {
        // The first levels are played one after the other, without the map: their buttons have missed it.
        const int introduction = 7;
        var road = MapRoad.Instance!;
        var painter = road.Object.Require<RoadPainter>();
        if (road.ButtonOf(levelNumber) is not { } button)
            return;
        var stars = LevelRecords.Road.Find(one => one.LevelNo == levelNumber - 1)?.LevelStar ?? 0;
        if (road.ButtonOf(levelNumber - 1) is { } before)
            painter.SetWonLook(before, levelNumber - 1, stars);
        var missed = levelNumber <= introduction ? levelNumber - 2 : 0;
        for (var level = 1; level <= missed; level++)
            if (road.ButtonOf(level) is { } played)
                painter.SetWonLook(played, level, stars);
        painter.SetCurrentLook(button, levelNumber);
        road.Object.Require<RoadMark>().PutAround(button);
    }

    /// <summary>Moves the player's pin to a level of an event, whose ground may be scrolled meanwhile.</summary>
    public static void MoveOverEventMap(SceneObject target)
    {
        var pin = Map.PlayerPin!.Object;
        Tween.Stop(pin);
        var start = pin.Position;
        // The third power: slow at first, and faster towards the end.
        pin.DoValue(0, 1, PinFlight.WalkTime, share =>
        {
            if (target != null)
                pin.Position = Vector3.Lerp(start, target.Position, share * share * share);
        });
    }
}
