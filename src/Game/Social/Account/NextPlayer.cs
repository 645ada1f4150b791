namespace Pelloria.Game;

/// <summary>
/// What is known of an account when somebody logs in to it. Of several states that fit, the first one holds.
/// </summary>
internal enum AccountState
{
    /// <summary>The account leads to whoever plays here.</summary>
    PlaysHere,

    /// <summary>Its player has played on this device, and left their progress here.</summary>
    HasPlayedHere,

    /// <summary>Its player has a row in the cloud, and is not known on this device.</summary>
    OnlyInCloud,

    /// <summary>Nobody has played with it yet.</summary>
    New,
}

/// <summary>Who plays on this device after a login.</summary>
internal enum NextPlayer
{
    /// <summary>Whoever plays here goes on.</summary>
    Same,

    /// <summary>
    /// Whoever plays here goes on. What they have reached without an account becomes part of the account's progress.
    /// </summary>
    SameJoinsAccount,

    /// <summary>The account's player takes over the device, and goes on with their own progress.</summary>
    AccountOwner,

    /// <summary>
    /// The account is new, and whoever plays here has another one. Each kind of login finds out whether it is still
    /// them. If not, somebody else takes over and begins anew.
    /// </summary>
    Unclear,
}

/// <summary>
/// Decides who plays after a login. All ways in ask here: a social account, an account by e-mail, signing up, and the
/// window that warns of a new road.
/// </summary>
internal static class NextPlayers
{
    /// <summary>
    /// Whoever plays here has never had an account. One that they have logged out of is still theirs.
    /// </summary>
    internal static bool IsGuest => !MailAccount.Exists && FacebookManager.Instance.MyId == FacebookManager.DefaultId;

    internal static NextPlayer After(AccountState account) =>
        (account, IsGuest) switch
        {
            (AccountState.PlaysHere, _) => NextPlayer.Same,
            (AccountState.New, true) => NextPlayer.Same,
            (AccountState.New, false) => NextPlayer.Unclear,
            (AccountState.OnlyInCloud, true) => NextPlayer.SameJoinsAccount,
            _ => NextPlayer.AccountOwner,
        };
}
