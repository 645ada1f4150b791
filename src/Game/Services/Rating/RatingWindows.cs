/*
 * Four windows ask players for an opinion of the game and share a base that turns an accepted tap
 * into a delayed call of a window method, by name. Three of them keep the answer in a field and
 * hand it to RatingManager in OnClosed, so the field must be set before the window closes.
 * ReviewScreen hands over nothing there and counts a no in the settings itself. It and
 * ReviewFeedbackScreen also move to the front and enable input once SettleTime has passed.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows that ask for an opinion. However one closes, its answer is told once.</summary>
public abstract class RatingWindow : Component, IWindow
{
    private const float Depth = -700;

    protected const float ActionDelay = 0.4f, SettleTime = 1;

    public void CloseWindow() => ScreenStack.Instance.Close(Object);

    public void MoveToFront()
    {
        Object.LocalPosition = Object.LocalPosition with { Z = Depth };
        InputController.Instance.EnableInput();
    }

    public virtual void OnClosed()
    {
    }

    protected static void OpenStore() => UserProfile.Instance.OpenApplicationReviewPage();

    /// <summary>
    /// Returns false for a tap that doesn't count, and then schedules nothing. Callers record an
    /// answer only on true. The action is found by name, so it must be a method of the window that
    /// needs no arguments.
    /// </summary>
    protected bool Press(Button button, string action, float delay = ActionDelay)
    {
        if (!WindowTaps.TryTap(button)) return false;
        CallLater(action, delay);
        return true;
    }
}

/// <summary>Do you like the game?</summary>
public sealed class LoveOurGame : RatingWindow
{
    /// <summary>
    /// Stays false unless like is tapped, so closing without an answer is reported as a dislike.
    /// </summary>
    private bool likesGame;

    public void OnLikeButtonPressed(Button button) => Answer(button, true);

    public void OnDislikeButtonPressed(Button button) => Answer(button, false);

    public override void OnClosed() => RatingManager.Instance.OnLoveOurGamePopupResult(likesGame);

    private void Answer(Button button, bool isLiked)
    {
        if (Press(button, nameof(CloseWindow), Constants.TapDelay)) likesGame = isLiked;
    }
}

/// <summary>Would you rate it?</summary>
public sealed class RateUsScreen : RatingWindow
{
    private bool hasRated;

    public void OnRateUsButtonPressed(Button button) => Press(button, nameof(OnRateUsButton), Constants.TapDelay);

    public void OnRateUsButton()
    {
        // Says that the player agreed, not that a rating was given: nothing here learns what
        // happens in the store.
        hasRated = true;
        OpenStore();
        CallLater(nameof(CloseWindow), Constants.TapDelay);
    }

    public void OnNoThanksButtonPressed(Button button)
    {
        // Counted at the tap, not in OnClosed, so closing without a button adds no refusal.
        if (Press(button, nameof(CloseWindow), Constants.TapDelay)) Settings.CountUp(RatingManager.Refusals);
    }

    public override void OnClosed() => RatingManager.Instance.OnRateUsResult(hasRated);
}

/// <summary>Rate the game, or not.</summary>
public sealed class ReviewScreen : RatingWindow
{
    protected override void OnStart()
    {
        Analytics.Instance.LogScreen("review_screen");
        CallLater(nameof(MoveToFront), SettleTime);
    }

    public void OnYesClick(Button button) => Press(button, nameof(OnYes));

    public void OnNoClick(Button button) => Press(button, nameof(OnNo));

    public void OnCloseClick(Button button) => Press(button, nameof(CloseWindow));

    public void OnYes()
    {
        OpenStore();
        CloseWindow();
    }

    public void OnNo()
    {
        Settings.CountUp("RateRejectedCnt");
        CloseWindow();
    }
}

/// <summary>What would make the game better, in the player's own words.</summary>
public sealed class ReviewFeedbackScreen : RatingWindow
{
    public InputField? SubmissionText;
    public Button? OkButton;

    private bool isGiven;

    protected override void OnEnable()
    {
        SubmissionText!.Focus();
        // Sets the button's first state, before anything is typed. The argument doesn't matter, as
        // the handler reads the field itself.
        OnValueChange("");
    }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen("review_feedback");
        CallLater(nameof(MoveToFront), SettleTime);
    }

    public void OnValueChange(string text) => OkButton!.SetUsable(SubmissionText!.Text.Trim().Length > 0);

    public void OnYesClick(Button button) => Press(button, nameof(OnYes));

    public void OnCloseClick(Button button) => Press(button, nameof(CloseWindow));

    public void OnYes()
    {
        // Read again because the text can change between the tap and this call. Blank text leaves
        // the window open; "  ok " is sent as "ok ".
        var text = SubmissionText!.Text.TrimStart();
        if (text.Length == 0) return;
        // Must come before CloseWindow, since OnClosed reports this value.
        isGiven = true;
        UserProfile.Instance.SubmitComment(text, Settings.GetInt(UserProfile.HasBoughtKey));
        CloseWindow();
    }

    public override void OnClosed() => RatingManager.Instance.OnFeedbackResult(isGiven);
}
