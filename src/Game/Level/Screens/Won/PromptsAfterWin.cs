using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks the player for something after some won levels: to log in with friends, or to review the game in the store.
/// Both come a moment after the result has opened. <see cref="LevelPrompts"/> names the levels.
/// </summary>
/// <param name="window">The result.</param>
/// <param name="level">The level that was just won, of the road or of a season.</param>
/// <param name="isNew">The win has opened the next level.</param>
internal sealed class PromptsAfterWin(LevelComplete window, int level, bool isNew)
{
    /// <summary>Seconds from the opening of the result until the player is asked.</summary>
    private const float LoginDelay = 3,
        ReviewDelay = 1.5f;

    /// <summary>
    /// Seconds without taps from the opening of the result, so that none disturbs the question, and once the question
    /// for a login is there.
    /// </summary>
    private const float ShutForLogin = 5,
        ShutForReview = 3,
        ShutAfterLoginOpened = 1;

    private bool IsLoginDue
    {
        get
        {
            var isOnRoad = MapController.Instance != null && !LevelScreen.IsSeasonLevel;
            var canLogIn =
                FacebookManager.IsAvailable && Internet.IsReachable && !FacebookManager.Instance.IsLoggedIn();
            return isOnRoad && canLogIn && LevelPrompts.AskForLogin(level, isNew);
        }
    }

    /// <summary>The result has a button to rate the game, which the player has not done yet.</summary>
    internal bool HasRatingButton
    {
        get
        {
            const int firstRatingLevel = 7,
                seasonRatingLevel = 18;
            if (RatingManager.IsRated)
                return false;
            var isInSeason = UserProfile.PlayedEventName.Length > 0;
            if (isInSeason)
                return level == seasonRatingLevel;
            // The first time, players are only asked if they have won at the first try.
            var hasLostBefore = NewestWin.Level is { Record.LevelRetry: > 0 };
            if (level == firstRatingLevel && hasLostBefore)
                return false;
            return LevelPrompts.AskForRating(level, isNew);
        }
    }

    internal void Plan()
    {
        if (IsLoginDue)
        {
            ShutButtons(ShutForLogin);
            window.StartRoutine(AskForLogin());
        }

        var reviews = StoreReviewManager.Instance;
        if (reviews.IsFirstReviewDue(level) || reviews.IsSecondReviewDue(level))
        {
            ShutButtons(ShutForReview);
            window.StartRoutine(AskForReview());
        }
    }

    private void ShutButtons(float time)
    {
        InputController.Instance.DisableInputFor(time);
        window.StartRoutine(window.PaleWhileShut());
    }

    private IEnumerator<Wait> AskForLogin()
    {
        yield return Wait.Seconds(LoginDelay);
        var isOnTop = ScreenStack.Instance.PeekScreen() == window.Object;
        if (window.IsLeaving || !isOnTop || !IsLoginDue)
            yield break;
        ScreenStack.Instance.OpenScreen("FacebookLogin_LevelCompleted");
        InputController.Instance.DisableInputFor(ShutAfterLoginOpened);
    }

    /// <summary>The store itself asks.</summary>
    private IEnumerator<Wait> AskForReview()
    {
        yield return Wait.Seconds(ReviewDelay);
        if (!window.IsLeaving && StoreReviewManager.Instance.IsPrepared)
            StoreReviewManager.Instance.AskSoon();
    }
}
