namespace Pelloria.Game;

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
