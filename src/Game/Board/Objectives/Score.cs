using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>The score of the level, the bar it fills and the stars on it.</summary>
public sealed partial class Score : PartOfBoard
{
    internal const int MaxStars = 3;

    [PerMove]
    private int PowerMultiplier = 1;

    private int levelScore, starSet, starsInLevel, targetScore = -1;
    private bool ShouldUpdateScore;

    /// <summary>Scores of the first, second and third star, and where their marks stand on the bar, in percent.</summary>
    private int[] starTarget = [0, 0, 0];

    private float[] SetStarsPos = [0, 0, 0];

    /// <summary>The score at the right end of the star bar.</summary>
    private int totalStartTarget;

    public int Points => levelScore;

    public int Stars => starsInLevel;

    internal int Target => targetScore;

    internal bool IsRevealed => ShouldUpdateScore;

    internal void Read(LevelDocument level)
    {
        starTarget = [.. level.Scores("Star")];
        if (starTarget.Length != MaxStars) throw new LevelException("Star", "needs three scores");
    }

    internal void SetTarget(int points) => targetScore = points;

    /// <summary>Where the marks of the stars stand on the bar. The third star stands a little before its end.</summary>
    /// <returns>In percent.</returns>
    internal IReadOnlyList<float> PlaceMarks()
    {
        LevelReader.Complete(starTarget);
        totalStartTarget = Math.Max((int)(starTarget[2] / 0.9f), 1);
        for (var i = 0; i < starTarget.Length; i++) SetStarsPos[i] = (int)(starTarget[i] * 100L / totalStartTarget);
        return SetStarsPos;
    }

    /// <param name="starsBefore">What the player had from this level.</param>
    internal void Begin(int starsBefore) => (levelScore, previousLevelStars) = (0, starsBefore);

    /// <summary>From the first match on the player sees the points.</summary>
    internal void Reveal() => ShouldUpdateScore = true;

    /// <summary>What a power does brings more, until the move ends.</summary>
    internal void Multiply(int factor) => PowerMultiplier = factor;

    /// <summary>Points of the start show only when the first match has been cleared.</summary>
    internal void AddScore(int addition, Vector3 pos = default, string colorId = "", int count = 0)
    {
        levelScore = (int)Math.Min(levelScore + (long)addition * PowerMultiplier, int.MaxValue);
        var screen = GamePlayUI.instance;
        if (screen != null && screen.txtScore != null)
            screen.txtScore.Text = ShouldUpdateScore ? levelScore.ToString("##,#", CultureInfo.InvariantCulture) : "0";
        if (ShouldUpdateScore) starBarFill();
    }

    /// <summary>Points that do not count.</summary>
    internal void AddOldScore(int addition, Vector3 pos, string colorId, int count)
    {
    }

    /// <summary>At the end of a move: more for several of a kind.</summary>
    internal void checkForMultiCountScore()
    {
        var points = Board.Cages.TakeBonus() + Board.Ovens.TakeBonus() + Board.SpreadJams.TakeBonus() + Board.Clouds.TakeBonus();
        if (points > 0) AddPoints(points);
    }

    private void starBarFill()
    {
        var (stars, filled) = StarsFor(levelScore);
        starsInLevel = Math.Max(starsInLevel, stars);
        var bar = StarBar;
        if (bar != null) Tween.Value(bar.FillAmount, filled, 1, updateStarBar, Object).SetEase(Ease.Linear);
        AnnounceStars();
    }

    private void updateStarBar(float barValue)
    {
        var bar = StarBar;
        if (bar != null) bar.FillAmount = barValue;
    }

    /// <summary>The end of a star's flight into its place at the bar.</summary>
    private void disableStarAnim(SceneObject? star, Vector3 boardCentre)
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
        if (starTarget[2] == 0) starTarget[2] = 1;
        var filled = (float)score / starTarget[2];
        for (var star = MaxStars; star > 0; star--)
            if (score >= starTarget[star - 1] || filled >= SetStarsPos[star - 1] / 100)
                return (star, star == MaxStars ? 1 : filled);
        return (0, filled);
    }

    private void AnnounceStars()
    {
        var isNext = starsInLevel - starSet == 1;
        if (starsInLevel <= starSet) return;
        starSet = starsInLevel;
        var screen = GamePlayUI.instance;
        var boss = screen == null ? null : screen.BossCharacter;
        if (isNext && UserProfile.CurrentLevel >= 2 && (boss == null || !boss.ActiveInTree || Board.Goals.IsOpen(Objective.BossHealth)))
            StartRoutine(Board.Spotlight.BlackBgAnimForStar());
        if (!Board.ClosingSequence.IsSkipped) StartCollectAnim(starsInLevel);
    }

    internal static ImageView? StarBar => GamePlayUI.instance == null ? null : GamePlayUI.instance.StarBar;
}
