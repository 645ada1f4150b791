using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows in the result of a won level how many points the player has in the tournaments that are running.
/// </summary>
public abstract partial class WonWindow
{
    /// <summary>A box for each tournament, with the player's points in its part "Text-Score".</summary>
    public SceneObject? StarTournamentContainer,
        BlastTournamentContainer,
        GhostTournamentContainer;

    private void ShowTournaments()
    {
        var isOnRoad = MapController.Instance != null && !LevelScreen.IsSeasonLevel;
        var (stars, blasts, ghosts) = (
            StarTournamentController.Instance,
            BlastTournamentController.Instance,
            GhostTournamentController.Instance
        );
        var areStarsCollected = stars.IsRunning && StarTournamentClock.Instance.RemainingTime > 0;
        var areBlastsCollected = blasts.IsRunning && BlastTournamentClock.Instance.RemainingTime > 0;
        var areGhostsCollected = ghosts.IsRunning && GhostTournamentClock.Instance.RemainingTime > 0;
        ShowPoints(StarTournamentContainer, isOnRoad && areStarsCollected, stars.OwnScore);
        ShowPoints(BlastTournamentContainer, isOnRoad && areBlastsCollected, blasts.OwnScore);
        ShowPoints(GhostTournamentContainer, areGhostsCollected, ghosts.OwnScore);
    }

    private static void ShowPoints(SceneObject? box, bool isShown, int points)
    {
        if (box == null)
            return;
        box.SetActive(isShown);
        if (isShown)
            box.Require("Text-Score").Require<TextView>().Text = points.ToString(CultureInfo.InvariantCulture);
    }
}
