using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the map for new players: the buttons beside the road slide in, and the road is shown up to level 9. Then the
/// map goes on as after any level. For other editions of the game; this one shows the player's level at once.
/// </summary>
internal static class RoadPreview
{
    private const int LastLevel = 9;

    /// <summary>Seconds of the way up to that level.</summary>
    private const float Time = 1;

    internal static IEnumerator<Wait> Show(MapController map)
    {
        map.Object.Require<MapEntrance>().SlideButtonsIn();
        var road = MapRoad.Instance!.Scroller;
        road.ScrollTo(LastLevel, Time);
        yield return Wait.Seconds(Time);
        road.GlideToPlayer();
        map.RestartReturn();
    }
}
