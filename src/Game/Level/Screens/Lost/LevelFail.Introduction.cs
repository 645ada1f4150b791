using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads new players who have lost the first level back into the introduction of the game.</summary>
public sealed partial class LevelFail
{
    /// <summary>
    /// A new player who loses the first level goes on to the map all the same, where the introduction continues. After
    /// a second loss it ends.
    /// </summary>
    private static void LeadIntroductionOn()
    {
        var map = MapController.Instance;
        if (UserProfile.CurrentLevel != 1 || map == null || UserProfile.PlayedEventName.Length > 0)
            return;
        map.Object.LocalScale = Vector3.One;
        if (!Introduction.IsOnMap)
        {
            Introduction.BeginOnMap();
            return;
        }

        const int goesOnFromMap = 2;
        Introduction.EndOnMap();
        Settings.SetInt(TournamentPin.IntroducedKey, goesOnFromMap);
        if (map.Object.ActiveInTree)
            map.RestartReturn();
    }
}
