namespace Pelloria.Game;

/// <summary>
/// Says after which won levels players are asked to log in, which results have a button to rate the game, and where
/// telephone editions ask whether players like it. The makers write a list of levels for each. Beyond these lists, each
/// comes with every 20th new level.
/// </summary>
public static class LevelPrompts
{
    private const int LastListed = 200;

    /// <summary>Of twenty levels beyond the lists, the one with this number.</summary>
    private const int LoginOfTwenty = 19,
        RatingOfTwenty = 9,
        QuestionOfTwenty = 2;

    private static RemoteConfig Lists => FirebaseController.Instance.Config;

    /// <summary>The first level whose result has a button to rate the game.</summary>
    internal static int FirstRatingLevel => LevelNumbers.In(Lists.RatingButtonLevels).FirstOrDefault();

    /// <param name="isNew">The level was won for the first time, and has opened the next one.</param>
    public static bool IsLoginLevel(int level, bool isNew) =>
        IsDue(level, isNew, Lists.LoginPromptLevels, LoginOfTwenty);

    /// <inheritdoc cref="IsLoginLevel"/>
    public static bool IsRatingLevel(int level, bool isNew)
    {
        // Episodes that were added after the release have a list of their own.
        var isReviewLevel = AddedEpisodes.Of(level)?.ReviewLevels.Contains(level) == true;
        return isReviewLevel || IsDue(level, isNew, Lists.RatingButtonLevels, RatingOfTwenty);
    }

    /// <summary>
    /// Telephone editions ask here whether the player likes the game, also after every win of the last level.
    /// </summary>
    /// <param name="isNew">As above.</param>
    public static bool IsQuestionLevel(int level, bool isNew) =>
        IsDue(level, isNew, $"{Lists.RatingQuestionLevels},{UserProfile.TotalLevels}", QuestionOfTwenty);

    private static bool IsDue(int level, bool isNew, string list, int numberOfTwenty)
    {
        var isBeyondList = isNew && level > LastListed;
        return isBeyondList ? level % 20 == numberOfTwenty : LevelNumbers.In(list).Contains(level);
    }
}
