using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks a new player to agree to the terms, and whether the game may use their data. "Agree" stands for the terms
/// alone, "Accept all" for both. The question covers the map: nothing else can be used before the answer.
/// </summary>
public sealed class MapConsent : Component
{
    /// <summary>Parts of the map's template: the question, and all else that lies around the road.</summary>
    private const string Question = "GDPR-Confirmation",
        SafeArea = "SafeArea";

    /// <summary>Seconds between the appearance of the map and the question.</summary>
    private const float AskDelay = 0.1f;

    /// <summary>Seconds between a tap and what it does.</summary>
    private const float ActionDelay = 0.4f,
        AcceptAllDelay = 0.3f;

    internal bool IsAsking => Object.Find(Question) is { ActiveInTree: true };

    /// <summary>
    /// The player has answered all questions of the first start. <see cref="NewPlayerStart"/> waits for this, closes
    /// the question, and loads the game.
    /// </summary>
    internal bool HasAgreed { get; private set; }

    protected override void OnEnable()
    {
        ConsentController.OnConsentCompleted += StoreAllAnswers;
        CallLater(nameof(AskIfNeeded), AskDelay);
    }

    protected override void OnDisable() => ConsentController.OnConsentCompleted -= StoreAllAnswers;

    public void AskIfNeeded()
    {
        if (GameStart.SkipsConsent)
            return;
        if (ConsentController.HasAnswered)
        {
            // If it was the start menu that has asked, this is not noted yet.
            ConsentData.StoreTermsAccepted();
            return;
        }

        ConsentController.Consent.Load();
        ConsentRegion.SetByCurrency(ConsentRegion.DeviceCurrency);
        Object.ShowPart(SafeArea, false);
        Object.ShowPart(Question, true);
        PhoneSettings.ClearConsent();
    }

    // ---- "Agree": to the terms only ----

    public void OnConsentAgreeButtonPressed(Button button)
    {
        if (!this.Tap(button, nameof(Continue), ActionDelay))
            return;
        ConsentController.Consent.AcceptTerms();
        ConsentController.Consent.SetPersonalDataAnswer(isAllowed: false, isFinal: true);
        ConsentController.StoreAnswers(hasAcceptedAll: false);
    }

    // ---- "Accept all": to the terms, and to the use of the player's data ----

    /// <summary>Nothing is stored before the last question is answered: a game that ends earlier asks again.</summary>
    public void OnAcceptAllButtonPressed(Button button)
    {
        if (this.Tap(button, nameof(AskAboutAdverts), AcceptAllDelay))
            ConsentController.Consent.AcceptTerms();
    }

    /// <summary>
    /// Europe's law demands a question of its own about personal adverts, unless the player has confirmed a no in the
    /// window of the terms. A yes there is not enough.
    /// </summary>
    public void AskAboutAdverts()
    {
        if (ConsentRegion.IsInEurope && !ConsentController.Consent.IsPersonalDataAnswered)
            ScreenStack.Instance.OpenScreen("GDPR_Personalized");
        else
            StoreAllAnswers();
    }

    /// <summary>
    /// The last question is answered, here or in the window about adverts. A no in that window stands in the answers,
    /// and holds.
    /// </summary>
    private void StoreAllAnswers()
    {
        PhoneSettings.SetUnknownAge();
        ConsentController.StoreAnswers(hasAcceptedAll: true);
        CallLater(nameof(Continue), ActionDelay);
    }

    // ---- After either ----

    /// <summary>The game is loaded only now.</summary>
    public void Continue()
    {
        // On disk at once: a player whose game ends while it loads must not be asked again.
        Settings.Save();
        HasAgreed = true;
    }

    internal void Close()
    {
        Object.ShowPart(Question, false);
        Object.ShowPart(SafeArea, true);
    }

    // ---- The buttons that lead to what the player agrees to ----

    public void OnPrivacyPolicyButtonPressed(Button button) => this.Tap(button, nameof(OpenPrivacyPolicy), ActionDelay);

    public void OnTermsOfServiceButtonPressed(Button button) =>
        this.Tap(button, nameof(OpenTermsOfService), ActionDelay);

    public void OnConsentTermsButtonPressed(Button button) => this.Tap(button, nameof(OpenTerms), ActionDelay);

    public void OpenPrivacyPolicy() => PolicyPage.Open(PolicyPage.Privacy);

    public void OpenTermsOfService() => PolicyPage.Open(PolicyPage.Terms);

    /// <summary>
    /// The terms let the player say no to the use of their data. Once all answers are stored, that would be forgotten.
    /// </summary>
    public void OpenTerms()
    {
        if (!ConsentController.HasAnswered)
            ScreenStack.Instance.OpenScreen("GDPR_TermsPrivacy");
    }
}
