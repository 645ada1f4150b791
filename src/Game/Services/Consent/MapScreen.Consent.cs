using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Before the first level the player is asked for consent; until then there is nothing else to use.</summary>
public partial class MapScreen
{
    internal const string HasConsentKey = "HasUserConsent";

    private const float ConsentPause = 0.4f;

    /// <summary>Tells what the consent means.</summary>
    public SceneObject? ConsentExplanation;

    internal bool AsksForConsent => Object.Find(Consent) is { ActiveInTree: true };

    /// <summary>Asks, unless the player has agreed before.</summary>
    public void AskForConsent()
    {
        if (GameStart.SkipsConsent) return;
        if (ConsentController.AreTermsAccepted)
        {
            Settings.SetInt(nameof(ConsentData.ConsentReceived), 1);
            return;
        }

        ConsentController.LoadConsent();
        ConsentController.SetRegionByCurrency(ConsentController.DeviceCurrency);
        Object.ShowPart(SafeArea, false);
        Object.ShowPart(Consent, true);
        Settings.SetInt(HasConsentKey, 0);
    }

    // ---- Its buttons ----

    /// <summary>Agrees to the terms only. That is stored like any answer, or the refusal would be forgotten at the next start.</summary>
    public void OnConsentAgreeButtonPressed(Button button)
    {
        if (!Press(button, nameof(OnConsentAgreeButton), ConsentPause)) return;
        ConsentController.TakeConsent();
        ConsentController.ChoosePersonalized(isOn: false, isAnswer: true);
        KeepConsent(false);
    }

    /// <summary>Agrees to all, also that the game may measure and show what suits the player. It counts once no question is left.</summary>
    public void OnAcceptAllButtonPressed(Button button)
    {
        if (Press(button, nameof(AskAboutAdverts), 0.3f)) ConsentController.TakeConsent();
    }

    /// <summary>Some countries want a question of its own for adverts.</summary>
    public void AskAboutAdverts()
    {
        if (!ConsentController.IsInEurope || ConsentController.Consent.ads_personalized_modified) ConsentController.TellConsentCompleted();
        else Stack.OpenScreen("GDPR_Personalized");
    }

    public void OnConsentCompleted() => KeepFullConsent();

    public void KeepFullConsent()
    {
        const int unknownAge = 50;
        Settings.SetInt("userage", unknownAge);
        KeepConsent(true);
        CallLater(nameof(OnConsentAgreeButton), ConsentPause);
    }

    private static void KeepConsent(bool isToAll)
    {
        ConsentController.SaveConsent();
        Settings.SetInt(ConsentController.PersonalKey, isToAll ? 1 : 0);
        ConsentController.AcceptTerms();
        Online.FollowConsent();
        FirebaseController.Instance.InitializeIfAllowed();
    }

    public void OnConsentAgreeButton()
    {
        Settings.SetInt(HasConsentKey, 0);
        // What was agreed to must not be asked again, whatever comes next.
        Settings.Save();
        if (IsGameLoaded) CloseConsent();
        else Object.Require<ControllersLoader>().OnConsentGiven();
    }

    internal void CloseConsent()
    {
        Object.ShowPart(Consent, false);
        Object.ShowPart(SafeArea, true);
    }

    // ---- What one may read before ----

    public void OnPrivacyPolicyButtonPressed(Button button) =>
        Press(button, nameof(OnPrivacyPolicyButton), ConsentPause);

    public void OnTermsOfServiceButtonPressed(Button button) =>
        Press(button, nameof(OnTermsOfServiceButton), ConsentPause);

    public void OnConsentTermsButtonPressed(Button button) =>
        Press(button, nameof(OnConsentTermsButton), ConsentPause);

    public void OnPrivacyPolicyButton() => PolicyPage.Open("privacy");

    public void OnTermsOfServiceButton() => PolicyPage.Open("terms");

    public void OnConsentTermsButton() => Stack.OpenScreen("GDPR_TermsPrivacy");

    public void OpenConsentExplanation()
    {
        if (ConsentExplanation == null) return;
        ConsentExplanation.ShowPart("MainContent/btn_Terms", true);
        ConsentExplanation.ShowPart("MainContent/Panel", false);
        ConsentExplanation.SetActive(true);
    }

    public void RemoveConsentExplanation()
    {
        if (ConsentExplanation != null) Destroy(ConsentExplanation);
    }

    public void SetMainContent()
    {
        if (Settings.GetInt(ConsentController.PersonalKey) == 1) Show(MainMenuContent, true);
    }

    // ---- Data that the player wants erased ----

    public void OpenErasureWindow()
    {
        const string window = "GDPR_DeleteData";
        if (ConsentController.IsErasureRequested && Stack.PeekScreenName() != window) Stack.OpenScreen(window);
    }

    public void OpenErasureNoticeScreen() => CallLater(nameof(RemindOfErasure), 0.5f);

    public void RemindOfErasure()
    {
        if (ErasureRequest.IsPending) MapController.RemindOfErasure();
    }
}
