using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The game's own questions whether players like it. It remembers every answer, and leaves those alone who have said no.</summary>
public sealed class RatingManager : Singleton<RatingManager>
{
    private const string Done = "RateUsDone", Due = "DoShowRateUs", Likes = "UserLikeGame", Asked = "UserLikeGame_Asked", Dislikes = "UserDislikeGame",
        DislikeSession = "UserDislikeGameSessionCount", Laters = "PressedAskLater", LaterSession = "AskLaterSessionCount", Disabled = "RateusDisabledSession",
        Feedback = "FeedBackGiven";

    public const string Refusals = "PressedNoThanks";

    /// <summary>Settings key: 1 for players who like the game. They are asked to rate it, and not to log in.</summary>
    internal const string AsksToRateKey = "DoAskForRateUsOnInterval";

    public bool HasPressedAskLater;

    private bool hasAskedInSession;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    private static int Session => Settings.GetInt(SessionManager.CountKey);

    /// <summary>The player has been to the page where the game is rated.</summary>
    internal static bool IsRated => Settings.GetInt(Done) != 0;

    internal static void NoteRated() => Settings.SetInt(Done, 1);

    public bool IsTimeToAsk()
    {
        if (Session <= 1 || Remote.rateus_popup_enable == 0) return false;
        var (dislikes, laters, refusals) = (Settings.GetInt(Dislikes), Settings.GetInt(Laters), Settings.GetInt(Refusals));
        // Two kinds of no are enough.
        if (new[] { dislikes, laters, refusals }.Count(answers => answers > 0) >= 2) return false;
        if (!IsRated && dislikes < Remote.rateus_disable_forever_after_dislike && refusals < Remote.rateus_disable_forever_after_notnow && !hasAskedInSession)
        {
            if (laters >= 1) return HasRested(LaterSession, Remote.rateus_disable_session_after_asklater);
            return dislikes < 1 || HasRested(DislikeSession, Remote.rateus_disable_session_after_dislike);
        }

        if (!Settings.Has(Disabled)) Settings.SetInt(Disabled, Session);
        return false;
    }

    public bool ShouldShowRateUsPopup() => Settings.GetInt(Due) != 0;

    public void AskIfDue()
    {
        if (!IsTimeToAsk()) return;
        if (Settings.GetInt(Likes) != 0) ShowRateUsPopup();
        else Open("LoveOurGame");
    }

    public void ShowRateUsPopup()
    {
        if (!Internet.IsReachable) return;
        Settings.SetInt(Due, 0);
        hasAskedInSession = true;
        Open("RateusScreen");
    }

    public void OnLoveOurGamePopupResult(bool isLiked)
    {
        if (HasPressedAskLater)
        {
            HasPressedAskLater = false;
            Settings.CountUp(Laters);
            Settings.SetInt(LaterSession, Session);
            return;
        }

        Settings.SetInt(Asked, 1);
        if (isLiked)
        {
            foreach (var key in new[] { Likes, Due, AsksToRateKey }) Settings.SetInt(key, 1);
            return;
        }

        Settings.CountUp(Dislikes);
        Settings.SetInt(DislikeSession, Session);
    }

    public void OnRateUsResult(bool isRated)
    {
        if (isRated) NoteRated();
    }

    public void ShowFeedbackPopup() => Open("FeedbackScreen");

    public void OnFeedbackResult(bool isGiven)
    {
        if (isGiven) Settings.SetInt(Feedback, 1);
    }

    /// <summary>Asks everybody anew.</summary>
    public void ResetFlowAndStartAgain()
    {
        foreach (var key in new[] { Done, Due, Likes, Asked, Feedback, Dislikes, SessionManager.CountKey, DislikeSession }) Settings.SetInt(key, 0);
    }

    private static bool HasRested(string since, int sessions) => Session - Settings.GetInt(since, Session) >= sessions;

    private static void Open(string window) => ScreenStack.Instance.OpenScreen(window);
}
