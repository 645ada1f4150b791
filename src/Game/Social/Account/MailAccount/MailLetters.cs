using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Has letters sent about accounts by e-mail. The makers' server for mail writes them: one asks whether the address is
/// the player's own, and the other brings a new password.
/// </summary>
internal static class MailLetters
{
    /// <summary>Pages of the server for mail: each writes one kind of letter.</summary>
    private const string ConfirmationPage = "/aws/mail/email.php",
        NewPasswordPage = "/aws/mail/forgotpsw.php";

    private enum LetterResult
    {
        Sent,

        /// <summary>The server has answered, and did not understand the request.</summary>
        Refused,

        Unreachable,
    }

    /// <summary>Says whether one more letter is on its way, for a player who has asked for it.</summary>
    internal static event Action<bool>? OnSent;

    /// <summary>For a player who has just signed up: the letter has a link that confirms the address.</summary>
    internal static void SendFirstConfirmation(string address) =>
        RequestLetter(ConfirmationPage, address, ReportSignUpResult);

    /// <summary>For a player who has signed up earlier, and wants one more letter to confirm the address.</summary>
    internal static void SendConfirmationAgain(string address) =>
        RequestLetter(ConfirmationPage, address, ReportResendResult);

    /// <summary>After a refusal nobody is told: the window's own timeout ends the wait.</summary>
    private static void ReportSignUpResult(LetterResult result)
    {
        if (result == LetterResult.Sent)
            MailSignUp.NotifyCompleted(MailAccountResult.Success);
        else if (result == LetterResult.Unreachable)
            MailSignUp.NotifyCompleted(MailAccountResult.ConnectionError);
    }

    /// <summary>After a refusal nobody is told here, either.</summary>
    private static void ReportResendResult(LetterResult result)
    {
        if (result != LetterResult.Refused)
            Listeners.Call(OnSent, result == LetterResult.Sent);
    }

    /// <summary>The server makes a new password and writes it into a letter.</summary>
    internal static void SendNewPassword(string address) =>
        RequestLetter(NewPasswordPage, address, result =>
            MailPasswords.NotifyLetterSent(
                result == LetterResult.Sent ? MailAccountResult.Success : MailAccountResult.ConnectionError
            )
        );

    private static void RequestLetter(string page, string address, Action<LetterResult> callback) =>
        Online.Send(
            "ask for a letter",
            services => services.Web.Post(WebHost.Mail, page, [new("mailid", address)]),
            answer => callback(ReadResult(answer.Value)),
            RequestTimeout.Web
        );

    /// <param name="answer">What the server has written; null if it could not be reached.</param>
    private static LetterResult ReadResult(string? answer)
    {
        if (answer is null)
            return LetterResult.Unreachable;
        var isSent = answer.Contains("true", StringComparison.OrdinalIgnoreCase);
        return isSent ? LetterResult.Sent : LetterResult.Refused;
    }
}
