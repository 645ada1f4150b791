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
        yield return new DeveloperLine("The buttons beside the road", "slide in", Map.Object.Require<MapEntrance>().SlideButtonsIn);
        yield return new DeveloperLine("The road, for new players", "show", () => Map.StartRoutine(RoadPreview.Show(Map)));
        // The map closes meanwhile, and with it all that it does.
        yield return new DeveloperLine("The map before the first level", "show", () => ScreenStack.Instance.StartRoutine(MapPreview.ShowBeforeLevel()));
    }
}
