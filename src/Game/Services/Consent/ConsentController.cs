using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps what the player has agreed to: the terms, and the use of their data to measure play and to choose adverts. All
/// else asks here before anything leaves the device.
/// </summary>
public static class ConsentController
{
    /// <summary>Settings key: 1 if the player has agreed to all, 0 if to the terms alone.</summary>
    public const string PersonalKey = "PersionalizeEnabled";

    /// <summary>Settings key: 1 once the player has agreed to the terms.</summary>
    private const string TermsKey = "isUserConsentTaken";

    private static readonly string[] EuropeCurrencies =
    [
        "EUR",
        "BGN",
        "CZK",
        "DKK",
        "HRK",
        "HUF",
        "PLN",
        "RON",
        "SEK",
        "GBP",
    ];

    public static ConsentData Consent = new();

    /// <summary>
    /// What people pay with where the player's system says it is. It decides which questions are asked until the store
    /// has told its own currency.
    /// </summary>
    public static string DeviceCurrency = SystemRegion.Currency;

    /// <summary>A new player has answered the last question. The map then stores the answers and goes on.</summary>
    public static event Action? OnConsentCompleted;

    /// <summary>The law asks there whether adverts may be chosen by the player's data.</summary>
    public static bool IsInEurope => Consent.GDPR_user;

    public static bool AreTermsAccepted => Settings.GetInt(TermsKey) == 1;

    /// <summary>
    /// Until this is true, no report on how the game is played or found may leave the device, and clips are not chosen
    /// by the player's data. Agreeing to the terms alone is not enough.
    /// </summary>
    public static bool AllowsAnalytics =>
        Consent is { ConsentReceived: true, ads_personalized_status: true } && Settings.GetInt(PersonalKey) == 1;

    /// <summary>Null until the player has answered: what is measured meanwhile waits in memory.</summary>
    public static bool? AnalyticsAnswer =>
        AllowsAnalytics ? true
        : AreTermsAccepted ? false
        : null;

    /// <summary>Judges by a currency whether the player lives where the law asks for more questions.</summary>
    public static void SetRegionByCurrency(string currency)
    {
        Consent.GDPR_user = EuropeCurrencies.Contains(currency);
        Settings.SetInt(nameof(ConsentData.GDPR_user), IsInEurope ? 1 : 0);
    }

    // ---- Answers ----

    internal static void AcceptTerms() => Settings.SetInt(TermsKey, 1);

    /// <summary>Notes in memory that the player has agreed to the terms. <see cref="SaveConsent"/> stores it.</summary>
    public static void TakeConsent()
    {
        Consent.ConsentReceived = true;
        Consent.ConsentTimeStamp = GetCurrentTimestamp();
    }

    /// <summary>The player has turned the switch about their data, but is still asked whether they are sure.</summary>
    internal static void TryPersonalized(bool isOn) => Consent.ads_personalized_status = isOn;

    /// <summary>
    /// Notes in memory whether the game may use the player's data. <see cref="SaveConsent"/> stores it.
    /// </summary>
    /// <param name="isAnswer">The player was asked just that, and need not be asked again.</param>
    public static void ChoosePersonalized(bool isOn, bool isAnswer)
    {
        Consent.ads_personalized_status = isOn;
        Consent.ads_personalized_modified |= isAnswer;
        Consent.ads_personalized_timeStamp = GetCurrentTimestamp();
    }

    /// <summary>
    /// Changes an earlier answer about the player's data: stores it, tells the cloud, and all that measures follows at
    /// once.
    /// </summary>
    public static void ChangePersonalized(bool isOn)
    {
        ChoosePersonalized(isOn, isAnswer: true);
        Settings.SetInt(PersonalKey, isOn ? 1 : 0);
        SaveConsent();
        Online.FollowConsent();
        FirebaseController.Instance.InitializeIfAllowed();
        CloudGateway.Instance.UploadConsent();
    }

    /// <summary>
    /// Takes over the answer of another device if it is newer than the one here. Nobody calls this today: each device
    /// keeps its own answer.
    /// </summary>
    public static void TakeNewerAnswer(ProfileRow profileData)
    {
        if (
            profileData.ads_personalized_timeStamp.ToLongOrDefault(0)
            <= Consent.ads_personalized_timeStamp.ToLongOrDefault(0)
        )
            return;
        Consent.ads_personalized_status = profileData.ads_personalized_status == 1;
        Consent.ads_personalized_modified = profileData.ads_personalized_modified == 1;
        Consent.ads_personalized_timeStamp = profileData.ads_personalized_timeStamp!;
        SaveConsent();
    }

    public static void TellConsentCompleted() => Listeners.Call(OnConsentCompleted);

    public static string GetCurrentTimestamp() => UnixTime.Now.ToString(CultureInfo.InvariantCulture);

    // ---- Settings ----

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
