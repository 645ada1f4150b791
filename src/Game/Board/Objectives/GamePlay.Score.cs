using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The score of the level, the bar it fills and the stars on it.</summary>
public partial class GamePlay
{
    private const int MaxStars = 3;

    [PerMove]
    public int PowerMultiplier = 1;

    public int levelScore, starSet, starsInLevel, targetScore = -1;
    public bool ShouldUpdateScore;

    /// <summary>Scores of the first, second and third star, and where their marks stand on the bar, in percent.</summary>
    public int[] starTarget = [0, 0, 0];

    public float[] SetStarsPos = [0, 0, 0];

    /// <summary>The score at the right end of the star bar.</summary>
    public int totalStartTarget;

    /// <summary>Points of the start show only when the first match has been cleared.</summary>
    public void AddScore(int addition, Vector3 pos = default, string colorId = "", int count = 0)
    {
        levelScore = (int)Math.Min(levelScore + (long)addition * PowerMultiplier, int.MaxValue);
        var screen = GamePlayUI.instance;
        if (screen != null && screen.txtScore != null)
            screen.txtScore.Text = ShouldUpdateScore ? levelScore.ToString("##,#", CultureInfo.InvariantCulture) : "0";
        if (ShouldUpdateScore) starBarFill();
    }

    /// <summary>Points that do not count.</summary>
    public void AddOldScore(int addition, Vector3 pos, string colorId, int count)
    {
    }

    /// <summary>At the end of a move: more for several of a kind.</summary>
    private void checkForMultiCountScore()
    {
        var points = Cages.TakeBonus() + Ovens.TakeBonus() + SpreadJams.TakeBonus() + Clouds.TakeBonus();
        if (points > 0) AddPoints(points);
    }

    public void starBarFill()
    {
        var (stars, filled) = StarsFor(levelScore);
        starsInLevel = Math.Max(starsInLevel, stars);
        var bar = StarBar;
        if (bar != null)
            Tween.ValueTo(Object, new TweenArgs
            {
                From = bar.FillAmount,
                To = filled,
                Time = 1,
                Ease = Ease.Linear,
                OnUpdate = nameof(updateStarBar),
            });
        AnnounceStars();
    }

    public void updateStarBar(float barValue)
    {
        var bar = StarBar;
        if (bar != null) bar.FillAmount = barValue;
    }

    /// <summary>The end of a star's flight into its place at the bar.</summary>
    public void disableStarAnim(SceneObject? star, Vector3 boardCentre)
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
        if (isNext && UserProfile.CurrentLevel >= 2 && (boss == null || !boss.ActiveInTree || IsOpen(Objective.BossHealth)))
            StartRoutine(Spotlight.BlackBgAnimForStar());
        if (!skipedLevelCompleteProcess) StartCollectAnim(starsInLevel);
    }

    private static ImageView? StarBar => GamePlayUI.instance == null ? null : GamePlayUI.instance.StarBar;
}
