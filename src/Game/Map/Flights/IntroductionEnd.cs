using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends the introduction of the game, once its stars have landed on the map: from then on the map does what it does
/// after any level.
/// </summary>
internal static class IntroductionEnd
{
    /// <summary>Seconds until gift boxes are placed on the road.</summary>
    private const float GiftDelay = 0.5f;

    private static MapController Map => MapController.Instance!;

    /// <param name="newestLevel">The player's newest level when the introduction began. New players go on to the next
    /// one: its window opens.</param>
    internal static void ContinueOnMap(int newestLevel)
    {
        var isNewPlayer = newestLevel <= 1;
        if (isNewPlayer)
        {
            UserProfile.SetCurrentLevel(newestLevel + 1);
            Map.State.OpenLevelWindowLater();
        }

        IntroductionProgress.EndOnMap();
        Map.Object.Require<ReturnToMap>().End();
        if (Map.ShowsRoad)
            Map.GiftBoxes.Place(GiftDelay, areNew: false);
    }

    /// <summary>
    /// Removes the stars and the portal, and allows what the introductory level had forbidden: to use powers, and to
    /// turn the window.
    /// </summary>
    internal static void CleanUp()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.EnablePowers();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
        IntroDecoration.Remove();
    }
}
