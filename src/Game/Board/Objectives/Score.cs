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
    internal int PowerMultiplier = 1;

    public int levelScore, starSet, starsInLevel, targetScore = -1;
    internal bool ShouldUpdateScore;

    /// <summary>Scores of the first, second and third star, and where their marks stand on the bar, in percent.</summary>
    internal int[] starTarget = [0, 0, 0];

    internal float[] SetStarsPos = [0, 0, 0];

    /// <summary>The score at the right end of the star bar.</summary>
    internal int totalStartTarget;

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
        if (!Board.ClosingSequence.skipedLevelCompleteProcess) StartCollectAnim(starsInLevel);
    }

    internal static ImageView? StarBar => GamePlayUI.instance == null ? null : GamePlayUI.instance.StarBar;
}
