using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What the player has agreed to. The settings and the player's row in the cloud keep the same values.
/// </summary>
public sealed class ConsentData
{
    // Settings keys, and columns in the cloud. Times are texts with Unix seconds.
    internal const string TermsKey = "ConsentReceived",
        TermsTimeKey = "ConsentTimeStamp",
        EuropeKey = "GDPR_user",
        PersonalDataKey = "ads_personalized_status",
        IsAnsweredKey = "ads_personalized_modified",
        AnswerTimeKey = "ads_personalized_timeStamp";

    /// <summary>A column only: which privacy policy the player has agreed to, the one that this game shows.</summary>
    private const string PolicyVersionColumn = "PrivacyPolicyVersion",
        PolicyVersion = "1.0.0";

    public bool HasAcceptedTerms;

    public string TermsAcceptedAt = "";

    /// <summary>The player lives where the law asks for more questions.</summary>
    public bool IsInEurope;

    /// <summary>The game may use the player's data to measure play and to choose adverts.</summary>
    public bool AllowsPersonalData = true;

    /// <summary>The player need not be asked again whether the game may use their data.</summary>
    public bool IsPersonalDataAnswered;

    public string PersonalDataAnsweredAt = "";

    // ---- What the player answers. It stays in memory until it is saved ----

    public void AcceptTerms()
    {
        HasAcceptedTerms = true;
        TermsAcceptedAt = Now;
    }

    /// <param name="isAllowed">The game may use the player's data.</param>
    /// <param name="isFinal">The player need not be asked that again.</param>
    public void SetPersonalDataAnswer(bool isAllowed, bool isFinal)
    {
        AllowsPersonalData = isAllowed;
        IsPersonalDataAnswered |= isFinal;
        PersonalDataAnsweredAt = Now;
    }

    /// <summary>
    /// Takes over what the player has answered on another device, if that was later. Editions that share one answer
    /// between devices need it. Here each device keeps its own, unless the developer panel asks for this.
    /// </summary>
    /// <param name="profile">The player's row in the cloud.</param>
    public void ApplyNewerAnswer(Row profile)
    {
        var theirTime = profile.Text(AnswerTimeKey);
        var isNewer = theirTime.ToLongOrDefault(0) > PersonalDataAnsweredAt.ToLongOrDefault(0);
        if (!isNewer)
            return;
        AllowsPersonalData = profile.Number(PersonalDataKey) == 1;
        IsPersonalDataAnswered = profile.Number(IsAnsweredKey) == 1;
        PersonalDataAnsweredAt = theirTime;
        Save();
    }

    private static string Now => UnixTime.Now.ToString(CultureInfo.InvariantCulture);

    // ---- Settings, and the row in the cloud ----

    internal static void StoreTermsAccepted() => Settings.SetInt(TermsKey, 1);

    public void Load()
    {
        HasAcceptedTerms = Settings.GetInt(TermsKey) == 1;
        TermsAcceptedAt = Settings.GetText(TermsTimeKey);
        IsInEurope = Settings.GetInt(EuropeKey) == 1;
        AllowsPersonalData = Settings.GetInt(PersonalDataKey, 1) == 1;
        IsPersonalDataAnswered = Settings.GetInt(IsAnsweredKey) == 1;
        PersonalDataAnsweredAt = Settings.GetText(AnswerTimeKey);
    }

    public void Save()
    {
        Settings.SetInt(TermsKey, HasAcceptedTerms ? 1 : 0);
        Settings.SetText(TermsTimeKey, TermsAcceptedAt);
        Settings.SetInt(EuropeKey, IsInEurope ? 1 : 0);
        Settings.SetInt(PersonalDataKey, AllowsPersonalData ? 1 : 0);
        Settings.SetInt(IsAnsweredKey, IsPersonalDataAnswered ? 1 : 0);
        Settings.SetText(AnswerTimeKey, PersonalDataAnsweredAt);
    }

    public Row ToColumns() => new()
    {
        [TermsKey] = HasAcceptedTerms ? 1 : 0,
        [TermsTimeKey] = TermsAcceptedAt,
        [EuropeKey] = IsInEurope ? 1 : 0,
        [PolicyVersionColumn] = PolicyVersion,
        [PersonalDataKey] = AllowsPersonalData ? 1 : 0,
        [IsAnsweredKey] = IsPersonalDataAnswered ? 1 : 0,
        [AnswerTimeKey] = PersonalDataAnsweredAt,
    };
}
