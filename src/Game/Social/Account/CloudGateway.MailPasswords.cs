using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Changes the password of an account by e-mail, or has a new one sent to players who have forgotten theirs.
/// </summary>
public sealed partial class CloudGateway
{
    public void RequestNewPassword(string address) =>
        Online.Ask(
            "look for an account",
            services => LoadMailAccount(services, address),
            answer =>
            {
                if (this == null)
                    return;
                if (!answer.IsDone)
                    TellPasswordSent(MailAccountResult.ConnectionError);
                else if (answer.Value is { IsConfirmed: true })
                    SendNewPasswordLetter(address);
                else
                    TellPasswordSent(WhyNoNewPassword(answer.Value));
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
    public void ChangePassword(string oldPassword, string newPassword)
    {
        var address = UserProfile.UserEmail;
        Online.Ask(
            "change a password",
            services => ReplacePassword(services, address, oldPassword, newPassword),
            answer =>
            {
                if (!answer.IsDone)
                    TellPasswordChanged(MailAccountResult.ConnectionError);
                else if (answer.Value is { } result)
                    TellPasswordChanged(result);
            }
        );
    }

    /// <returns>Null if there is no such account any more. Then nobody is told, and the window waits until its
    /// timeout.</returns>
    private static async Task<MailAccountResult?> ReplacePassword(
        Services services,
        string address,
        string oldPassword,
        string newPassword
    )
    {
        var account = await LoadMailAccount(services, address).ConfigureAwait(false);
        if (account is null)
            return null;
        if (!Passwords.Matches(oldPassword, account.PasswordHash))
            return MailAccountResult.WrongPassword;
        var isReplaced = await TryReplaceHash(services.Tables, account, Passwords.MakeHash(newPassword))
            .ConfigureAwait(false);
        return isReplaced ? MailAccountResult.Success : MailAccountResult.WrongPassword;
    }

    /// <returns>False if the password was changed elsewhere since the account was loaded.</returns>
    private static async Task<bool> TryReplaceHash(ITables tables, MailAccountRow account, string newHash)
    {
        var isUnchanged = new Test(PasswordColumn, Comparison.Is, account.PasswordHash);
        try
        {
            await tables
                .Update(MailTable, KeyOf(account.Address), [Change.Set(PasswordColumn, newHash)], isUnchanged)
                .ConfigureAwait(false);
            return true;
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            return false;
        }
    }
}
