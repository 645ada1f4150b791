namespace Pelloria.Game;

/// <summary>
/// The points for the first, second and third star, and where the bar has the marks of the stars. Each star comes a
/// little early, see <see cref="ShareOfMark"/>.
/// </summary>
public sealed class StarScores : BoardPart
{
    /// <summary>
    /// The share of its points that brings a star. Say the third one needs 1000. Its mark stands at 90 percent of the
    /// bar, and 1000 points would fill all of it. So the mark is reached with 900.
    /// </summary>
    public const double ShareOfMark = 0.9;

    private int[] starScores = [0, 0, 0];

    /// <summary>Where the marks stand on the bar, in percent of its length.</summary>
    private float[] starMarks = [0, 0, 0];

    internal void Read(LevelDocument level)
    {
        var written = level.GetScores("Star");
        if (written.Count != Score.MaxStars)
            throw new LevelException("Star", "needs three scores");
        starScores = RoadStarScores.FillWithDefaults(written);
    }

    /// <summary>
    /// Called once the level is read: finds where the marks stand on the bar, the third one a little before its end.
    /// </summary>
    /// <returns>Their places, in percent.</returns>
    internal IReadOnlyList<float> FindMarks()
    {
        var barEnd = Math.Max((int)(starScores[2] / (float)ShareOfMark), 1);
        for (var i = 0; i < starScores.Length; i++)
            starMarks[i] = (int)(starScores[i] * 100L / barEnd);
        return starMarks;
    }

    /// <summary>A star is earned when the bar reaches its mark. With the third one, it is full.</summary>
    /// <returns>The stars, and how much of the bar is filled, from 0 to 1.</returns>
    internal (int Stars, float Filled) GetStarsFor(int points)
    {
        // Boards that are written for tests have no scores for stars.
        var pointsOfFullBar = Math.Max(starScores[2], 1);
        var filled = (float)points / pointsOfFullBar;
        var stars = Array.FindLastIndex(starMarks, mark => filled >= mark / 100) + 1;
        return (stars, stars == Score.MaxStars ? 1 : filled);
    }
}
