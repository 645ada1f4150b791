namespace Pelloria.Game;

/// <summary>
/// Ends the introduction on the map. In this edition no level is introductory; only the developer panel comes here.
/// </summary>
public partial class MapController
{
    /// <summary>Lets the stars of the introductory level fly to the first level of the road.</summary>
    public void ShowIntroductionStars()
    {
        if (IntroductionStars.Instance != null && Introduction.IsOnMap)
            IntroductionStars.Instance.StartFlight();
        else
            GoOnAfterIntroduction();
    }

    /// <summary>The stars have landed: the window of the next level opens, unless other news come first.</summary>
    public void GoOnAfterIntroduction()
    {
        QueueNews();
        if (ShowsRoad)
            PlaceGiftBoxes(delay: 0.5f, shouldAnimate: false);
    }
}
