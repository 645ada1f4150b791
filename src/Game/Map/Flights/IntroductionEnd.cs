using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends the introduction on the map. In this edition no level is introductory; only the developer panel comes here.
/// </summary>
public sealed class IntroductionEnd : Component
{
    private static MapController Map => MapController.Instance!;

    /// <summary>Lets the stars of the introductory level fly to the first level of the road.</summary>
    public void ShowStars()
    {
        if (IntroductionStars.Instance != null && IntroductionRoute.IsOnMap)
            IntroductionStars.Instance.StartFlight();
        else
            GoOn();
    }

    /// <summary>The stars have landed: the window of the next level opens, unless other news come first.</summary>
    internal static void GoOn()
    {
        Map.Object.Require<ReturnToMap>().End();
        if (Map.ShowsRoad)
            Map.GiftBoxes.Place(delay: 0.5f, areNew: false);
    }
}
