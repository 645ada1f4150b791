using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The lines of <see cref="EditionSection"/> for the map with the road.</summary>
internal static class EditionsOnMap
{
    private static MapController Map => MapController.Instance!;

    internal static IEnumerable<DeveloperLine> Lines()
    {
        if (!MapScreen.IsLoaded || !Map.Object.ActiveInTree || !Map.ShowsRoad)
            yield break;
        yield return new DeveloperLine("The buttons beside the road", "slide in", SlideButtonsIn);
        yield return new DeveloperLine("The road, for new players", "show", ShowRoad);
        yield return new DeveloperLine("The map before the first level", "show", ShowMapBeforeLevel);
    }

    private static void SlideButtonsIn() => Map.Object.Require<MapEntrance>().SlideButtonsIn();

    private static void ShowRoad() => Map.StartRoutine(RoadPreview.Show(Map));

    /// <summary>The map closes meanwhile, and would take a routine of its own along.</summary>
    private static void ShowMapBeforeLevel() => ScreenStack.Instance.StartRoutine(MapPreview.ShowBeforeLevel());
}
