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

    /// <summary>Another player has taken over this device.</summary>
    public static event Action? OnUserChanged;

    public static event Action? OnCoinsFetched,
        OnFriendLevelsFetched,
        OnFriendScoresFetched;

    /// <summary>Says whether a letter is on its way.</summary>
    public static event Action<bool>? OnEmailSent;

    /// <summary>Folder and name of a file of a new episode.</summary>
    public static event Action<string, string>? OnEpisodeFileDownloaded;

    public static event Action<MailAccountResult>? OnUserLoginCompleted,
        OnUserSignUpCompleted,
        OnUserPasswordSent,
        OnUserPasswordChanged;

    internal static void TellUserChanged() => Listeners.Call(OnUserChanged);

    internal static void TellCoinsFetched() => Listeners.Call(OnCoinsFetched);

    internal static void TellFriendsScores() => Listeners.Call(OnFriendScoresFetched);

    internal static void TellFriendsLevels() => Listeners.Call(OnFriendLevelsFetched);

    internal static void TellEpisodeFile(string folder, string name) =>
        Listeners.Call(OnEpisodeFileDownloaded, folder, name);

    internal static void TellEmailSent(bool sent) => Listeners.Call(OnEmailSent, sent);

    internal static void TellLogin(MailAccountResult result) => Listeners.Call(OnUserLoginCompleted, result);

    internal static void TellSignUp(MailAccountResult result) => Listeners.Call(OnUserSignUpCompleted, result);

    internal static void TellPasswordSent(MailAccountResult result) => Listeners.Call(OnUserPasswordSent, result);

    internal static void TellPasswordChanged(MailAccountResult result) => Listeners.Call(OnUserPasswordChanged, result);
}
