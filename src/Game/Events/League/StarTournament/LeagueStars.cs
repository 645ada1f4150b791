using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts the stars that a level brings for the leagues' tournament: each new one flies to the tournament's box.
/// </summary>
internal static class LeagueStars
{
    /// <summary>The template in GamePlay of the star that flies.</summary>
    private const string FlyingStar = "star-league";

    /// <summary>How far the flying star lies in front of the one that stays.</summary>
    private const float InFront = 0.2f;

    /// <summary>Lets a star sparkle that the player has just won, and sends it to the box.</summary>
    /// <param name="panel">The panel with the moves and goals, which holds the stars.</param>
    /// <param name="middle">Where the new star stands.</param>
    /// <param name="stars">All stars that the level has brought by now.</param>
    internal static void CountNewest(SceneObject panel, Vector3 middle, int stars)
    {
        var sparkle = StarFigures.FindOrMake(panel, StarFigures.Sparkle);
        if (sparkle != null)
        {
            sparkle.Position = middle;
            sparkle.SetActive(true);
        }

        var box = LevelScreen.Instance!.LeagueProgressContainer;
        var star = StarFigures.FindOrMake(panel, FlyingStar);
        // Without a box to fly to, the stars count at once.
        if (star == null || box == null || !box.ActiveInTree)
        {
            ShowPoints(stars);
            return;
        }

        star.Position = middle with { Z = middle.Z - InFront };
        star.LocalScale = Vector3.One;
        star.SetActive(true);
        star.Require<LeagueStarFlight>().StartAnimation(box.Require("img-bg/img-star"), () => ShowPoints(stars));
    }

    /// <summary>
    /// The box adds the points of this level to those that the player has. Once the win is recorded, its stars are
    /// among the latter, and no longer count as new here.
    /// </summary>
    private static void ShowPoints(int stars)
    {
        var newStars = Math.Max(stars - StoredStars(), 0);
        StarTournamentController.Instance.ShowLevelScore(newStars * StarCredits.PointsOfStar);
    }

    private static int StoredStars()
    {
        if (UserProfile.Instance == null)
            return 0;
        var record = LevelRecords.Find(UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        return record?.LevelStar ?? 0;
    }
}
