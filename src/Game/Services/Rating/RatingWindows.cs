using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows that ask for an opinion. However one closes, its answer is told once.</summary>
public abstract class RatingWindow : Component, IWindow
{
    private const float Depth = -700;

    protected const float ActionDelay = 0.4f, SettleTime = 1;

    public void CloseWindow() => StackManager.instance.Close(Object);

    public void MoveToFront()
    {
        Object.LocalPosition = Object.LocalPosition with { Z = Depth };
        InputController.instance.EnableInput();
    }

    public virtual void OnClosed()
    {
    }

    protected static void OpenStore() => UserProfile.instance.OpenApplicationReviewPage();

    protected bool Press(Button button, GameUIController.ButtonTypes kind, string action, float delay = ActionDelay)
    {
        if (!this.TryTap(button, kind)) return false;
        CallLater(action, delay);
        return true;
    }
}

/// <summary>Do you like the game?</summary>
public sealed class LoveOurGame : RatingWindow
{
    public bool LikedOurGame;

    public void OnLikeButtonPressed(Button button) => Answer(button, GameUIController.ButtonTypes.Green_button_type_1, true);

    public void OnDislikeButtonPressed(Button button) => Answer(button, GameUIController.ButtonTypes.Red_button_type_1, false);

    public override void OnClosed() => RateUs_Manage.Instance.OnLoveOurGamePopupResult(LikedOurGame);

    private void Answer(Button button, GameUIController.ButtonTypes kind, bool isLiked)
    {
        if (Press(button, kind, nameof(CloseWindow), Constants.MethodInvokeDelay)) LikedOurGame = isLiked;
    }
}

/// <summary>Would you rate it?</summary>
public sealed class RateusScreen : RatingWindow
{
    public bool isLikedGame;

    public void OnRateUsButtonPressed(Button button) => Press(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnRateUsButton), Constants.MethodInvokeDelay);

    public void OnRateUsButton()
    {
        isLikedGame = true;
        UserProfile.instance.RateUsCountOnLevelComplete = 0;
        OpenStore();
        CallLater(nameof(CloseWindow), Constants.MethodInvokeDelay);
    }

    public void OnNoThanksButtonPressed(Button button)
    {
        if (Press(button, GameUIController.ButtonTypes.Red_button_type_1, nameof(CloseWindow), Constants.MethodInvokeDelay)) Settings.CountUp(RateUs_Manage.Refusals);
    }

    public override void OnClosed() => RateUs_Manage.Instance.OnRateUsResult(isLikedGame);
}

/// <summary>Rate the game, or not.</summary>
public sealed class ReviewScreen : RatingWindow
{
    protected override void OnStart()
    {
        Analytics.Instance.LogScreenName("review_screen");
        CallLater(nameof(MoveToFront), SettleTime);
    }

    public void OnYesClick(Button button) => Press(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnYes));

    public void OnNoClick(Button button) => Press(button, GameUIController.ButtonTypes.Red_button_type_1, nameof(OnNo));

    public void OnCloseClick(Button button) => Press(button, GameUIController.ButtonTypes.close_button, nameof(CloseWindow));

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
        OnValueChange("");
    }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreenName("review_feedback");
        CallLater(nameof(MoveToFront), SettleTime);
    }

    public void OnValueChange(string text) => OkButton!.SetUsable(SubmissionText!.Text.Trim().Length > 0);

    public void OnYesClick(Button button) => Press(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnYes));

    public void OnCloseClick(Button button) => Press(button, GameUIController.ButtonTypes.close_button, nameof(CloseWindow));

    public void OnYes()
    {
        var text = SubmissionText!.Text.TrimStart();
        if (text.Length == 0) return;
        isGiven = true;
        UserProfile.instance.CallCommnetFunc(text, Settings.GetInt(UserProfile.HasBoughtKey));
        CloseWindow();
    }

    public override void OnClosed() => RateUs_Manage.Instance.OnFeedBackResult(isGiven);
}
