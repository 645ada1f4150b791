using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Changes the password of an account by e-mail, or has a new one sent to players who have forgotten theirs.
/// </summary>
internal static class MailPasswords
{
    /// <summary>A letter with a new password is on its way, or the reason why there is none.</summary>
    internal static event Action<MailAccountResult>? OnLetterSent;

    internal static void NotifyLetterSent(MailAccountResult result) => Listeners.Call(OnLetterSent, result);

    internal static event Action<MailAccountResult>? OnChanged;

    private static void NotifyChanged(MailAccountResult result) => Listeners.Call(OnChanged, result);

    internal static void RequestNew(string address) =>
        Online.Send(
            "look for an account",
            services => MailAccountTable.Load(services, address),
            answer =>
            {
                if (!answer.IsDone)
                    NotifyLetterSent(MailAccountResult.ConnectionError);
                else if (answer.Value is { IsConfirmed: true })
                    MailLetters.SendNewPassword(address);
                else
                    NotifyLetterSent(WhyNoNewPassword(answer.Value));
            }
        );

    /// <param name="account">Not confirmed; null if there is none with the address.</param>
    private static MailAccountResult WhyNoNewPassword(MailAccountRow? account)
    {
        // Somebody else may have mistyped their address: whoever confirmed that account now would share their progress.
        var isOwn = account is not null && account.PlayerId == UserProfile.PlayerId;
        return isOwn ? MailAccountResult.NotVerified : MailAccountResult.UserUnknown;
    }

    /// <summary>Changes the password of the account that is logged in.</summary>
    internal static void Change(string oldPassword, string newPassword)
    {
        var address = MailAccount.Address;
        Online.Send(
            "change a password",
            services => Replace(services, address, oldPassword, newPassword),
            answer =>
            {
                if (!answer.IsDone)
                    NotifyChanged(MailAccountResult.ConnectionError);
                else if (answer.Value is { } result)
                    NotifyChanged(result);
            }
        );
    }

    /// <returns>Null if there is no such account any more. Then nobody is told, and the window waits until its
    /// timeout.</returns>
    private static async Task<MailAccountResult?> Replace(
        Services services,
        string address,
        string oldPassword,
        string newPassword
    )
    {
        var account = await MailAccountTable.Load(services, address).ConfigureAwait(false);
        if (account is null)
            return null;
        if (!Passwords.Matches(oldPassword, account.PasswordHash))
            return MailAccountResult.WrongPassword;
        var isReplaced = await MailAccountTable
            .TryReplaceHash(services.Tables, account, Passwords.MakeHash(newPassword))
            .ConfigureAwait(false);
        // If not, another device has changed the password meanwhile: the old one is wrong now.
        return isReplaced ? MailAccountResult.Success : MailAccountResult.WrongPassword;
    }
}
