using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Leads new players who have lost the level that introduces the game back into the introduction, which continues on
/// the map until that closes.
/// </summary>
internal static class IntroductionAfterLoss
{
    /// <summary>
    /// Does nothing after any other level: the map would keep back its news for an introduction that nobody sees.
    /// </summary>
    internal static void Continue()
    {
        var map = MapController.Instance;
        if (!LevelScreen.IsIntroLevel || map == null)
            return;
        map.Object.LocalScale = Vector3.One;
        // Never so in this edition: the map has closed for this level, which ends the introduction there.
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
