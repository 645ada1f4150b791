using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player has agreed to.</summary>
public sealed class ConsentData
{
    public bool ConsentReceived;

    /// <summary>When, in Unix seconds.</summary>
    public string ConsentTimeStamp = "";

    public string PrivacyPolicyVersion = "1.0.0";

    /// <summary>The player lives where the law asks for more questions.</summary>
    public bool GDPR_user;

    /// <summary>Their data may be used to measure and to choose advertising.</summary>
    public bool ads_personalized_status = true;

    /// <summary>They have chosen that themselves.</summary>
    public bool ads_personalized_modified;

    public string ads_personalized_timeStamp = "";
}

/// <summary>Keeps the player's consent, and tells when the questions about it are over.</summary>
public static class ConsentController
{
    /// <summary>The player has agreed to all, not to the terms alone.</summary>
    public const string PersonalKey = "PersionalizeEnabled";

    private const string TermsKey = "isUserConsentTaken";

    public static ConsentData Consent = new();

    /// <summary>Where the law asks whether advertising may be chosen by the player's data.</summary>
    public static bool IsInEurope => Consent.GDPR_user;

    /// <summary>What the player's system pays with; it decides until the store has answered.</summary>
    public static string DeviceCurrency = SystemRegion.Currency;

    private static readonly string[] EuropeCurrencies = ["EUR", "BGN", "CZK", "DKK", "HRK", "HUF", "PLN", "RON", "SEK", "GBP"];

    /// <summary>Another device has asked for the player's data to be deleted.</summary>
    public static bool IsErasureRequested => ErasureDate is not null;

    /// <summary>When that will be, in Unix seconds; none unless it was asked for.</summary>
    public static string? ErasureDate { get; private set; }

    internal static void NoteErasureRequest(string date) => ErasureDate = date;

    /// <summary>The questions are over.</summary>
    public static event Action? OnConsentCompleted;

    public static bool AreTermsAccepted => Settings.GetInt(TermsKey) == 1;

    internal static void AcceptTerms() => Settings.SetInt(TermsKey, 1);

    /// <summary>
    /// Until this is true, no report on how the game is played or found may leave the device, and clips are not chosen by the player's data. Agreeing to the terms
    /// alone is not enough; the next start counts the terms as consent received.
    /// </summary>
    public static bool AllowsAnalytics => Consent is { ConsentReceived: true, ads_personalized_status: true } && Settings.GetInt(PersonalKey) == 1;

    /// <summary>Null until the player has answered: what is measured meanwhile waits in memory.</summary>
    public static bool? AnalyticsAnswer => AllowsAnalytics ? true : AreTermsAccepted ? false : null;

    /// <summary>The currency of the store tells where the player lives.</summary>
    public static void SetRegionByCurrency(string currency)
    {
        Consent.GDPR_user = EuropeCurrencies.Contains(currency);
        Settings.SetInt(nameof(ConsentData.GDPR_user), IsInEurope ? 1 : 0);
    }

    /// <summary>The player has received the terms. Agreeing to them alone leaves nothing measured.</summary>
    public static void TakeConsent()
    {
        Consent.ConsentReceived = true;
        Consent.ConsentTimeStamp = GetCurrentTimestamp();
    }

    /// <summary>The player has only turned a switch, and is still asked whether they mean it.</summary>
    internal static void TryPersonalized(bool isOn) => Consent.ads_personalized_status = isOn;

    /// <summary>In memory only; <see cref="SaveConsent"/> keeps it.</summary>
    /// <param name="isOn">The player's data may be used to measure and to choose advertising.</param>
    /// <param name="isAnswer">They were asked just that, and need not be asked again.</param>
    public static void ChoosePersonalized(bool isOn, bool isAnswer)
    {
        Consent.ads_personalized_status = isOn;
        Consent.ads_personalized_modified |= isAnswer;
        Consent.ads_personalized_timeStamp = GetCurrentTimestamp();
    }

    /// <summary>The player has changed their mind. It holds from now on, for clips too, and their row in the cloud learns of it.</summary>
    public static void ChangePersonalized(bool isOn)
    {
        ChoosePersonalized(isOn, true);
        Settings.SetInt(PersonalKey, isOn ? 1 : 0);
        SaveConsent();
        Online.FollowConsent();
        FirebaseController.Instance.InitializeIfAllowed();
        CloudGateway.Instance.UploadConsent();
    }

    /// <summary>The player may have answered on another device since: the newer answer holds. Nobody calls it, so each device keeps its own.</summary>
    public static void TakeNewerAnswer(ProfileRow profileData)
    {
        if (profileData.ads_personalized_timeStamp.ToLongOrDefault(0) <= Consent.ads_personalized_timeStamp.ToLongOrDefault(0)) return;
        Consent.ads_personalized_status = profileData.ads_personalized_status == 1;
        Consent.ads_personalized_modified = profileData.ads_personalized_modified == 1;
        Consent.ads_personalized_timeStamp = profileData.ads_personalized_timeStamp!;
        SaveConsent();
    }

    public static void TellConsentCompleted() => Listeners.Call(OnConsentCompleted);

    public static string GetCurrentTimestamp() => UnixTime.Now.ToString(CultureInfo.InvariantCulture);

    /// <summary>Reads the record as it was stored.</summary>
    public static void LoadConsent()
    {
        var data = Consent;
        data.ConsentReceived = Settings.GetInt(nameof(data.ConsentReceived)) == 1;
        data.ConsentTimeStamp = Settings.GetText(nameof(data.ConsentTimeStamp));
        data.GDPR_user = Settings.GetInt(nameof(data.GDPR_user)) == 1;
        data.ads_personalized_status = Settings.GetInt(nameof(data.ads_personalized_status), 1) == 1;
        data.ads_personalized_modified = Settings.GetInt(nameof(data.ads_personalized_modified)) == 1;
        data.ads_personalized_timeStamp = Settings.GetText(nameof(data.ads_personalized_timeStamp));
    }

    public static void SaveConsent()
    {
        var data = Consent;
        Settings.SetInt(nameof(data.ConsentReceived), data.ConsentReceived ? 1 : 0);
        Settings.SetText(nameof(data.ConsentTimeStamp), data.ConsentTimeStamp);
        Settings.SetInt(nameof(data.GDPR_user), data.GDPR_user ? 1 : 0);
        Settings.SetInt(nameof(data.ads_personalized_status), data.ads_personalized_status ? 1 : 0);
        Settings.SetInt(nameof(data.ads_personalized_modified), data.ads_personalized_modified ? 1 : 0);
        Settings.SetText(nameof(data.ads_personalized_timeStamp), data.ads_personalized_timeStamp);
    }
}
