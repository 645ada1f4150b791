using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// After some won levels the player is asked to log in with friends, or to review the game in the store.
/// </summary>
public sealed partial class LevelComplete
{
    /// <summary>The first level after which the window has a button to rate the game.</summary>
    private const int FirstRatingLevel = 7;

    /// <summary>The only special level of a season after which there is that button.</summary>
    private const int ThemeRatingLevel = 18;

    /// <summary>Seconds without taps, so that none disturbs the question that is about to open.</summary>
    private const float ShutBeforeLogin = 5,
        ShutBeforeReview = 3;

    /// <summary>Seconds without taps once the question for a login has opened.</summary>
    private const float ShutAfterLoginOpened = 1;

    private const float ReviewDelay = 1.5f;

    private DuePrompts duePrompts;

    private void ReadPrompts()
    {
        duePrompts = LevelPrompts.After(wonLevel, isNewest: HasUnlockedLevel);
        if (IsEvent)
            return;
        // Only one of the two is asked for, and a rating goes first.
        var isRatingDue = DecideOnRating();
        var asksForLogin = IsLoginDue && !isRatingDue && Settings.GetInt(RatingManager.AsksToRateKey) != 1;
        // PromptLogin opens the question some seconds after this window.
        if (asksForLogin)
            ShutButtons(ShutBeforeLogin);
    }

    private void ShutButtons(float time)
    {
        InputController.Instance.DisableInputFor(time);
        StartRoutine(this.PaleWhileShut());
    }

    public void PromptLogin()
    {
        var isOnTop = ScreenStack.Instance.PeekScreen() == Object;
        if (IsLeaving || !isOnTop || !IsLoginDue || LevelScreen.IsSeasonLevel || MapController.Instance == null)
            return;
        ScreenStack.Instance.OpenScreen("FacebookLogin_LevelCompleted");
        InputController.Instance.DisableInputFor(ShutAfterLoginOpened);
    }

    /// <summary>
    /// Whether this level is an occasion to ask for a rating. A method, because <see cref="RatingManager"/> may write
    /// down what it has decided.
    /// </summary>
    private bool DecideOnRating() =>
        RatingManager.Instance.DecideWhetherToAsk()
        && duePrompts.RatePrompt
        && !RatingManager.IsRated
        && Internet.IsReachable;

    private bool IsLoginDue =>
        Constants.IsFacebookAvailable
        && duePrompts.Login
        && Internet.IsReachable
        && !FacebookManager.Instance.IsLoggedIn();

    // ---- Reviews ----

    /// <summary>The store itself asks for a review, a moment after this window has opened.</summary>
    private void PlanReview()
    {
        var (reviews, level) = (StoreReviewManager.Instance, wonLevel);
        if (!reviews.IsFirstReviewDue(level) && !reviews.IsSecondReviewDue(level))
            return;
        ShutButtons(ShutBeforeReview);
        StartRoutine(RequestReview(ReviewDelay));
    }

    public IEnumerator<Wait> RequestReview(float delay)
    {
        yield return Wait.Seconds(delay);
        if (!IsLeaving && StoreReviewManager.Instance.IsPrepared)
            StoreReviewManager.Instance.AskSoon();
    }
}
