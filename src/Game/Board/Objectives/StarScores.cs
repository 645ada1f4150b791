namespace Pelloria.Game;

/// <summary>The points for the first, second and third star, and where the bar has the marks of the stars.</summary>
public sealed class StarScores : PartOfBoard
{
    private int[] starScores = [0, 0, 0];

    /// <summary>Where the marks stand on the bar, in percent of its length.</summary>
    private float[] starMarks = [0, 0, 0];

    internal void Read(LevelDocument level)
    {
        var written = level.Scores("Star");
        if (written.Count != Score.MaxStars)
            throw new LevelException("Star", "needs three scores");
        starScores = RoadStarScores.WithUsualScores(written);
    }

    /// <summary>
    /// Called once the level is read: places the marks on the bar, with which <see cref="For"/> counts stars, too. The
    /// third star stands a little before the bar's end.
    /// </summary>
    /// <returns>Their places, in percent.</returns>
    internal IReadOnlyList<float> PlaceMarks()
    {
        const float thirdStarOnBar = 0.9f;
        var barEnd = Math.Max((int)(starScores[2] / thirdStarOnBar), 1);
        for (var i = 0; i < starScores.Length; i++)
            starMarks[i] = (int)(starScores[i] * 100L / barEnd);
        return starMarks;
    }

    /// <summary>A star is earned with its score, or when the bar has reached its mark.</summary>
    /// <returns>The stars, and how much of the bar is filled, from 0 to 1.</returns>
    internal (int Stars, float Filled) For(int points)
    {
        // Written boards have no scores for stars.
        var scoreForAll = starScores[2] == 0 ? 1 : starScores[2];
        var filled = (float)points / scoreForAll;
        for (var star = Score.MaxStars; star > 0; star--)
        {
            var isMarkReached = filled >= starMarks[star - 1] / 100;
            if (points >= starScores[star - 1] || isMarkReached)
                return (star, star == Score.MaxStars ? 1 : filled);
        }

        return (0, filled);
    }
}
