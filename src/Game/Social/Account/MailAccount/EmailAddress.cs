using System.Text.RegularExpressions;

namespace Pelloria.Game;

/// <summary>Tells whether a player has typed something that can be an e-mail address.</summary>
public static class EmailAddress
{
    /// <summary>
    /// Before the "@": words with dots between them, one Latin letter, or one longer word. Words may be of any script.
    /// </summary>
    private const string Mailbox = @"(([\w-]+\.)+[\w-]+|[a-zA-Z]|[\w-]{2,})";

    /// <summary>0 to 255.</summary>
    private const string Number = @"([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])";

    /// <summary>Four numbers, such as "192.168.0.1".</summary>
    private const string NumericHost = $@"({Number}\.){{3}}{Number}";

    /// <summary>Names of at least two characters with dots between them, such as "mail.pelloria.com".</summary>
    private const string NamedHost = @"([a-zA-Z0-9]+[\w-]+\.)+[a-zA-Z][a-zA-Z0-9-]{1,23}";

    private const string Pattern = $@"^{Mailbox}@({NumericHost}|{NamedHost})\z";

    private static readonly Regex Address = new(Pattern, RegexOptions.NonBacktracking);

    public static bool IsValid(string? text) => text is not null && Address.IsMatch(text);
}
