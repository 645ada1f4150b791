using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks a new player to agree to the terms, and whether the game may use their data. The question covers the map:
/// nothing else can be used before the answer.
/// </summary>
public partial class MapScreen
{
    /// <summary>Settings key. Only ever set to 0, and read by nobody.</summary>
    internal const string HasConsentKey = "HasUserConsent";

    private const float ConsentPause = 0.4f;

    /// <summary>A page that explains the question. No template has one today.</summary>
    public SceneObject? ConsentExplanation;

    internal bool AsksForConsent => Object.Find(Consent) is { ActiveInTree: true };

    /// <summary>Does nothing for players who have agreed to the terms before.</summary>
    public void AskForConsent()
    {
        if (GameStart.SkipsConsent)
            return;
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

    // ---- "Agree": to the terms only ----

    /// <summary>
    /// Also writes down that the player's data may not be used: without an answer, their record says that they may.
    /// </summary>
    public void OnConsentAgreeButtonPressed(Button button)
    {
        if (!Press(button, nameof(EndConsent), ConsentPause))
            return;
        ConsentController.TakeConsent();
        ConsentController.ChoosePersonalized(isOn: false, isAnswer: true);
        KeepConsent(isToAll: false);
    }

    // ---- "Accept all": to the terms, and to the use of the player's data ----

    /// <summary>Nothing is stored before the last question is answered: a game that ends earlier asks again.</summary>
    public void OnAcceptAllButtonPressed(Button button)
    {
        if (Press(button, nameof(AskAboutAdverts), 0.3f))
            ConsentController.TakeConsent();
    }

    /// <summary>
    /// Europe's law demands a question of its own about personal adverts, unless the player has answered it in the
    /// window of the terms.
    /// </summary>
    public void AskAboutAdverts()
    {
        if (ConsentController.IsInEurope && !ConsentController.Consent.ads_personalized_modified)
            Stack.OpenScreen("GDPR_Personalized");
        else
            ConsentController.TellConsentCompleted();
    }

    public void OnConsentCompleted() => KeepFullConsent();

    /// <summary>
    /// Also called for players who have refused personal adverts in the second question. That refusal stands in their
    /// record, and <see cref="ConsentController.AllowsAnalytics"/> looks at both.
    /// </summary>
    public void KeepFullConsent()
    {
        const int unknownAge = 50;
        Settings.SetInt("userage", unknownAge);
        KeepConsent(isToAll: true);
        CallLater(nameof(EndConsent), ConsentPause);
    }

    // ---- After either ----

    /// <summary>Stores the answers, and begins to measure if that is allowed.</summary>
    private static void KeepConsent(bool isToAll)
    {
        ConsentController.SaveConsent();
        Settings.SetInt(ConsentController.PersonalKey, isToAll ? 1 : 0);
        ConsentController.AcceptTerms();
        Online.FollowConsent();
        FirebaseController.Instance.InitializeIfAllowed();
    }

    /// <summary>The first start loads the game only now. If it is loaded already, the map appears.</summary>
    public void EndConsent()
    {
        Settings.SetInt(HasConsentKey, 0);
        // On disk at once: a player whose game ends while it loads must not be asked again.
        Settings.Save();
        if (IsGameLoaded)
            CloseConsent();
        else
            Object.Require<ControllersLoader>().OnConsentGiven();
    }

    internal void CloseConsent()
    {
        Object.ShowPart(Consent, false);
        Object.ShowPart(SafeArea, true);
    }

    // ---- What the player may read before ----

    public void OnPrivacyPolicyButtonPressed(Button button) =>
        Press(button, nameof(OnPrivacyPolicyButton), ConsentPause);

    public void OnTermsOfServiceButtonPressed(Button button) =>
        Press(button, nameof(OnTermsOfServiceButton), ConsentPause);

    public void OnConsentTermsButtonPressed(Button button) => Press(button, nameof(OnConsentTermsButton), ConsentPause);

    public void OnPrivacyPolicyButton() => PolicyPage.Open(PolicyPage.Privacy);

    public void OnTermsOfServiceButton() => PolicyPage.Open(PolicyPage.Terms);

    public void OnConsentTermsButton() => Stack.OpenScreen("GDPR_TermsPrivacy");

    public void OpenConsentExplanation()
    {
        if (ConsentExplanation == null)
            return;
        ConsentExplanation.ShowPart("MainContent/btn_Terms", true);
        ConsentExplanation.ShowPart("MainContent/Panel", false);
        ConsentExplanation.SetActive(true);
    }

    public void RemoveConsentExplanation()
    {
        if (ConsentExplanation != null)
            Destroy(ConsentExplanation);
    }

    public void SetMainContent()
    {
        if (Settings.GetInt(ConsentController.PersonalKey) == 1)
            Show(MainMenuContent, true);
    }
}
