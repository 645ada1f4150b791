using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows in the result of a won level how many points the player has in the tournaments that are running. Each has a
/// box, which is hidden while its tournament doesn't run.
/// </summary>
internal static class TournamentPoints
{
    /// <summary>Special levels of a season bring no points for stars and blasts.</summary>
    private static bool HasLeaguePoints => MapController.Instance != null && !LevelScreen.IsSeasonLevel;

    internal static void ShowStars(SceneObject? box)
    {
        var stars = StarTournamentController.Instance;
        var isRunning = stars.IsRunning && StarTournamentClock.Instance.RemainingTime > 0;
        Show(box, HasLeaguePoints && isRunning, stars.OwnScore);
    }

    internal static void ShowBlasts(SceneObject? box)
    {
        var blasts = BlastTournamentController.Instance;
        var isRunning = blasts.IsRunning && BlastTournamentClock.Instance.RemainingTime > 0;
        Show(box, HasLeaguePoints && isRunning, blasts.OwnScore);
    }

    internal static void ShowGhosts(SceneObject? box)
    {
        var ghosts = GhostTournamentController.Instance;
        var isRunning = ghosts.IsRunning && GhostTournamentClock.Instance.RemainingTime > 0;
        Show(box, isRunning, ghosts.OwnScore);
    }

    /// <param name="box">Has the points in its part "Text-Score".</param>
    private static void Show(SceneObject? box, bool isShown, int points)
    {
        if (box == null)
            return;
        box.SetActive(isShown);
        if (isShown)
            box.Require("Text-Score").Require<TextView>().Text = points.ToString(CultureInfo.InvariantCulture);
    }
}
