using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a won level is an occasion for: a rating, a login.</summary>
public sealed partial class LevelComplete
{
    private const int FirstRatingLevel = 7;
    private const float LoginTime = 5, ReviewTime = 3, ReviewDelay = 1.5f, AfterPrompt = 1;

    /// <summary>After these levels a prompt to rate would be due (nothing opens it), there is a button to rate, and a prompt to log in.</summary>
    private List<int> ratePromptLevels = [], rateButtonLevels = [], loginPromptLevels = [];

    private static readonly List<int> ThemeRateButtonLevels = [18];

    private void ReadPrompts()
    {
        (ratePromptLevels, rateButtonLevels, loginPromptLevels) = LevelPrompts.After(wonLevel, isNewest: HasUnlockedLevel);
        // The login comes a moment after the window: no tap may open something else meanwhile.
        if (!IsEvent && !IsRatingDue && IsLoginDue && Settings.GetInt(RatingManager.AsksToRateKey) != 1) Shut(LoginTime);
    }

    private void Shut(float time)
    {
        InputController.Instance.DisableInputFor(time);
        StartRoutine(this.PaleWhileShut());
    }

    public void PromptLogin()
    {
        if (IsLeaving || !IsLoginDue || LevelScreen.IsThemeLevel || MapController.Instance == null || ScreenStack.Instance.PeekScreen() != Object) return;
        ScreenStack.Instance.OpenScreen("FacebookLogin_LevelCompleted");
        InputController.Instance.DisableInputFor(AfterPrompt);
    }

    private bool IsRatingDue => RatingManager.Instance.DecideWhetherToAsk() && ratePromptLevels.Contains(wonLevel)
        && !RatingManager.IsRated && Internet.IsReachable;

    private bool IsLoginDue => Constants.IsFacebookAvailable && loginPromptLevels.Contains(wonLevel) && Internet.IsReachable
        && !FacebookManager.Instance.IsLoggedIn();

    // ---- Reviews ----

    private void PlanReview()
    {
        var (reviews, level) = (StoreReviewManager.Instance, wonLevel);
        if (!reviews.IsFirstReviewDue(level) && !reviews.IsSecondReviewDue(level)) return;
        Shut(ReviewTime);
        StartRoutine(RequestReview(ReviewDelay));
    }

    public IEnumerator<Wait> RequestReview(float delay)
    {
        yield return Wait.Seconds(delay);
        if (!IsLeaving && StoreReviewManager.Instance.IsAllowed) StoreReviewManager.Instance.LaunchReviewFlow();
    }
}
