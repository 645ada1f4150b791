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
                else if (answer.Value is not { } account)
                    TellPasswordSent(MailAccountResult.UserUnknown);
                else if (account.Verified == 1)
                    SendNewPasswordEmail(address);
                // Somebody else may have mistyped their address: whoever confirmed that account now would share their
                // progress.
                else
                    TellPasswordSent(
                        account.Unique_Id == UserProfile.PlayerId
                            ? MailAccountResult.NotVerified
                            : MailAccountResult.UserUnknown
                    );
            }
        );

    /// <summary>The server makes a new password and writes it into a letter.</summary>
    public void SendNewPasswordEmail(string address) =>
        RequestEmail(PasswordEmail, address, isSent =>
            TellPasswordSent(isSent == true ? MailAccountResult.Success : MailAccountResult.ConnectionError)
        );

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
        if (await LoadMailAccount(services, address).ConfigureAwait(false) is not { } account)
            return null;
        if (!Passwords.Matches(oldPassword, account.Password))
            return MailAccountResult.WrongPassword;
        try
        {
            await services
                .Tables.Update(
                    MailTable,
                    KeyOf(address),
                    [Change.Set("Password", Passwords.MakeHash(newPassword))],
                    new Test("Password", Comparison.Is, account.Password)
                )
                .ConfigureAwait(false);
            return MailAccountResult.Success;
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            // It was changed elsewhere at the same moment: the old one holds no longer.
            return MailAccountResult.WrongPassword;
        }
    }
}
