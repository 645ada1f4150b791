namespace Pelloria.Game;

/// <summary>
/// Says after which won levels players are asked to log in, and which results have a button to rate the game. The
/// makers write a list of levels for each. After level 200, both also come with every 20th new level: a login after
/// 219, 239, 259 and so on.
/// </summary>
public static class LevelPrompts
{
    private const int LastListed = 200,
        Step = 20;

    /// <summary>The steps are counted from these levels, which were the last in the first lists.</summary>
    private const int LastLogin = 199,
        LastRating = 189;

    private static RemoteConfig Lists => FirebaseController.Instance.Config;

    /// <param name="isNew">The level was won for the first time, and has opened the next one.</param>
    public static bool AskForLogin(int level, bool isNew) => IsDue(level, isNew, Lists.LoginPromptLevels, LastLogin);

    /// <inheritdoc cref="AskForLogin"/>
    public static bool AskForRating(int level, bool isNew)
    {
        // Episodes that were added after the release have a list of their own.
        var isReviewLevel = AddedEpisodes.Of(level)?.ReviewLevels.Contains(level) == true;
        return isReviewLevel || IsDue(level, isNew, Lists.RatingButtonLevels, LastRating);
    }

    private static bool IsDue(int level, bool isNew, string list, int stepsFrom)
    {
        var comesInSteps = isNew && level > LastListed;
        return comesInSteps ? (level - stepsFrom) % Step == 0 : LevelNumbers.In(list).Contains(level);
    }
}
