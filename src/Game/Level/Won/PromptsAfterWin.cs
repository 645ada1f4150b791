using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks the player for something after some won levels: to log in with friends, or to review the game in the store.
/// Both come a moment after the result has opened. After some levels the result has a button to rate the game.
/// <see cref="LevelPrompts"/> names the levels for logins and for that button, <see cref="StoreReviewManager"/> those
/// for reviews.
/// </summary>
/// <param name="window">The result.</param>
/// <param name="level">The level that was just won, of the road or of a season.</param>
/// <param name="isNew">The win has opened the next level.</param>
internal sealed class PromptsAfterWin(LevelComplete window, int level, bool isNew)
{
    /// <summary>When a question comes, in seconds from the opening of the result.</summary>
    /// <param name="Delay">Until the player is asked.</param>
    /// <param name="InputPause">Until the buttons of the result can be tapped. So no tap disturbs the question.</param>
    private sealed record Timing(float Delay, float InputPause);

    private static readonly Timing Login = new(Delay: 3, InputPause: 5),
        Review = new(Delay: 1.5f, InputPause: 3);

    private bool IsLoginDue
    {
        get
        {
            var isOnRoad = MapController.Instance != null && !LevelScreen.IsSeasonLevel;
            var canLogIn =
                FacebookManager.IsAvailable && Internet.IsReachable && !FacebookManager.Instance.IsLoggedIn();
            return isOnRoad && canLogIn && LevelPrompts.IsLoginLevel(level, isNew);
        }
    }

    /// <summary>
    /// Telephone editions may ask now whether the player likes the game. They must be able to answer, so the login does
    /// not shut the input before its question.
    /// </summary>
    private bool MayRatingBeDue =>
        RatingManager.AsksRegularly
        || (RatingManager.Instance.MayAsk && LevelPrompts.IsQuestionLevel(level, isNew));

    /// <summary>The result has a button to rate the game, which the player has not done yet.</summary>
    internal bool HasRatingButton
    {
        get
        {
            const int seasonRatingLevel = 18;
            if (RatingManager.IsRated)
                return false;
            var isInSeason = UserProfile.PlayedEventName.Length > 0;
            if (isInSeason)
                return level == seasonRatingLevel;
            // The first time, players are only asked if they have won at the first try.
            var hasLostBefore = LatestWin.Win is { Record.LevelRetry: > 0 };
            if (level == LevelPrompts.FirstRatingLevel && hasLostBefore)
                return false;
            return LevelPrompts.IsRatingLevel(level, isNew);
        }
    }

    /// <summary>Has the player asked what is due. If both are, the review comes first, by its shorter delay.</summary>
    internal void SchedulePrompts()
    {
        if (IsLoginDue)
        {
            if (!MayRatingBeDue)
                DisableButtons(Login.InputPause);
            window.StartRoutine(AskForLogin());
        }

        var reviews = StoreReviewManager.Instance;
        if (reviews.IsFirstReviewDue(level) || reviews.IsSecondReviewDue(level))
        {
            DisableButtons(Review.InputPause);
            window.StartRoutine(AskForReview());
        }
    }

    private void DisableButtons(float time)
    {
        InputController.Instance.DisableInputFor(time);
        window.StartRoutine(window.DimWhileInputDisabled());
    }

    private IEnumerator<Wait> AskForLogin()
    {
        const float windowOpening = 1;
        yield return Wait.Seconds(Login.Delay);
        var isOnTop = ScreenStack.Instance.PeekScreen() == window.Object;
        if (window.IsLeaving || !isOnTop || !IsLoginDue)
            yield break;
        ScreenStack.Instance.OpenScreen("FacebookLogin_LevelCompleted");
        InputController.Instance.DisableInputFor(windowOpening);
    }

    /// <summary>The store itself asks.</summary>
    private IEnumerator<Wait> AskForReview()
    {
        yield return Wait.Seconds(Review.Delay);
        if (!window.IsLeaving && StoreReviewManager.Instance.IsPrepared)
            StoreReviewManager.Instance.AskSoon();
    }
}
