namespace Pelloria.Game;

/// <summary>
/// What is known of an account when somebody logs in to it. Of several states that fit, the first one holds.
/// </summary>
internal enum AccountState
{
    /// <summary>It leads to whoever plays here.</summary>
    Present,

    /// <summary>Its player has left something on this device.</summary>
    Left,

    /// <summary>Only the cloud knows its player.</summary>
    Known,

    /// <summary>Nobody has played with it yet.</summary>
    New,
}

/// <summary>Who plays on this device after a login.</summary>
internal enum NextPlayer
{
    /// <summary>Whoever plays here goes on.</summary>
    Same,

    /// <summary>What was reached here without an account becomes part of the account's progress.</summary>
    Joins,

    /// <summary>The account's player takes over, and goes on with theirs.</summary>
    Returns,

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
    internal static bool IsGuest =>
        !CloudGateway.IsOfMailAccount && FacebookManager.Instance.MyId == FacebookManager.DefaultId;

    internal static NextPlayer After(AccountState account) =>
        (account, IsGuest) switch
        {
            (AccountState.Present, _) or (AccountState.New, true) => NextPlayer.Same,
            (AccountState.Known, true) => NextPlayer.Joins,
            (AccountState.New, false) => NextPlayer.Unclear,
            _ => NextPlayer.Returns,
        };
}
