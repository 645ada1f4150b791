/*
 * Sends one letter per call over a new SMTP connection. The steps run in order: build the message,
 * connect, log in if a user is set, send, disconnect. Failures of addresses, network, server or
 * login are logged and become false, so a caller need not catch them; exceptions of other types
 * pass through.
 */
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

namespace Pelloria.Platform;

/// <summary>A mail server for the world's letters. The password comes from the environment only.</summary>
public sealed record SmtpSettings(string Host, int Port, string User, string From)
{
    public const string PasswordVariable = "PELLORIA_SMTP_PASSWORD";

    /// <summary>
    /// User may be empty, as Send then skips the login.
    /// </summary>
    public bool IsSet => Host.Length > 0 && From.Length > 0;
}

/// <summary>Sends letters as real mail.</summary>
public sealed class Smtp(SmtpSettings settings, Action<string> log)
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    /// <returns>Whether the server has taken it.</returns>
    public async Task<bool> Send(Letter letter)
    {
        // One limit for all steps together, not 20 seconds for each.
        using var patience = new CancellationTokenSource(Patience);
        try
        {
            var message = new MimeMessage
            {
                Subject = letter.Subject,
                Body = new TextPart("plain") { Text = letter.Link.Length == 0 ? letter.Text : $"{letter.Text}\n\n{letter.Link}" },
            };
            // A malformed address throws ParseException here, so the result is false before any
            // connection is opened.
            message.From.Add(MailboxAddress.Parse(settings.From));
            message.To.Add(MailboxAddress.Parse(letter.To));
            using var client = new SmtpClient();
            // Auto lets the port and the server's offer decide about encryption, so the line may
            // stay open. That is why IsSecure is checked before the login.
            await client.ConnectAsync(settings.Host, settings.Port, SecureSocketOptions.Auto, patience.Token).ConfigureAwait(false);
            if (settings.User.Length > 0)
            {
                // Nobody's password goes over an open line.
                if (!client.IsSecure && !settings.Host.StartsWith("127.", StringComparison.Ordinal)) throw new NotSupportedException("the server offers no safe connection");
                // Without the variable an empty password is sent, and a server that refuses it
                // leads to false.
                await client.AuthenticateAsync(settings.User, Environment.GetEnvironmentVariable(SmtpSettings.PasswordVariable) ?? "", patience.Token).ConfigureAwait(false);
            }

            await client.SendAsync(message, patience.Token).ConfigureAwait(false);
            await client.DisconnectAsync(true, patience.Token).ConfigureAwait(false);
            return true;
        }
        catch (Exception e) when (e is IOException or System.Net.Sockets.SocketException or NotSupportedException or ParseException
            or SmtpCommandException or SmtpProtocolException or AuthenticationException or SslHandshakeException or TimeoutException or OperationCanceledException)
        {
            // Only the type is logged, which keeps addresses and server replies in the exception's
            // message out of the log.
            log($"A letter could not be sent: {e.GetType().Name}");
            return false;
        }
    }
}
