using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the game itself asks players whether they like it, and whether they would rate it, and leaves those
/// alone who have said no. The questions themselves are asked by <see cref="EditionRating"/>, in other editions only.
/// Here <see cref="DecideWhetherToAsk"/> just keeps the game from asking for a login when a rating would be due.
/// </summary>
public sealed class RatingManager : Singleton<RatingManager>
{
    /// <summary>Settings key: 1 once the player has been to the page where the game is rated.</summary>
    internal const string RatedKey = "RateUsDone";

    /// <summary>
    /// Settings key: 1 from a player's yes, that they like the game, until they are asked to rate it.
    /// </summary>
    internal const string DueKey = "DoShowRateUs";

    /// <summary>
    /// Settings key: 1 for players who have said that they like the game. They are asked to rate it, and not to log in.
    /// </summary>
    internal const string AsksToRateKey = "DoAskForRateUsOnInterval";

    /// <summary>Settings key that nobody reads: from which session on the player was left alone for good.</summary>
    private const string SilentSessionKey = "RateusDisabledSession";

    /// <summary>The player was asked to rate the game since it was started.</summary>
    private bool hasAskedInSession;

    private static int Session => Settings.GetInt(SessionManager.CountKey);

    internal static bool IsRated => Settings.GetInt(RatedKey) != 0;

    internal static void NoteRated() => Settings.SetInt(RatedKey, 1);

    // ---- Asking ----

    /// <summary>
    /// Whether the player may be asked now. If they are left alone for good, the first call writes down since which
    /// session.
    /// </summary>
    public bool DecideWhetherToAsk()
    {
        var isOff = FirebaseController.Instance.Config.RatingSwitch == 0;
        var isFirstSession = Session <= 1;
        if (isOff || isFirstSession || RatingRules.HasRefusedInTwoWays)
            return false;

        var isLeftAlone = IsRated || hasAskedInSession || RatingRules.HasRefusedTooOften;
        if (!isLeftAlone)
            return RatingRules.IsPauseOver;
        NoteSilence();
        return false;
    }

    private static void NoteSilence()
    {
        if (!Settings.Has(SilentSessionKey))
            Settings.SetInt(SilentSessionKey, Session);
    }

    /// <summary>The player is being asked to rate the game, and will not be asked again in this session.</summary>
    internal void NoteAsked()
    {
        Settings.SetInt(DueKey, 0);
        hasAskedInSession = true;
    }

    // ---- Answers: the windows tell them when they have closed ----

    public void OnLoveOurGamePopupResult(GameOpinion opinion)
    {
        switch (opinion)
        {
            case GameOpinion.Likes:
                RatingAnswers.NoteLike();
                Settings.SetInt(DueKey, 1);
                Settings.SetInt(AsksToRateKey, 1);
                break;
            case GameOpinion.Dislikes:
                RatingAnswers.NoteDislike();
                break;
            case GameOpinion.AsksLater:
                RatingAnswers.NoteAskLater();
                break;
        }
    }

    public void OnRateUsResult(bool isRated)
    {
        if (isRated)
            NoteRated();
    }

    public void OnFeedbackResult(bool isGiven)
    {
        if (isGiven)
            RatingAnswers.NoteFeedback();
    }
}
