using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Counts for the leagues' tournaments what the player does on the board: special sweets that they make, called blasts,
/// and stars.
/// </summary>
public sealed partial class EventCounts
{
    /// <summary>The template in GamePlay of the star that flies to the tournament's box.</summary>
    private const string LeagueStar = "star-league";

    private const string BlastEffect = "tournament_collection";

    private const float BlastEffectHeight = 7;

    internal void CountForBlastTournament(float blasts, Cell cell)
    {
        if (IsWon || !CountsBlasts)
            return;
        BlastCount += blasts;
        BlastTournamentController.Instance.ShowLevelScore(BlastCount);
        if (cell.Piece == null)
            EffectOver(cell, BlastEffect, BlastEffectHeight);
        else
            AttachEffect(cell.Piece, BlastEffect, BlastEffectHeight);
        StartClip(BoardClips.Instance.BlastsCounted, limit: true);
    }

    // ---- Stars ----

    internal bool IsStarCounted() => CountsStars && Board.NewStars.AreBest;

    /// <summary>Lets a star sparkle that the player has just won, and sends it to the tournament's box.</summary>
    /// <param name="panel">The level's head, which has the stars.</param>
    /// <param name="middle">Where the new star stands.</param>
    internal void CountStar(SceneObject panel, Vector3 middle)
    {
        var sparkle = StarFigures.FindOrMake(panel, StarFigures.Sparkle);
        if (sparkle != null)
        {
            sparkle.Position = middle;
            sparkle.SetActive(true);
        }

        SendToLeague(panel, middle, Board.Score.Stars);
    }

    /// <summary>
    /// The stars count when the new one has reached the box, or at once if there is no box to fly to.
    /// </summary>
    private static void SendToLeague(SceneObject panel, Vector3 middle, int stars)
    {
        var box = LevelScreen.Instance!.LeagueProgressContainer;
        var star = StarFigures.FindOrMake(panel, LeagueStar);
        if (star == null || box == null || !box.ActiveInTree)
        {
            ShowPointsOfStars(stars);
            return;
        }

        // In front of the star that stays.
        star.Position = middle with { Z = middle.Z - 0.2f };
        star.LocalScale = Vector3.One;
        star.SetActive(true);
        star.Require<LeagueStarFlight>().StartAnimation(box.Require("img-bg/img-star"), () => ShowPointsOfStars(stars));
    }

    /// <summary>
    /// The box adds the points of this level to those that the player has. Stars that are stored with the level's
    /// record are among these already.
    /// </summary>
    private static void ShowPointsOfStars(int stars)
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
