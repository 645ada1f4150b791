using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks a new player in the main menu to agree to the terms. The game is loaded after the answer.</summary>
public sealed class MenuConsent : Component
{
    /// <summary>The part of the template with the question.</summary>
    private const string Question = "GDPR-Confirmation";

    /// <summary>Seconds between a tap and what it does.</summary>
    private const float ActionDelay = 0.4f;

    /// <summary>The question is open. The back key can't close it: it wants an answer.</summary>
    internal bool IsAsking => Object.Find(Question) is { ActiveInTree: true };

    internal void AskIfNeeded()
    {
        if (ConsentController.HasAnswered || GameStart.SkipsConsent)
            return;
        Object.ShowPart(Question, isShown: true);
        PhoneSettings.ClearConsent();
    }

    public void OnConsentAgreeButtonPressed(Button clickedButton)
    {
        // While the input is disabled, a tap does not close the question, and must not count as an answer.
        if (!InputController.IsInputEnabled)
            return;
        // On disk at once: a player who closes the window now isn't asked again.
        ConsentController.MarkAnswered();
        Settings.Save();
        this.Tap(clickedButton, nameof(CloseQuestion), ActionDelay);
    }

    public void CloseQuestion() => Object.ShowPart(Question, isShown: false);

    public void OnPrivacyPolicyButtonPressed(Button clickedButton) =>
        this.Tap(clickedButton, nameof(OpenPrivacyPolicy), ActionDelay);

    public void OpenPrivacyPolicy() => PolicyPage.Open(PolicyPage.Privacy);

    public void OnTermsOfServiceButtonPressed(Button clickedButton) =>
        this.Tap(clickedButton, nameof(OpenTermsOfService), ActionDelay);

    public void OpenTermsOfService() => PolicyPage.Open(PolicyPage.Terms);
}
