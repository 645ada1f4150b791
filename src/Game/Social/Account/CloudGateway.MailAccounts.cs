using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes accounts by e-mail, for players who want to find their progress on another device. The cloud has a row for
/// each address; a letter from the makers' server for mail asks whether the address is the player's own.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the address of the account that is logged in.</summary>
    internal const string MailKey = "UserEmailId";

    private const string MailTable = "PL_Useremaildata";

    /// <summary>Pages of the server for mail: each writes one kind of letter.</summary>
    private const string ConfirmationEmail = "/aws/mail/email.php",
        PasswordEmail = "/aws/mail/forgotpsw.php";

    private static Row KeyOf(string address) => new() { ["Email_Id"] = address };

    private static async Task<MailAccountRow?> LoadMailAccount(Services services, string address) =>
        await services.Tables.Load(MailTable, KeyOf(address)).ConfigureAwait(false) is { } row
            ? RowMapper.FromRow<MailAccountRow>(row)
            : null;

    /// <summary>Makes an account, unless somebody has confirmed one with this address.</summary>
    /// <param name="password">As typed. It is hashed beside the game, and stored nowhere.</param>
    /// <param name="isSomebodyElse">The account is not for whoever plays here: its first login begins anew.</param>
    public void SignUpByMail(string emailId, string password, bool isSomebodyElse = false)
    {
        if (!IsCloudAvailable)
            return;
        FetchPlayerId(status =>
        {
            if (status != RequestStatus.Success)
            {
                TellSignUp(MailAccountResult.ConnectionError);
                return;
            }

            Online.Ask(
                "look for an account",
                async services =>
                {
                    var isTaken = await LoadMailAccount(services, emailId).ConfigureAwait(false) is { Verified: 1 };
                    return isTaken ? null : Passwords.MakeHash(password);
                },
                answer =>
                {
                    if (this == null)
                        return;
                    if (!answer.IsDone)
                        TellSignUp(MailAccountResult.ConnectionError);
                    else if (answer.Value is { } hash)
                        InsertMailAccount(
                            new MailAccountRow(emailId, hash, isSomebodyElse ? "" : UserProfile.PlayerId, 0)
                        );
                    else
                        TellSignUp(MailAccountResult.UserExists);
                }
            );
        });
    }

    /// <summary>
    /// As long as nobody has confirmed an address, it belongs to whoever signs up last: who came before may have
    /// mistyped theirs. A confirmed account is never touched.
    /// </summary>
    public void InsertMailAccount(MailAccountRow emailData)
    {
        if (!Internet.IsReachable)
            return;
        var row = RowMapper.ToRow(emailData);
        Online.Ask(
            "make an account",
            async services =>
            {
                try
                {
                    await services.Tables.Save(MailTable, row, Must.BeNew).ConfigureAwait(false);
                }
                catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
                {
                    await services
                        .Tables.Update(
                            MailTable,
                            KeyOf(emailData.Email_Id),
                            [Change.Set("Password", emailData.Password), Change.Set(IdColumn, emailData.Unique_Id)],
                            new Test("Verified", Comparison.Is, 0)
                        )
                        .ConfigureAwait(false);
                }
            },
            answer =>
            {
                if (this == null)
                    return;
                if (answer.IsDone)
                    SendVerificationLinkEmail(emailData.Email_Id, isCalledFromResendLink: false);
                else
                    TellSignUp(
                        answer.Outcome == Outcome.ConditionFailed
                            ? MailAccountResult.UserExists
                            : MailAccountResult.ConnectionError
                    );
            }
        );
    }

    /// <summary>Has a letter written, with a link that confirms the address.</summary>
    /// <param name="isCalledFromResendLink">The player wants one more letter; otherwise they have just signed
    /// up.</param>
    public void SendVerificationLinkEmail(string email, bool isCalledFromResendLink) =>
        RequestEmail(ConfirmationEmail, email, isSent =>
        {
            // Nobody is told here that the server did not understand the request: the window's own timeout ends the
            // wait.
            if (isSent == false)
                return;
            if (isCalledFromResendLink)
                TellEmailSent(isSent is not null);
            else
                TellSignUp(isSent is null ? MailAccountResult.ConnectionError : MailAccountResult.Success);
        });

    /// <param name="path">Which letter, as a page of the server.</param>
    /// <param name="told">Hears whether the server has sent it; null if the server could not be reached.</param>
    private static void RequestEmail(string path, string address, Action<bool?> told) =>
        Online.Ask(
            "ask for a letter",
            services => services.Web.Post(WebHost.Mail, path, [new("mailid", address)]),
            answer => told(answer.Value?.Contains("true", StringComparison.OrdinalIgnoreCase)),
            RequestTimeout.Web
        );
}
