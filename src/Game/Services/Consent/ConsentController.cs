using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says whether the player has agreed to the terms, and to the use of their data. Reports on how they play, and
/// whatever chooses adverts by their data, ask <see cref="AllowsUseOfData"/> before. Progress, purchases and messages
/// to the makers are sent in any case.
/// </summary>
public static class ConsentController
{
    /// <summary>Settings key: 1 once a new player has answered all questions.</summary>
    internal const string AnsweredKey = "isUserConsentTaken";

    /// <summary>
    /// Settings key: 1 for players who have pressed "Accept all", or allow the use of their data in the settings. Also
    /// for those who have then said no to adverts: ask <see cref="AllowsUseOfData"/>.
    /// </summary>
    public const string AgreedToAllKey = "PersionalizeEnabled";

    /// <summary>
    /// The answer to each question. While a new player is being asked they change one by one, and are not stored yet.
    /// </summary>
    public static ConsentData Consent { get; internal set; } = new();

    // ---- The questions to a new player ----

    /// <summary>
    /// A new player has answered the separate question about their data, which only some countries demand. The map then
    /// stores all answers and goes on.
    /// </summary>
    public static event Action? OnConsentCompleted;

    /// <summary>Whether the questions are over, whatever the answers were. The next start doesn't ask again.</summary>
    public static bool HasAnswered => Settings.GetInt(AnsweredKey) == 1;

    public static void NotifyConsentCompleted() => Listeners.Call(OnConsentCompleted);

    internal static void MarkAnswered() => Settings.SetInt(AnsweredKey, 1);

    /// <summary>Stores all answers, and begins to measure play if they allow it.</summary>
    /// <param name="hasAcceptedAll">The player has pressed "Accept all", or allows the use of their data in the
    /// settings. A question that followed may have been answered with no.</param>
    internal static void StoreAnswers(bool hasAcceptedAll)
    {
        Consent.Save();
        Settings.SetInt(AgreedToAllKey, hasAcceptedAll ? 1 : 0);
        MarkAnswered();
        GameTelemetry.ApplyConsent();
        FirebaseController.Instance.StartAnalyticsIfAllowed();
    }

    // ---- The use of the player's data ----

    /// <summary>
    /// Whether the game may use the player's data: to report how it is played and found, and to choose adverts.
    /// </summary>
    public static bool AllowsUseOfData
    {
        get
        {
            // Consent.AllowsPersonalData alone is not enough: it is a yes from the start, and the start menu, which
            // only asks for the terms, leaves it so.
            var hasAgreedToAll = Settings.GetInt(AgreedToAllKey) == 1;
            return hasAgreedToAll && Consent.HasAcceptedTerms && Consent.AllowsPersonalData;
        }
    }

    /// <summary>Null until the player has answered: what is measured meanwhile waits in memory.</summary>
    public static bool? UseOfDataAnswer
    {
        get
        {
            if (AllowsUseOfData)
                return true;
            return HasAnswered ? false : null;
        }
    }

    /// <summary>The player changes their answer in the settings. All that measures follows at once.</summary>
    public static void ChangePersonalData(bool isAllowed)
    {
        Consent.SetPersonalDataAnswer(isAllowed, isFinal: true);
        StoreAnswers(hasAcceptedAll: isAllowed);
        ConsentUpload.Send();
    }
}
