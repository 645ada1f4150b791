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
    /// <summary>When a question comes, in seconds from the opening of the result.</summary>
    /// <param name="AskAfter">Until the player is asked.</param>
    /// <param name="ShutFor">Until the buttons of the result can be tapped. So no tap disturbs the question.</param>
    private sealed record Timing(float AskAfter, float ShutFor);

    private static readonly Timing Login = new(AskAfter: 3, ShutFor: 5),
        Review = new(AskAfter: 1.5f, ShutFor: 3);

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

    /// <summary>Has the player asked what is due. If both are, the review comes first.</summary>
    internal void Plan()
    {
        if (IsLoginDue)
        {
            ShutButtons(Login.ShutFor);
            window.StartRoutine(AskForLogin());
        }

        var reviews = StoreReviewManager.Instance;
        if (reviews.IsFirstReviewDue(level) || reviews.IsSecondReviewDue(level))
        {
            ShutButtons(Review.ShutFor);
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
        const float windowOpening = 1;
        yield return Wait.Seconds(Login.AskAfter);
        var isOnTop = ScreenStack.Instance.PeekScreen() == window.Object;
        if (window.IsLeaving || !isOnTop || !IsLoginDue)
            yield break;
        ScreenStack.Instance.OpenScreen("FacebookLogin_LevelCompleted");
        InputController.Instance.DisableInputFor(windowOpening);
    }

    /// <summary>The store itself asks.</summary>
    private IEnumerator<Wait> AskForReview()
    {
        yield return Wait.Seconds(Review.AskAfter);
        if (!window.IsLeaving && StoreReviewManager.Instance.IsPrepared)
            StoreReviewManager.Instance.AskSoon();
    }
}
