/*
 * Brings the gateway's answers to listeners through static events. C# lets only the declaring
 * class raise an event, so other classes go through the internal Tell methods, each of which hands
 * one event and its value to Listeners.Call. As the events are static, a subscription lasts until
 * it is removed, even if the screen that made it is gone.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Answers that several screens wait for. Each family tells its own.</summary>
public sealed partial class DataBaseManager
{
    /// <summary>How a request about an e-mail account ended.</summary>
    public enum UserCustomLoginResponse
    {
        RequestSuccessfullyDone = 0,
        UserNotExists = 1,
        UserExists = 2,
        VerificationNotDone = 3,
        WrongPassword = 4,
        ConnectionError = 5,
    }

    /// <summary>
    /// The bool is whatever the caller of the matching Tell method passes; it reaches the listeners
    /// through Listeners.Call.
    /// </summary>
    public static event Action<bool>? OnUserChanged, OnUserGoldDetailFetched, OnFriendsLevelScoreCompleted, OnEmailSent;

    public static event Action? OnFriendsLastUnlockedLevelFetched;

    /// <summary>Folder and name of a file of a new episode.</summary>
    public static event Action<string, string>? OnEpisodeXMLDownloaded;

    /// <summary>
    /// These four share one response type, so a handler knows which request has ended only by the
    /// event it was added to.
    /// </summary>
    public static event Action<UserCustomLoginResponse>? OnUserLoginCompleted, OnUserSignUpCompleted, OnUserPasswordSent, OnUserPasswordChanged;

    /// <summary>
    /// While nobody has subscribed, the event is null, and that null is what Listeners.Call gets.
    /// </summary>
    internal static void TellUserChanged(bool changed) => Listeners.Call(OnUserChanged, changed);

    internal static void TellGoldFetched(bool fetched) => Listeners.Call(OnUserGoldDetailFetched, fetched);

    internal static void TellFriendsScores(bool completed) => Listeners.Call(OnFriendsLevelScoreCompleted, completed);

    internal static void TellFriendsLevels() => Listeners.Call(OnFriendsLastUnlockedLevelFetched);

    internal static void TellEpisodeFile(string folder, string name) => Listeners.Call(OnEpisodeXMLDownloaded, folder, name);

    internal static void TellEmailSent(bool sent) => Listeners.Call(OnEmailSent, sent);

    internal static void TellLogin(UserCustomLoginResponse response) => Listeners.Call(OnUserLoginCompleted, response);

    internal static void TellSignUp(UserCustomLoginResponse response) => Listeners.Call(OnUserSignUpCompleted, response);

    internal static void TellPasswordSent(UserCustomLoginResponse response) => Listeners.Call(OnUserPasswordSent, response);

    internal static void TellPasswordChanged(UserCustomLoginResponse response) => Listeners.Call(OnUserPasswordChanged, response);
}
