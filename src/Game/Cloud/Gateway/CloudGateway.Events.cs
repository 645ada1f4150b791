using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Events by which answers of the cloud reach the windows that wait for them. The file that asks for something also
/// tells its answer.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>How a request about an e-mail account ended.</summary>
    public enum MailAccountResult
    {
        Success = 0,
        UserUnknown = 1,
        UserExists = 2,
        NotVerified = 3,
        WrongPassword = 4,
        ConnectionError = 5,
    }

    /// <summary>Each says whether it has worked.</summary>
    public static event Action<bool>? OnUserChanged,
        OnCoinsFetched,
        OnFriendScoresFetched,
        OnEmailSent;

    public static event Action? OnFriendLevelsFetched;

    /// <summary>Folder and name of a file of a new episode.</summary>
    public static event Action<string, string>? OnEpisodeFileDownloaded;

    public static event Action<MailAccountResult>? OnUserLoginCompleted,
        OnUserSignUpCompleted,
        OnUserPasswordSent,
        OnUserPasswordChanged;

    internal static void TellUserChanged(bool changed) => Listeners.Call(OnUserChanged, changed);

    internal static void TellCoinsFetched(bool fetched) => Listeners.Call(OnCoinsFetched, fetched);

    internal static void TellFriendsScores(bool completed) => Listeners.Call(OnFriendScoresFetched, completed);

    internal static void TellFriendsLevels() => Listeners.Call(OnFriendLevelsFetched);

    internal static void TellEpisodeFile(string folder, string name) =>
        Listeners.Call(OnEpisodeFileDownloaded, folder, name);

    internal static void TellEmailSent(bool sent) => Listeners.Call(OnEmailSent, sent);

    internal static void TellLogin(MailAccountResult result) => Listeners.Call(OnUserLoginCompleted, result);

    internal static void TellSignUp(MailAccountResult result) => Listeners.Call(OnUserSignUpCompleted, result);

    internal static void TellPasswordSent(MailAccountResult result) => Listeners.Call(OnUserPasswordSent, result);

    internal static void TellPasswordChanged(MailAccountResult result) => Listeners.Call(OnUserPasswordChanged, result);
}
