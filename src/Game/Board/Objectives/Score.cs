using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The points of a level, the bar that they fill, and how many of the three stars they are worth.</summary>
public sealed partial class Score : PartOfBoard
{
    internal const int MaxStars = 3;

    private int levelScore;

    /// <summary>The points that the level asks for; -1 if it does not.</summary>
    private int targetScore = -1;

    /// <summary>
    /// The screen shows 0 until the first match has been cleared. What the board does before that counts all the same.
    /// </summary>
    private bool isRevealed;

    /// <summary>Above 1 after a power: what it brings about is worth more until the move ends.</summary>
    [PerMove]
    private int powerMultiplier = 1;

    /// <summary>The points for the first, second and third star.</summary>
    private int[] starScores = [0, 0, 0];

    /// <summary>Where the marks of the stars stand on the bar, in percent of its length.</summary>
    private float[] starMarks = [0, 0, 0];

    /// <summary>Stars that the player has reached in this level.</summary>
    private int starsInLevel;

    /// <summary>Stars that have been shown over the board.</summary>
    private int announcedStars;

    public int Points => levelScore;

    public int Stars => starsInLevel;

    internal int Target => targetScore;

    internal bool IsRevealed => isRevealed;

    // ---- From the level ----

    internal void Read(LevelDocument level)
    {
        starScores = [.. level.Scores("Star")];
        if (starScores.Length != MaxStars)
            throw new LevelException("Star", "needs three scores");
    }

    internal void SetTarget(int points) => targetScore = points;

    /// <summary>Places the marks on the bar. The third star stands a little before the bar's end.</summary>
    /// <returns>Their places, in percent.</returns>
    internal IReadOnlyList<float> PlaceMarks()
    {
        const float thirdStarOnBar = 0.9f;
        LevelReader.Complete(starScores);
        var barEnd = Math.Max((int)(starScores[2] / thirdStarOnBar), 1);
        for (var i = 0; i < starScores.Length; i++)
            starMarks[i] = (int)(starScores[i] * 100L / barEnd);
        return starMarks;
    }

    /// <param name="starsBefore">Stars that the player has from this level already.</param>
    internal void Begin(int starsBefore) => (levelScore, earlierStars) = (0, starsBefore);

    // ---- Points ----

    internal void Reveal() => isRevealed = true;

    internal void Multiply(int factor) => powerMultiplier = factor;

    internal void AddScore(int addition)
    {
        levelScore = (int)Math.Min(levelScore + (long)addition * powerMultiplier, int.MaxValue);
        var screen = LevelScreen.Instance;
        if (screen != null && screen.ScoreText != null)
            screen.ScoreText.Text = isRevealed ? levelScore.ToString("##,#", CultureInfo.InvariantCulture) : "0";
        if (!isRevealed)
            return;
        FillStarBar();
        AnnounceStars();
    }

    /// <summary>At the end of a move: some things bring more if several of them were cleared in it.</summary>
    internal void AddBonuses()
    {
        var points =
            Board.Cages.TakeBonus() + Board.Ovens.TakeBonus() + Board.SpreadJams.TakeBonus() + Board.Clouds.TakeBonus();
        if (points > 0)
            AddPoints(points);
    }

    // ---- The bar ----

    internal static ImageView? StarBar => LevelScreen.Instance == null ? null : LevelScreen.Instance.StarBar;

    private void FillStarBar()
    {
        var (stars, filled) = StarsFor(levelScore);
        starsInLevel = Math.Max(starsInLevel, stars);
        var bar = StarBar;
        if (bar != null)
            Tween.Value(bar.FillAmount, filled, 1, SetStarBar, Object).SetEase(Ease.Linear);
    }

    private static void SetStarBar(float filled)
    {
        var bar = StarBar;
        if (bar != null)
            bar.FillAmount = filled;
    }

    /// <summary>A star is earned with its score, or when the bar has reached its mark.</summary>
    /// <returns>The stars, and how much of the bar is filled, from 0 to 1.</returns>
    private (int Stars, float Filled) StarsFor(int score)
    {
        // Written boards have no scores for stars.
        var scoreForAll = starScores[2] == 0 ? 1 : starScores[2];
        var filled = (float)score / scoreForAll;
        for (var star = MaxStars; star > 0; star--)
        {
            var isMarkReached = filled >= starMarks[star - 1] / 100;
            if (score >= starScores[star - 1] || isMarkReached)
                return (star, star == MaxStars ? 1 : filled);
        }

        return (0, filled);
    }
}
