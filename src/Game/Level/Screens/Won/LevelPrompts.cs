using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Says after which won levels players are asked to rate the game or to log in. The makers write lists of levels for
/// that. After level 200, each question also comes with every 20th new level: a login after 219, 239, 259 and so on.
/// </summary>
public static class LevelPrompts
{
    private const int LastListed = 200,
        Step = 20;

    /// <summary>The steps are counted from these levels, which were the last in the first lists.</summary>
    private const int LastRatePrompt = 162,
        LastRateButton = 189,
        LastLogin = 199;

    /// <param name="level">The level that was just won.</param>
    /// <param name="isNew">It was won for the first time, and has opened the next one.</param>
    public static DuePrompts After(int level, bool isNew)
    {
        var lists = FirebaseController.Instance.Config;
        var comesInSteps = isNew && level > LastListed;
        // Whoever wins the last level is asked for a rating, too, unless the steps decide.
        var isLastLevel = level == UserProfile.TotalLevels && !comesInSteps;
        // Episodes that were added after the release have a list of their own.
        var isReviewLevel = AddedEpisodes.Of(level)?.ReviewLevels.Contains(level) == true;
        return new DuePrompts(
            BelongsToRating: IsDue(lists.RatingPromptLevels, LastRatePrompt) || isLastLevel,
            HasRatingButton: IsDue(lists.RatingButtonLevels, LastRateButton) || isReviewLevel,
            AsksForLogin: IsDue(lists.LoginPromptLevels, LastLogin)
        );

        bool IsDue(string list, int stepsFrom) =>
            comesInSteps ? (level - stepsFrom) % Step == 0 : LevelNumbers.In(list).Contains(level);
    }
}
