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

    private const float ConsentPause = 0.4f,
        AcceptAllPause = 0.3f;

    internal bool AsksForConsent => Object.Find(Consent) is { ActiveInTree: true };

    /// <summary>Does nothing for players who have agreed to the terms before.</summary>
    public void AskForConsent()
    {
        if (GameStart.SkipsConsent)
            return;
        if (ConsentController.AreTermsAccepted)
        {
            // The start menu has asked already. It does not write the player's record.
            Settings.SetInt(ConsentData.TermsKey, 1);
            return;
        }

        ConsentController.Consent.Load();
        ConsentRegion.SetByCurrency(ConsentRegion.DeviceCurrency);
        Object.ShowPart(SafeArea, false);
        Object.ShowPart(Consent, true);
        Settings.SetInt(HasConsentKey, 0);
    }

    // ---- "Agree": to the terms only ----

    public void OnConsentAgreeButtonPressed(Button button)
    {
        if (!Press(button, nameof(GoOnAfterConsent), ConsentPause))
            return;
        ConsentController.NoteTermsAccepted();
        // Without an answer, the record would say that the player's data may be used.
        ConsentController.NotePersonalData(isAllowed: false, isFinal: true);
        ConsentController.StoreAnswers(isToAll: false);
    }

    // ---- "Accept all": to the terms, and to the use of the player's data ----

    /// <summary>Nothing is stored before the last question is answered: a game that ends earlier asks again.</summary>
    public void OnAcceptAllButtonPressed(Button button)
    {
        if (Press(button, nameof(AskAboutAdverts), AcceptAllPause))
            ConsentController.NoteTermsAccepted();
    }

    /// <summary>
    /// Europe's law demands a question of its own about personal adverts, unless the player has answered it in the
    /// window of the terms.
    /// </summary>
    public void AskAboutAdverts()
    {
        if (ConsentRegion.IsInEurope && !ConsentController.Consent.IsPersonalDataAnswered)
            Stack.OpenScreen("GDPR_Personalized");
        else
            ConsentController.TellConsentCompleted();
    }

    /// <summary>The last question is answered: stores all answers.</summary>
    public void OnConsentCompleted()
    {
        // Nobody asks players for their age, and nothing in this edition reads it.
        const int unknownAge = 50;
        Settings.SetInt("userage", unknownAge);
        // Also for players who have refused personal adverts in the second question: their record says so, and
        // AllowsAnalytics looks at both.
        ConsentController.StoreAnswers(isToAll: true);
        CallLater(nameof(GoOnAfterConsent), ConsentPause);
    }

    // ---- After either ----

    /// <summary>The first start loads the game only now. If it is loaded already, the map appears.</summary>
    public void GoOnAfterConsent()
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

    // ---- The buttons that lead to what the player agrees to ----

    public void OnPrivacyPolicyButtonPressed(Button button) =>
        Press(button, nameof(OnPrivacyPolicyButton), ConsentPause);

    public void OnTermsOfServiceButtonPressed(Button button) =>
        Press(button, nameof(OnTermsOfServiceButton), ConsentPause);

    public void OnConsentTermsButtonPressed(Button button) => Press(button, nameof(OnConsentTermsButton), ConsentPause);

    public void OnPrivacyPolicyButton() => PolicyPage.Open(PolicyPage.Privacy);

    public void OnTermsOfServiceButton() => PolicyPage.Open(PolicyPage.Terms);

    public void OnConsentTermsButton() => Stack.OpenScreen("GDPR_TermsPrivacy");
}
