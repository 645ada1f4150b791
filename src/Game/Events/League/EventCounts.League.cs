using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>What counts for the leagues' tournaments on the board: blasts that the player makes, and stars.</summary>
public sealed partial class EventCounts
{
    private const string LeagueStar = "star-league";

    internal float BlastCount;
    internal bool ShowsTournamentParticles;

    internal void Forget() => (GhostCount, BlastCount) = (0, 0);

    /// <summary>The level has ended.</summary>
    internal void Leave()
    {
        Forget();
        ShowsTournamentParticles = false;
    }

    internal void CountForBlastTournament(float blasts, Cell cell)
    {
        if (IsWon || !CountsBlasts) return;
        BlastCount += blasts;
        BlastTournamentController.Instance.ShowLevelScore(BlastCount);
        if (cell.Piece == null) EffectOver(cell, "tournament_collection", 7);
        else AttachEffect(cell.Piece, "tournament_collection", 7);
        StartClip(BoardClips.Instance.BlastsCounted, limit: true);
    }

    internal bool IsStarCounted() => CountsStars && Board.Score.HasNewStars;

    /// <summary>A level that was won before counts only with what is new.</summary>
    internal void CountStar(SceneObject panel, Vector3 middle)
    {
        var sparkle = Score.StarFigure(panel, Score.StarSparkle);
        if (sparkle != null)
        {
            sparkle.Position = middle;
            sparkle.SetActive(true);
        }

        SendToLeague(panel, middle, Board.Score.Stars);
    }

    /// <summary>The box counts the star that it is given, or at once if it is not shown.</summary>
    private static void SendToLeague(SceneObject panel, Vector3 middle, int stars)
    {
        var (box, star) = (LevelScreen.Instance!.LeagueProgressContainer, Score.StarFigure(panel, LeagueStar));
        if (star == null || box == null || !box.ActiveInTree)
        {
            CountInLeague(stars);
            return;
        }

        star.Position = middle with { Z = middle.Z - 0.2f };
        star.LocalScale = Vector3.One;
        star.SetActive(true);
        star.Require<LeagueStarFlight>().StartAnimation(box.Require("img-bg/img-star"), () => CountInLeague(stars));
    }

    private static void CountInLeague(int stars)
    {
        var stored = UserProfile.Instance == null ? 0 : UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, UserProfile.PlayedEventName)?.LevelStar ?? 0;
        // The stars that the win was told with are in the sum by now. Then the level adds nothing, and the box has to hear that, too.
        StarTournamentController.Instance.ShowLevelScore(Math.Max(stars - stored, 0) * EventCredits.PointsOfStar);
    }
}
