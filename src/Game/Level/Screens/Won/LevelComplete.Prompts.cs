using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// After some won levels the player is asked to log in with friends, or to review the game in the store.
/// </summary>
public sealed partial class LevelComplete
{
    /// <summary>Seconds without taps, so that none disturbs the question that is about to open.</summary>
    private const float ShutBeforeLogin = 5,
        ShutBeforeReview = 3;

    /// <summary>Seconds without taps once the question for a login has opened.</summary>
    private const float ShutAfterLoginOpened = 1;

    /// <summary>Seconds from the opening of this window until the player is asked.</summary>
    private const float LoginDelay = 3,
        ReviewDelay = 1.5f;

    private void PlanLoginQuestion(QuestionsAfterWin due)
    {
        if (!IsEvent && due.AsksForLogin)
            ShutButtons(ShutBeforeLogin);
        CallLater(nameof(OpenLoginQuestion), LoginDelay);
    }

    private void ShutButtons(float time)
    {
        InputController.Instance.DisableInputFor(time);
        StartRoutine(this.PaleWhileShut());
    }

    public void OpenLoginQuestion()
    {
        var isOnTop = ScreenStack.Instance.PeekScreen() == Object;
        var isOnRoad = !LevelScreen.IsSeasonLevel && MapController.Instance != null;
        if (IsLeaving || !isOnTop || !isOnRoad || questions is not { IsLoginDue: true })
            return;
        ScreenStack.Instance.OpenScreen("FacebookLogin_LevelCompleted");
        InputController.Instance.DisableInputFor(ShutAfterLoginOpened);
    }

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
