using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The points of a level, the bar that they fill, and how many of the three stars they are worth.</summary>
public sealed class Score : BoardPart
{
    internal const int MaxStars = 3;

    public int Points { get; private set; }

    /// <summary>The points that the level asks for; -1 if it does not.</summary>
    internal int Target { get; private set; } = -1;

    /// <summary>
    /// The screen shows 0 until the first match has been cleared. What the board does before that counts all the same.
    /// </summary>
    internal bool IsRevealed { get; private set; }

    /// <summary>Above 1 after a power: what it brings about is worth more until the move ends.</summary>
    [PerMove]
    private int powerMultiplier = 1;

    /// <summary>Stars that the player has reached so far.</summary>
    public int StarsInLevel { get; private set; }

    internal void SetTarget(int points) => Target = points;

    /// <summary>For written boards: what was earned while their specials were made doesn't count.</summary>
    internal void ResetPoints() => Points = 0;

    internal void Reveal() => IsRevealed = true;

    internal void SetMultiplier(int factor) => powerMultiplier = factor;

    internal void AddScore(int points)
    {
        Points = (int)Math.Min(Points + (long)points * powerMultiplier, int.MaxValue);
        Refresh();
    }

    /// <summary>Shows the points. From the first match on, they also fill the bar and bring stars.</summary>
    internal void Refresh()
    {
        ShowPoints();
        if (!IsRevealed)
            return;

        var (stars, filled) = Board.StarScores.GetStarsFor(Points);
        StarsInLevel = Math.Max(StarsInLevel, stars);
        FillStarBar(filled);
        Board.NewStars.Announce();
    }

    private void ShowPoints()
    {
        var screen = LevelScreen.Instance;
        if (screen != null && screen.ScoreText != null)
            screen.ScoreText.Text = IsRevealed ? Points.ToString("##,#", CultureInfo.InvariantCulture) : "0";
    }

    private void FillStarBar(float filled)
    {
        const float time = 1;
        var bar = StarBar.Filling;
        if (bar != null)
            Tween.Value(bar.FillAmount, filled, time, SetStarBar, Object).SetEase(Ease.Linear);
    }

    private static void SetStarBar(float filled)
    {
        var bar = StarBar.Filling;
        if (bar != null)
            bar.FillAmount = filled;
    }

    /// <summary>At the end of a move: some things bring more if several of them were cleared in it.</summary>
    internal void AddBonuses()
    {
        var points =
            Board.Cages.TakeBonus() + Board.Ovens.TakeBonus() + Board.SpreadJams.TakeBonus() + Board.Clouds.TakeBonus();
        if (points > 0)
            AddScore(points);
    }
}
