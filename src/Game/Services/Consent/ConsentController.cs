using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps what the player has agreed to: the terms, and the use of their data to measure play and to choose adverts. All
/// else asks here before anything leaves the device. <see cref="Consent"/> has the answer to each question, also while
/// a new player is still being asked. Two settings say how that has ended.
/// </summary>
public static class ConsentController
{
    /// <summary>Settings key: 1 if the player has agreed to all, 0 if to the terms alone.</summary>
    public const string AgreedToAllKey = "PersionalizeEnabled";

    /// <summary>Settings key: 1 once the player has agreed to the terms.</summary>
    private const string AnsweredKey = "isUserConsentTaken";

    /// <summary>The player's answers. The start reads them from the settings.</summary>
    public static ConsentData Consent = new();

    /// <summary>A new player has answered the last question. The map then stores the answers and goes on.</summary>
    public static event Action? OnConsentCompleted;

    /// <summary>
    /// The player has answered all that a new one is asked, and is not asked again at the next start.
    /// </summary>
    public static bool HasAnswered => Settings.GetInt(AnsweredKey) == 1;

    /// <summary>
    /// Until this is true, no report on how the game is played or found may leave the device, and clips are not chosen
    /// by the player's data. Agreeing to the terms alone is not enough.
    /// </summary>
    public static bool AllowsAnalytics =>
        Consent.HasAcceptedTerms && Consent.AllowsPersonalData && Settings.GetInt(AgreedToAllKey) == 1;

    /// <summary>Null until the player has answered: what is measured meanwhile waits in memory.</summary>
    public static bool? AnalyticsAnswer
    {
        get
        {
            if (AllowsAnalytics)
                return true;
            return HasAnswered ? false : null;
        }
    }

    public static void TellConsentCompleted() => Listeners.Call(OnConsentCompleted);

    internal static void NoteAnswered() => Settings.SetInt(AnsweredKey, 1);

    /// <summary>Stores all answers of a new player, and begins to measure if that is allowed.</summary>
    internal static void StoreAnswers(bool isToAll)
    {
        Consent.Save();
        Settings.SetInt(AgreedToAllKey, isToAll ? 1 : 0);
        NoteAnswered();
        MeasureIfAllowed();
    }

    /// <summary>
    /// Changes an earlier answer about the player's data: stores it, tells the cloud, and all that measures follows at
    /// once.
    /// </summary>
    public static void ChangePersonalData(bool isAllowed)
    {
        Consent.NotePersonalData(isAllowed, isFinal: true);
        Settings.SetInt(AgreedToAllKey, isAllowed ? 1 : 0);
        Consent.Save();
        MeasureIfAllowed();
        ConsentUpload.Send();
    }

    private static void MeasureIfAllowed()
    {
        Online.FollowConsent();
        FirebaseController.Instance.InitializeIfAllowed();
    }
}
