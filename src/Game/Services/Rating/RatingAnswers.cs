using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers what the player has answered when the game asked whether they like it and whether they would rate it.
/// </summary>
internal static class RatingAnswers
{
    /// <summary>Settings key: 1 for players who have said that they like the game.</summary>
    private const string LikesKey = "UserLikeGame";

    // Settings keys: how often players have given each answer.
    private const string DislikesKey = "UserDislikeGame",
        AskLatersKey = "PressedAskLater",
        RefusalsKey = "PressedNoThanks";

    // Settings keys: the number of the session in which they last did.
    private const string DislikeSessionKey = "UserDislikeGameSessionCount",
        AskLaterSessionKey = "AskLaterSessionCount";

    // Settings keys that only stand in players' files: 1 for those who were asked, and for those who have sent a text.
    private const string AskedKey = "UserLikeGame_Asked",
        FeedbackKey = "FeedBackGiven";

    internal static bool LikesGame => Settings.GetInt(LikesKey) != 0;

    /// <summary>How often they have said that they don't like the game.</summary>
    internal static int DislikeCount => Settings.GetInt(DislikesKey);

    /// <summary>How often they have put the question off.</summary>
    internal static int AskLaterCount => Settings.GetInt(AskLatersKey);

    /// <summary>How often they have said that they won't rate it.</summary>
    internal static int RefusalCount => Settings.GetInt(RefusalsKey);

    /// <summary>0 if they never did.</summary>
    internal static int SessionsSinceDislike => SessionsSince(DislikeSessionKey);

    /// <summary>0 if they never did.</summary>
    internal static int SessionsSinceAskLater => SessionsSince(AskLaterSessionKey);

    private static int Session => Settings.GetInt(SessionManager.CountKey);

    private static int SessionsSince(string sessionKey) => Session - Settings.GetInt(sessionKey, Session);

    internal static void RecordLike()
    {
        Settings.SetInt(AskedKey, 1);
        Settings.SetInt(LikesKey, 1);
    }

    internal static void RecordDislike()
    {
        Settings.SetInt(AskedKey, 1);
        Settings.Increment(DislikesKey);
        Settings.SetInt(DislikeSessionKey, Session);
    }

    internal static void RecordAskLater()
    {
        Settings.Increment(AskLatersKey);
        Settings.SetInt(AskLaterSessionKey, Session);
    }

    internal static void RecordRefusal() => Settings.Increment(RefusalsKey);

    internal static void RecordFeedback() => Settings.SetInt(FeedbackKey, 1);
}
