using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks what would make the game better, and sends the makers what the player has written. Only the developer panel
/// opens it today.
/// </summary>
public sealed class ReviewFeedbackScreen : RatingWindow
{
    public InputField? SubmissionText;

    /// <summary>Sends the text. It can't be pressed while there is none.</summary>
    public Button? OkButton;

    private bool isSent;

    protected override void OnEnable()
    {
        SubmissionText!.Focus();
        UpdateButton();
    }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen("review_feedback");
        CallLater(nameof(MoveToFrontAndTakeInput), SettleTime);
    }

    public void OnValueChange(string text) => UpdateButton();

    private void UpdateButton() => OkButton!.SetUsable(SubmissionText!.Text.Trim().Length > 0);

    public void OnYesClick(Button button) => TryPress(button, nameof(SendAndClose));

    public void OnCloseClick(Button button) => TryPress(button, nameof(CloseWindow));

    public void SendAndClose()
    {
        var text = SubmissionText!.Text.TrimStart();
        if (text.Length == 0)
            return;
        isSent = true;
        PlayerFeedback.SendComment(text);
        CloseWindow();
    }

    public override void OnClosed() => RatingManager.Instance.OnFeedbackResult(isSent);
}
