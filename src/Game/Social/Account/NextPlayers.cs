namespace Pelloria.Game;

/// <summary>Decides who plays after a login, with a social account or by e-mail.</summary>
internal static class NextPlayers
{
    /// <summary>
    /// Whoever plays here has never had an account. One that they have logged out of is still theirs.
    /// </summary>
    internal static bool IsGuest => !MailAccount.Exists && FacebookManager.Instance.MyId == FacebookManager.DefaultId;

    /// <param name="isNewAccountTheirs">Whether an account with which nobody has played yet belongs to whoever plays
    /// here, although they have another one. For guests it always does.</param>
    internal static NextPlayer After(AccountState account, bool isNewAccountTheirs) =>
        account switch
        {
            AccountState.PlaysHere => NextPlayer.Same,
            AccountState.New when IsGuest || isNewAccountTheirs => NextPlayer.Same,
            AccountState.OnlyInCloud when IsGuest => NextPlayer.SameJoinsAccount,
            _ => NextPlayer.AccountOwner,
        };
}
