using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Says after which won levels players are asked to rate the game or to log in. For early levels there are lists, which
/// the makers can change at any time.
/// </summary>
public static class LevelPrompts
{
    /// <summary>The lists hold up to this level. Then each question comes again after every 20 levels.</summary>
    private const int LastListed = 200,
        Step = 20;

    /// <summary>
    /// The last level in the list of each question. The steps are counted from there: a login is asked for after levels
    /// 199, 219, 239 and so on.
    /// </summary>
    private const int LastRatePrompt = 162,
        LastRateButton = 189,
        LastLogin = 199;

    /// <param name="level">The level that was just won.</param>
    /// <param name="isNewest">The win has opened the next level. If it was won before, the lists are read beyond level
    /// 200, too.</param>
    public static DuePrompts After(int level, bool isNewest)
    {
        var remote = FirebaseController.Instance.Config;
        var isBeyondLists = level > LastListed && isNewest;
        // Whoever comes to the end of the road is asked for a rating, unless that is due in steps anyway.
        var isEndOfRoad = level == UserProfile.TotalLevels && !isBeyondLists;
        // Episodes that were added after the release have a list of their own.
        var isReviewLevel = AddedEpisodes.Of(level)?.ReviewLevels.Contains(level) == true;
        return new DuePrompts(
            IsKeptForRating: IsDue(remote.RatingPromptLevels, LastRatePrompt) || isEndOfRoad,
            HasRatingButton: IsDue(remote.RatingButtonLevels, LastRateButton) || isReviewLevel,
            AsksForLogin: IsDue(remote.LoginPromptLevels, LastLogin)
        );

        bool IsDue(string list, int lastInList) =>
            isBeyondLists ? (level - lastInList) % Step == 0 : LevelNumbers.In(list).Contains(level);
    }
}
