using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows in the result of a won level how many points the player has in the tournaments that are running. Each has a
/// box, which is hidden while its tournament doesn't run.
/// </summary>
internal static class TournamentPoints
{
    /// <param name="stars">The box for the tournament of stars; the others in the same way.</param>
    internal static void Show(SceneObject? stars, SceneObject? blasts, SceneObject? ghosts)
    {
        ShowStars(stars);
        ShowBlasts(blasts);
        ShowGhosts(ghosts);
    }

    /// <summary>Levels of a season bring no points for stars and blasts.</summary>
    private static bool HasLeaguePoints => MapController.Instance != null && !LevelScreen.IsSeasonLevel;

    private static void ShowStars(SceneObject? box)
    {
        var stars = StarTournamentController.Instance;
        var isRunning = stars.IsRunning && StarTournamentClock.Instance.RemainingTime > 0;
        ShowPoints(box, HasLeaguePoints && isRunning, stars.PlayerScore);
    }

    private static void ShowBlasts(SceneObject? box)
    {
        var blasts = BlastTournamentController.Instance;
        var isRunning = blasts.IsRunning && BlastTournamentClock.Instance.RemainingTime > 0;
        ShowPoints(box, HasLeaguePoints && isRunning, blasts.PlayerScore);
    }

    private static void ShowGhosts(SceneObject? box)
    {
        var ghosts = GhostTournamentController.Instance;
        var isRunning = ghosts.IsRunning && GhostTournamentClock.Instance.RemainingTime > 0;
        ShowPoints(box, isRunning, ghosts.PlayerScore);
    }

    /// <param name="box">Has the points in its part "Text-Score".</param>
    private static void ShowPoints(SceneObject? box, bool isShown, int points)
    {
        if (box == null)
            return;
        box.SetActive(isShown);
        if (isShown)
            box.Require("Text-Score").Require<TextView>().Text = points.ToString(CultureInfo.InvariantCulture);
    }
}
