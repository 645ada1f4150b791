using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a won level is an occasion for: a rating, a login.</summary>
public sealed partial class LevelComplete
{
    private const int FirstRatingLevel = 7;
    private const float LoginTime = 5, ReviewTime = 3, ReviewDelay = 1.5f, AfterPrompt = 1;

    /// <summary>After these levels a prompt to rate would be due (nothing opens it), there is a button to rate, and a prompt to log in.</summary>
    public List<int> RateUsPopupFrequency = [], RateUsButtonFrequency = [], FacebookPopupFrequency = [];

    public List<int> ThemeRateUsButtonFrequency = [18];

    private void ReadPrompts()
    {
        (RateUsPopupFrequency, RateUsButtonFrequency, FacebookPopupFrequency) = LevelPrompts.After(wonLevel, isNewest: LevelUpdated);
        // The login comes a moment after the window: no tap may open something else meanwhile.
        if (!IsEvent && !IsRatingDue && IsLoginDue && Settings.GetInt(RateUs_Manage.OnInterval) != 1) Shut(LoginTime);
    }

    private void Shut(float time)
    {
        InputController.instance.DisableInputForDelay(time);
        StartRoutine(this.PaleWhileShut());
    }

    public void OtherPopUpCode()
    {
        if (IsLeaving || !IsLoginDue || GamePlayUI.IsMapSpecial || EpisodeScreenManager.instance == null || StackManager.instance.PeekScreen() != Object) return;
        StackManager.instance.SpawnUIScreen("FacebookLogin_LevelCompleted");
        InputController.instance.DisableInputForDelay(AfterPrompt);
    }

    private bool IsRatingDue => RateUs_Manage.Instance.IsRateUSFlowEnabled() && RateUsPopupFrequency.Contains(wonLevel)
        && !RateUs_Manage.IsRated && Internet.IsReachable;

    private bool IsLoginDue => Constants.isFacebookAvaiable && FacebookPopupFrequency.Contains(wonLevel) && Internet.IsReachable
        && FacebookManager.instance.isFBInitialized && !FacebookManager.instance.isUserLoggedIn();

    // ---- Reviews ----

    private void PlanReview()
    {
        var (reviews, level) = (NativeReview_Manager.Instance, wonLevel);
        if (!reviews.IsFirstReviewAvailable(level) && !reviews.IsSecondRateUsFlow(level)) return;
        Shut(ReviewTime);
        StartRoutine(LaunchNativeRate(ReviewDelay));
    }

    public IEnumerator<Wait> LaunchNativeRate(float delay)
    {
        yield return Wait.Seconds(delay);
        if (!IsLeaving && NativeReview_Manager.Instance.isRequestSuccess) NativeReview_Manager.Instance.LaunchReviewFlow();
    }
}
