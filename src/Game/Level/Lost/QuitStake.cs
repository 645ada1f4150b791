using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says what the player would lose by giving up the level, for the window that asks whether to do so.
/// </summary>
internal static class QuitStake
{
    /// <summary>The level belongs to the tournament over five levels in a row.</summary>
    internal static bool IsInFiveLevels => !LevelScreen.IsOrdinaryLevel && TimedEvents.Instance.HasFiveLevels;

    /// <summary>Shows the crown for several wins in a row if it would be lost, and otherwise the heart.</summary>
    /// <param name="crown">Has a picture for each crown, in its part "Trophy".</param>
    internal static void ShowCrownOrHeart(SceneObject? crown, SceneObject? heart)
    {
        var trophies = TrophyTournamentManager.Instance;
        var isCrownAtStake = trophies.BringsPowersToLevel;
        heart.SetShown(!isCrownAtStake);
        if (crown == null)
            return;
        crown.SetActive(isCrownAtStake);
        if (isCrownAtStake)
            crown.Require("Trophy").ShowCrown(trophies.CurrentCrown);
    }
}
