using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The score of the level, the bar it fills and the stars on it.</summary>
public sealed partial class Score : PartOfBoard
{
    internal const int MaxStars = 3;

    [PerMove]
    private int powerMultiplier = 1;

    private int levelScore, announcedStars, starsInLevel, targetScore = -1;
    private bool isRevealed;

    /// <summary>Scores of the first, second and third star, and where their marks stand on the bar, in percent.</summary>
    private int[] starScores = [0, 0, 0];

    private float[] starMarks = [0, 0, 0];

    /// <summary>The score at the right end of the star bar.</summary>
    private int barEndScore;

    public int Points => levelScore;

    public int Stars => starsInLevel;

    internal int Target => targetScore;

    internal bool IsRevealed => isRevealed;

    internal void Read(LevelDocument level)
    {
        starScores = [.. level.Scores("Star")];
        if (starScores.Length != MaxStars) throw new LevelException("Star", "needs three scores");
    }

    internal void SetTarget(int points) => targetScore = points;

    /// <summary>Where the marks of the stars stand on the bar. The third star stands a little before its end.</summary>
    /// <returns>In percent.</returns>
    internal IReadOnlyList<float> PlaceMarks()
    {
        LevelReader.Complete(starScores);
        barEndScore = Math.Max((int)(starScores[2] / 0.9f), 1);
        for (var i = 0; i < starScores.Length; i++) starMarks[i] = (int)(starScores[i] * 100L / barEndScore);
        return starMarks;
    }

    /// <param name="starsBefore">What the player had from this level.</param>
    internal void Begin(int starsBefore) => (levelScore, earlierStars) = (0, starsBefore);

    /// <summary>From the first match on the player sees the points.</summary>
    internal void Reveal() => isRevealed = true;

    /// <summary>What a power does brings more, until the move ends.</summary>
    internal void Multiply(int factor) => powerMultiplier = factor;

    /// <summary>Points of the start show only when the first match has been cleared.</summary>
    internal void AddScore(int addition)
    {
        levelScore = (int)Math.Min(levelScore + (long)addition * powerMultiplier, int.MaxValue);
        var screen = LevelScreen.Instance;
        if (screen != null && screen.ScoreText != null)
            screen.ScoreText.Text = isRevealed ? levelScore.ToString("##,#", CultureInfo.InvariantCulture) : "0";
        if (isRevealed) FillStarBar();
    }

    /// <summary>At the end of a move: more for several of a kind.</summary>
    internal void AddBonuses()
    {
        var points = Board.Cages.TakeBonus() + Board.Ovens.TakeBonus() + Board.SpreadJams.TakeBonus() + Board.Clouds.TakeBonus();
        if (points > 0) AddPoints(points);
    }

    private void FillStarBar()
    {
        var (stars, filled) = StarsFor(levelScore);
        starsInLevel = Math.Max(starsInLevel, stars);
        var bar = StarBar;
        if (bar != null) Tween.Value(bar.FillAmount, filled, 1, SetStarBar, Object).SetEase(Ease.Linear);
        AnnounceStars();
    }

    private void SetStarBar(float barValue)
    {
        var bar = StarBar;
        if (bar != null) bar.FillAmount = barValue;
    }

    /// <summary>The end of a star's flight into its place at the bar.</summary>
    private void EndStarFlight(SceneObject? star)
    {
        if (star == null) return;
        star.LocalScale = Vector3.Zero;
        if (star.Parent != null) star.Parent.ShowPart("star_levelComplete", false);
        star.Position = Vector3.Zero;
        star.SetActive(false);
    }

    /// <summary>A star is earned with its score, or when the bar has reached its mark.</summary>
    private (int Stars, float Filled) StarsFor(int score)
    {
        if (starScores[2] == 0) starScores[2] = 1;
        var filled = (float)score / starScores[2];
        for (var star = MaxStars; star > 0; star--)
            if (score >= starScores[star - 1] || filled >= starMarks[star - 1] / 100)
                return (star, star == MaxStars ? 1 : filled);
        return (0, filled);
    }

    private void AnnounceStars()
    {
        var isNext = starsInLevel - announcedStars == 1;
        if (starsInLevel <= announcedStars) return;
        announcedStars = starsInLevel;
        var screen = LevelScreen.Instance;
        var boss = screen == null ? null : screen.BossCharacter;
        if (isNext && UserProfile.CurrentLevel >= 2 && (boss == null || !boss.ActiveInTree || Board.Goals.IsOpen(Objective.BossHealth)))
            StartRoutine(Board.Spotlight.DimForStar());
        if (!Board.ClosingSequence.IsSkipped) ShowNewStar();
    }

    internal static ImageView? StarBar => LevelScreen.Instance == null ? null : LevelScreen.Instance.StarBar;
}
