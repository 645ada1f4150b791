using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>What counts for the leagues' tournaments on the board: blasts that the player makes, and stars.</summary>
public sealed partial class EventCounts
{
    private const string LeagueStar = "star-league";

    internal float TournamentBlastCounter;
    internal bool ShowTournamentParticle;

    internal void Forget() => (SeasonTournamentCounter, TournamentBlastCounter) = (0, 0);

    /// <summary>The level has ended.</summary>
    internal void Leave()
    {
        Forget();
        ShowTournamentParticle = false;
    }

    internal void CountForBlastTournament(float blasts, BlockManager cell)
    {
        if (gameComplete || !CountsBlasts) return;
        TournamentBlastCounter += blasts;
        TournamentController.instance.onLeagueScoreUpdateInGameplay(TournamentBlastCounter);
        if (cell._Candy == null) EffectOver(cell, "tournament_collection", 7);
        else AttachEffect(cell._Candy, "tournament_collection", 7);
        StartClip(GamePlaySounds.instance.blastsCounted, limit: true);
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
        var (box, star) = (GamePlayUI.instance!.LeagueProgressContainer, Score.StarFigure(panel, LeagueStar));
        if (star == null || box == null || !box.ActiveInTree)
        {
            CountInLeague(stars);
            return;
        }

        star.Position = middle with { Z = middle.Z - 0.2f };
        star.LocalScale = Vector3.One;
        star.SetActive(true);
        var flight = star.Require<League_StarCollectGameplay>();
        flight.StarPos = box.Require("img-bg/img-star");
        flight.StartStarAnimation(() => CountInLeague(stars));
    }

    private static void CountInLeague(int stars)
    {
        var stored = UserProfile.instance == null ? 0 : UserProfile.instance.GetLevelData(UserProfile.CurrentLevel, UserProfile.RunningEvent)?.LevelStar ?? 0;
        // The stars that the win was told with are in the sum by now. Then the level adds nothing, and the box has to hear that, too.
        StarTournamentController.Instance.onLeagueScoreUpdateInGameplay(Math.Max(stars - stored, 0) * EventCredits.PointsOfStar);
    }
}
