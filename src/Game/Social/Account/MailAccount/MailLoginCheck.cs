using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How a login by e-mail has ended in the cloud.</summary>
/// <param name="Result">Success, or what was wrong.</param>
/// <param name="Found">To whom the account leads; null if something was wrong.</param>
internal sealed record CheckedLogin(MailAccountResult Result, FoundAccount? Found = null);

/// <summary>
/// Checks the password of a login by e-mail, and finds out to whom the account leads. Runs beside the game.
/// </summary>
internal static class MailLoginCheck
{
    internal static async Task<CheckedLogin> Run(Services services, string address, string password, DevicePlayers here)
    {
        var account = await MailAccountTable.Load(services, address).ConfigureAwait(false);
        if (account is null)
            return new CheckedLogin(MailAccountResult.UserUnknown);
        if (!Passwords.Matches(password, account.PasswordHash))
            return new CheckedLogin(MailAccountResult.WrongPassword);
        if (!account.IsConfirmed)
            return new CheckedLogin(MailAccountResult.NotVerified);

        // An account may have two passwords: anybody can ask for a letter with a new one, so the old one stays valid
        // until the new one is used. That is now. If this fails, another device has just done it.
        if (Passwords.NewHashIfUsed(password, account.PasswordHash) is { } hashWithoutOldPassword)
            await MailAccountTable
                .TryReplaceHash(services.Tables, account, hashWithoutOldPassword)
                .ConfigureAwait(false);

        string[] playerIds = account.PlayerId.Length > 0 ? [account.PlayerId] : [];
        var found = await AccountLookup.FindPlayerAndSaveGuest(services, playerIds, here).ConfigureAwait(false);
        return new CheckedLogin(MailAccountResult.Success, found);
    }
}
