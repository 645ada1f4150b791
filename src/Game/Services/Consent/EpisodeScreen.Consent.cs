using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Before the first level the player is asked for consent; until then there is nothing else to use.</summary>
public partial class EpisodeScreen
{
    internal const string HasConsentKey = "HasUserConsent";

    private const float ConsentPause = 0.4f;

    /// <summary>Tells what the consent means.</summary>
    public SceneObject? GDPR_Screen;

    internal bool AsksForConsent => Object.Find(Consent) is { ActiveInTree: true };

    /// <summary>Asks, unless the player has agreed before.</summary>
    public void callwithdelay()
    {
        if (GameStart.SkipsConsent) return;
        if (GDPRController.AreTermsAccepted)
        {
            Settings.SetInt(nameof(GDPR_Data.ConsentReceived), 1);
            return;
        }

        GDPRController.GetGDPR_Data();
        GDPRController.checkCountry(GDPRController.DeviceCurrency);
        Object.ShowPart(SafeArea, false);
        Object.ShowPart(Consent, true);
        Settings.SetInt(HasConsentKey, 0);
    }

    // ---- Its buttons ----

    /// <summary>Agrees to the terms only. That is stored like any answer, or the refusal would be forgotten at the next start.</summary>
    public void OnConsentAgreeButtonPressed(Button button)
    {
        if (!Press(button, GameUIController.ButtonTypes.blue_button_type_fconnect, nameof(OnConsentAgreeButton), ConsentPause)) return;
        GDPRController.TakeConsent();
        GDPRController.ChoosePersonalized(isOn: false, isAnswer: true);
        KeepConsent(false);
    }

    /// <summary>Agrees to all, also that the game may measure and show what suits the player. It counts once no question is left.</summary>
    public void OnGDPRAccpetButtonPressed(Button button)
    {
        if (Press(button, GameUIController.ButtonTypes.blue_button_type_1, nameof(onGDPRCountryGetEvent), 0.3f)) GDPRController.TakeConsent();
    }

    /// <summary>Some countries want a question of its own for adverts.</summary>
    public void onGDPRCountryGetEvent()
    {
        if (!GDPRController.isEuropeCountry || GDPRController.UserGDPR_Data.ads_personalized_modified) GDPRController.onStartGamePlayEvent();
        else Stack.SpawnUIScreen("GDPR_Personalized");
    }

    public void onGDPRCompletedEvent() => OnConsentAgreeButtonCalled();

    public void OnConsentAgreeButtonCalled()
    {
        const int unknownAge = 50;
        Settings.SetInt("userage", unknownAge);
        KeepConsent(true);
        CallLater(nameof(OnConsentAgreeButton), ConsentPause);
    }

    private static void KeepConsent(bool isToAll)
    {
        GDPRController.SetGDPR_Data();
        Settings.SetInt(GDPRController.PersonalKey, isToAll ? 1 : 0);
        GDPRController.AreTermsAccepted = true;
        Online.FollowConsent();
        FirebaseController.Instance.FirebaseInIt();
    }

    public void OnConsentAgreeButton()
    {
        Settings.SetInt(HasConsentKey, 0);
        // What was agreed to must not be asked again, whatever comes next.
        Settings.Save();
        if (isGameLoaded) CloseConsent();
        else Object.Require<ControllersLoader>().EnableControllersFirstTime();
    }

    internal void CloseConsent()
    {
        Object.ShowPart(Consent, false);
        Object.ShowPart(SafeArea, true);
    }

    // ---- What one may read before ----

    public void OnPrivacyPolicyButtonPressed(Button button) =>
        Press(button, GameUIController.ButtonTypes.blue_button_type_fconnect, nameof(OnPrivacyPolicyButton), ConsentPause);

    public void OnTermsOfServiceButtonPressed(Button button) =>
        Press(button, GameUIController.ButtonTypes.blue_button_type_fconnect, nameof(OnTermsOfServiceButton), ConsentPause);

    public void OnGDPRTermButtonPressed(Button button) =>
        Press(button, GameUIController.ButtonTypes.blue_button_type_1, nameof(OnGDPRTermButtonCalled), ConsentPause);

    public void OnPrivacyPolicyButton() => PolicyPage.Open("privacy");

    public void OnTermsOfServiceButton() => PolicyPage.Open("terms");

    public void OnGDPRTermButtonCalled() => Stack.SpawnUIScreen("GDPR_TermsPrivacy");

    public void OpenGDPR_Screen()
    {
        if (GDPR_Screen == null) return;
        GDPR_Screen.ShowPart("MainContent/btn_Terms", true);
        GDPR_Screen.ShowPart("MainContent/Panel", false);
        GDPR_Screen.SetActive(true);
    }

    public void RemoveGDPR_Screen()
    {
        if (GDPR_Screen != null) Destroy(GDPR_Screen);
    }

    public void SetMainContent()
    {
        if (Settings.GetInt(GDPRController.PersonalKey) == 1) Show(MainMenuContent, true);
    }

    // ---- Data that the player wants erased ----

    public void onGDPRDeleteFlowEvent()
    {
        const string window = "GDPR_DeleteData";
        if (GDPRController.isDeleteRequest && Stack.PeekScreenName() != window) Stack.SpawnUIScreen(window);
    }

    public void OpenErasureNoticeScreen() => CallLater(nameof(checkForErasureData), 0.5f);

    public void checkForErasureData()
    {
        if (ErasureRequest.IsPending) EpisodeScreenManager.RemindOfErasure();
    }
}
