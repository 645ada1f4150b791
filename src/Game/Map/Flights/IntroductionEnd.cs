using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows how the introduction of a new player ends on the map: <see cref="IntroductionStars"/> fly to level 1, and the
/// map goes on as after any other level. In this edition no level is introductory; only the developer panel comes here.
/// </summary>
public sealed class IntroductionEnd : Component
{
    private static MapController Map => MapController.Instance!;

    /// <summary>Lets the stars fly, if there are any.</summary>
    public void ShowStars()
    {
        if (IntroductionStars.Instance != null && IntroductionRoute.IsOnMap)
            IntroductionStars.Instance.StartFlight();
        else
            ResumeMap();
    }

    /// <summary>The stars have landed: the window of the next level opens, unless other news come first.</summary>
    internal static void ResumeMap()
    {
        Map.Object.Require<ReturnToMap>().End();
        if (Map.ShowsRoad)
            Map.GiftBoxes.Place(delay: 0.5f, areNew: false);
    }
}
