using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks players whether they like the game, and later those who do to rate it. Who has refused too often is left alone.
/// Telephone editions call <see cref="AskIfDue"/>, and so does the developer panel.
/// </summary>
public sealed class RatingManager : Singleton<RatingManager>
{
    /// <summary>Settings key: 1 once the player has rated the game, or has agreed to.</summary>
    private const string RatedKey = "RateUsDone";

    /// <summary>Settings key: 1 for players who have said that they like the game.</summary>
    private const string AskRegularlyKey = "DoAskForRateUsOnInterval";

    // ---- Settings keys that only telephone editions read ----

    /// <summary>1 from the moment when players say that they like the game, until they are asked to rate it.</summary>
    private const string AskNextKey = "DoShowRateUs";

    /// <summary>
    /// The first session in which a won level found nothing left to ask: the player had rated the game, refused too
    /// often, or just been asked.
    /// </summary>
    private const string SilentSinceKey = "RateusDisabledSession";

    // ---- Asking ----

    /// <summary>The player was asked to rate the game since it was started.</summary>
    [PerPlayer]
    private static bool hasAskedSinceStart;

    internal static bool IsRated => Settings.GetInt(RatedKey) != 0;

    internal static void MarkRated() => Settings.SetInt(RatedKey, 1);

    /// <summary>
    /// The player has said that they like the game. Telephone editions ask them for a rating regularly.
    /// </summary>
    internal static bool AsksRegularly => Settings.GetInt(AskRegularlyKey) == 1;

    private static int Session => Settings.GetInt(SessionManager.CountKey);

    /// <summary>Whether the player can be asked now what they think of the game.</summary>
    public bool MayAsk => IsAskingOn && !IsQuestionSettled && RatingRules.IsPauseOver;

    /// <summary>
    /// The makers have switched the question on, this is not the player's first session, and the player has not refused
    /// in two ways.
    /// </summary>
    private static bool IsAskingOn
    {
        get
        {
            var isSwitchedOn = FirebaseController.Instance.Config.RatingSwitch != 0;
            var hasPlayedBefore = Session > 1;
            return isSwitchedOn && hasPlayedBefore && !RatingRules.HasRefusedInTwoWays;
        }
    }

    /// <summary>The player has rated the game, was just asked to, or has refused too often.</summary>
    private static bool IsQuestionSettled => IsRated || hasAskedSinceStart || RatingRules.HasRefusedTooOften;

    /// <summary>
    /// Notes the first session in which there was nothing left to ask. Called after each won level of the road.
    /// </summary>
    internal void NoteSilence()
    {
        if (IsAskingOn && IsQuestionSettled && !Settings.Has(SilentSinceKey))
            Settings.SetInt(SilentSinceKey, Session);
    }

    /// <summary>Asks whether the player likes the game, or to rate it if they have said so before.</summary>
    public void AskIfDue()
    {
        if (!MayAsk)
            return;
        if (!RatingAnswers.LikesGame)
        {
            ScreenStack.Instance.OpenScreen("LoveOurGame");
        }
        else if (Internet.IsReachable)
        {
            hasAskedSinceStart = true;
            Settings.SetInt(AskNextKey, 0);
            ScreenStack.Instance.OpenScreen("RateusScreen");
        }
    }

    // ---- Answers: the windows tell them when they have closed ----

    public void OnLoveOurGamePopupResult(GameOpinion opinion)
    {
        switch (opinion)
        {
            case GameOpinion.Likes:
                RatingAnswers.RecordLike();
                Settings.SetInt(AskNextKey, 1);
                Settings.SetInt(AskRegularlyKey, 1);
                break;
            case GameOpinion.Dislikes:
                RatingAnswers.RecordDislike();
                break;
            case GameOpinion.Postpones:
                RatingAnswers.RecordAskLater();
                break;
        }
    }

    public void OnRateUsResult(bool isRated)
    {
        if (isRated)
            MarkRated();
    }

    public void OnFeedbackResult(bool isGiven)
    {
        if (isGiven)
            RatingAnswers.RecordFeedback();
    }
}
