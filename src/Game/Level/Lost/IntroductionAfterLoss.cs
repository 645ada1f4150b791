using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Leads new players who have lost the first level back into the introduction of the game, which continues on the map.
/// After a second loss it ends.
/// </summary>
internal static class IntroductionAfterLoss
{
    /// <summary>Does nothing after any other level than the first.</summary>
    internal static void Continue()
    {
        var map = MapController.Instance;
        if (UserProfile.CurrentLevel != 1 || map == null || UserProfile.PlayedEventName.Length > 0)
            return;
        map.Object.LocalScale = Vector3.One;
        // The first loss has brought the introduction onto the map, where it still is.
        var isSecondLoss = IntroductionProgress.IsOnMap;
        if (isSecondLoss)
            End(map);
        else
            IntroductionProgress.StartOnMap();
    }

    private static void End(MapController map)
    {
        IntroductionProgress.EndOnMap();
        PhoneSettings.SetIntroductionStep(IntroductionStep.Ended);
        // The map has waited for the end of the introduction before it shows what is new.
        if (map.Object.ActiveInTree)
            map.RestartReturn();
    }
}
