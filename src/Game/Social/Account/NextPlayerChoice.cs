namespace Pelloria.Game;

/// <summary>Decides who plays after a login, with a social account or by e-mail.</summary>
internal static class NextPlayerChoice
{
    /// <summary>
    /// Whoever plays here has never had an account. One that they have logged out of is still theirs.
    /// </summary>
    internal static bool IsGuest => !MailAccount.Exists && !CurrentPlayer.HasSocialAccount;

    /// <param name="account">What is known of the account with which somebody has logged in.</param>
    /// <param name="canAddNewAccount">Whoever plays here has an account, and can have a new one beside it. Guests
    /// always get a new one.</param>
    internal static NextPlayer Choose(AccountState account, bool canAddNewAccount) =>
        account switch
        {
            AccountState.PlaysHere => NextPlayer.CurrentPlayer,
            AccountState.New when IsGuest || canAddNewAccount => NextPlayer.CurrentPlayer,
            AccountState.OnlyInCloud when IsGuest => NextPlayer.CurrentPlayerJoinsAccount,
            _ => NextPlayer.AccountOwner,
        };
}
