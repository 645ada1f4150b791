using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What the login to the friends' network has to know of whoever plays on this device.</summary>
internal static class CurrentPlayer
{
    /// <summary>They have an account of the friends' network, even if they are logged out of it.</summary>
    internal static bool HasSocialAccount => FacebookManager.Instance.MyId != FacebookManager.DefaultId;

    /// <summary>They are logged in by e-mail, and have no account of the friends' network yet.</summary>
    internal static bool HasOnlyMailAccount => !HasSocialAccount && MailAccount.IsLoggedIn;

    /// <summary>
    /// Whether a name that is known on this machine may be theirs, though nobody has played with it: say they typed
    /// "Mia" for a new account, the name was written down, and then the login failed.
    /// </summary>
    internal static bool MayBe(KnownPerson known) => HasOnlyMailAccount && known.Level == 0;

    /// <summary>The name that they have chosen for the tournaments; null without one.</summary>
    internal static string? ChosenName =>
        UserProfile.Instance != null && PlayerName.IsKnown ? PlayerName.Current : null;

    /// <summary>How the game speaks of them: by their name, or else by the account that they have.</summary>
    internal static string Name => ChosenName ?? (HasSocialAccount ? SocialAccount.Name : MailAccount.LastAddress);
}
