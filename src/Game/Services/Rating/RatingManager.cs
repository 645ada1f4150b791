using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the game itself asks players whether they like it, and whether they would rate it. It remembers every
/// answer, and leaves those alone who have said no. Only tests call <see cref="AskIfDue"/> today.
/// </summary>
public sealed class RatingManager : Singleton<RatingManager>
{
    // Settings keys. Those of sessions hold the number of the session in which the player last answered so.

    /// <summary>1 once the player has been to the page where the game is rated.</summary>
    private const string RatedKey = "RateUsDone";

    /// <summary>1 for players who have said that they like the game.</summary>
    private const string LikesKey = "UserLikeGame";

    /// <summary>1 from such an answer until the player is asked to rate the game.</summary>
    private const string DueKey = "DoShowRateUs";

    /// <summary>1 for players who like the game, too. They are asked to rate it, and not to log in.</summary>
    internal const string AsksToRateKey = "DoAskForRateUsOnInterval";

    /// <summary>
    /// How often players have said that they don't like the game, that they would answer later, and that they won't
    /// rate it.
    /// </summary>
    private const string DislikesKey = "UserDislikeGame",
        LatersKey = "PressedAskLater",
        RefusalsKey = "PressedNoThanks";

    private const string DislikeSessionKey = "UserDislikeGameSessionCount",
        LaterSessionKey = "AskLaterSessionCount";

    /// <summary>
    /// Only written: whether the player was asked, has sent a text, and from which session on they were left alone.
    /// </summary>
    private const string AskedKey = "UserLikeGame_Asked",
        FeedbackKey = "FeedBackGiven",
        SilentSessionKey = "RateusDisabledSession";

    private bool hasAskedInSession;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    private static int Session => Settings.GetInt(SessionManager.CountKey);

    internal static bool IsRated => Settings.GetInt(RatedKey) != 0;

    internal static void NoteRated() => Settings.SetInt(RatedKey, 1);

    // ---- When to ask ----

    /// <summary>
    /// Whether the player may be asked now. If they are left alone for good, the first call writes down since which
    /// session.
    /// </summary>
    public bool DecideWhetherToAsk()
    {
        if (Session <= 1 || Remote.RatingSwitch == 0)
            return false;
        if (HasRefusedInTwoWays)
            return false;
        if (MayAskAgain)
            return HasRested;
        if (!Settings.Has(SilentSessionKey))
            Settings.SetInt(SilentSessionKey, Session);
        return false;
    }

    private static bool HasRefusedInTwoWays =>
        new[] { DislikesKey, LatersKey, RefusalsKey }.Count(key => Settings.GetInt(key) > 0) >= 2;

    private bool MayAskAgain =>
        !IsRated
        && !hasAskedInSession
        && Settings.GetInt(DislikesKey) < Remote.MostDislikes
        && Settings.GetInt(RefusalsKey) < Remote.MostRefusals;

    /// <summary>Enough sessions have passed since the player has put the question off, or has said no.</summary>
    private static bool HasRested
    {
        get
        {
            if (Settings.GetInt(LatersKey) >= 1)
                return HavePassedSince(LaterSessionKey, Remote.SessionsWithoutRatingAfterAskLater);
            return Settings.GetInt(DislikesKey) < 1
                || HavePassedSince(DislikeSessionKey, Remote.SessionsWithoutRatingAfterDislike);
        }
    }

    private static bool HavePassedSince(string sessionKey, int sessions) =>
        Session - Settings.GetInt(sessionKey, Session) >= sessions;

    public bool ShouldShowRateUsPopup() => Settings.GetInt(DueKey) != 0;

    // ---- Asking ----

    /// <summary>Asks whether the player likes the game, or to rate it if they have said so before.</summary>
    public void AskIfDue()
    {
        if (!DecideWhetherToAsk())
            return;
        if (Settings.GetInt(LikesKey) != 0)
            ShowRateUsPopup();
        else
            Open("LoveOurGame");
    }

    public void ShowRateUsPopup()
    {
        if (!Internet.IsReachable)
            return;
        Settings.SetInt(DueKey, 0);
        hasAskedInSession = true;
        Open("RateusScreen");
    }

    public void ShowFeedbackPopup() => Open("FeedbackScreen");

    private static void Open(string window) => ScreenStack.Instance.OpenScreen(window);

    // ---- Answers ----

    /// <param name="likesGame">Null for a player who wants to be asked later. The window has no button for that
    /// today.</param>
    public void OnLoveOurGamePopupResult(bool? likesGame)
    {
        if (likesGame is not { } answer)
        {
            Settings.CountUp(LatersKey);
            Settings.SetInt(LaterSessionKey, Session);
            return;
        }

        Settings.SetInt(AskedKey, 1);
        if (answer)
        {
            foreach (var key in new[] { LikesKey, DueKey, AsksToRateKey })
                Settings.SetInt(key, 1);
            return;
        }

        Settings.CountUp(DislikesKey);
        Settings.SetInt(DislikeSessionKey, Session);
    }

    public void OnRateUsResult(bool isRated)
    {
        if (isRated)
            NoteRated();
    }

    internal static void NoteRefusal() => Settings.CountUp(RefusalsKey);

    public void OnFeedbackResult(bool isGiven)
    {
        if (isGiven)
            Settings.SetInt(FeedbackKey, 1);
    }

    /// <summary>
    /// Forgets the answers, so that everybody is asked anew, and counts sessions from the start. Nobody calls this
    /// today.
    /// </summary>
    public void ResetFlowAndStartAgain()
    {
        foreach (
            var key in new[]
            {
                RatedKey,
                DueKey,
                LikesKey,
                AskedKey,
                FeedbackKey,
                DislikesKey,
                SessionManager.CountKey,
                DislikeSessionKey,
            }
        )
            Settings.SetInt(key, 0);
    }
}
