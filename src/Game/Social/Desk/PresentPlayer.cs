using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What the login to the friends' network has to know of whoever plays on this device.</summary>
internal static class PresentPlayer
{
    /// <summary>They have an account of the friends' network, even if they are logged out of it.</summary>
    internal static bool HasSocialAccount => FacebookManager.Instance.MyId != FacebookManager.DefaultId;

    /// <summary>
    /// They are logged in by e-mail, and have no account of the friends' network: whoever logs in there now may be
    /// them.
    /// </summary>
    internal static bool MayBeLoggingIn => !HasSocialAccount && MailAccount.IsLoggedIn;

    /// <summary>
    /// Whether they may have made this name themselves: a login can fail after the name was written down, and nobody
    /// has played with it then.
    /// </summary>
    internal static bool MayHaveMade(KnownPerson known) => MayBeLoggingIn && known.Level == 0;

    /// <summary>The name that they have chosen for the tournaments; null without one.</summary>
    internal static string? ChosenName => UserProfile.Instance != null && PlayerName.IsKnown ? PlayerName.Shown : null;

    /// <summary>How the game speaks of them: by their name, or else by the account that they have.</summary>
    internal static string Name => ChosenName ?? (HasSocialAccount ? LastSocialAccount.Name : MailAccount.LastAddress);
}
