using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says what this player may be asked after a won level: to log in with friends, or to rate the game.
/// <see cref="LevelPrompts"/> names the levels for that.
/// </summary>
/// <param name="level">The level that was just won, of the road or of a season.</param>
/// <param name="unlocksLevel">The win has opened the next level.</param>
internal sealed class QuestionsAfterWin(int level, bool unlocksLevel)
{
    /// <summary>The first level after which the result has a button to rate the game.</summary>
    private const int FirstRatingLevel = 7;

    /// <summary>The only special level of a season after which there is that button.</summary>
    private const int SeasonRatingLevel = 18;

    private readonly DuePrompts due = LevelPrompts.After(level, isNew: unlocksLevel);

    internal bool IsLoginDue =>
        FacebookManager.IsAvailable
        && due.AsksForLogin
        && Internet.IsReachable
        && !FacebookManager.Instance.IsLoggedIn();

    internal bool IsRatingButtonDue
    {
        get
        {
            var isInSeason = UserProfile.PlayedEventName.Length > 0;
            var isRatingLevel = isInSeason ? level == SeasonRatingLevel : due.HasRatingButton;
            // The first time, players are only asked if they have won at the first try.
            var isTooEarly = level == FirstRatingLevel && NewestWin.Level is { Record.LevelRetry: > 0 };
            return isRatingLevel && !isTooEarly && !RatingManager.IsRated;
        }
    }

    /// <summary>
    /// Whether the player is asked to log in. Only one of the two is asked for, and a rating goes first.
    /// </summary>
    internal bool AsksForLogin
    {
        get
        {
            var isRatingDue = RatingManager.Instance.MayAsk && due.BelongsToRating && Internet.IsReachable;
            return IsLoginDue && !isRatingDue && !RatingManager.WillBeAskedToRate;
        }
    }
}
