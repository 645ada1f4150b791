using System.Text.RegularExpressions;

namespace Pelloria.Game;

/// <summary>Tells whether a player has typed something that can be an e-mail address.</summary>
public static class EmailAddress
{
    /// <summary>
    /// Before the "@": words with dots between them, or one word, or one letter. Behind it: names with dots between
    /// them, or four numbers up to 255. Words may be of any script.
    /// </summary>
    private const string Pattern =
        @"^(([\w-]+\.)+[\w-]+|[a-zA-Z]|[\w-]{2,})@((([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])\.){3}([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])|([a-zA-Z0-9]+[\w-]+\.)+[a-zA-Z][a-zA-Z0-9-]{1,23})\z";

    private static readonly Regex Address = new(Pattern, RegexOptions.NonBacktracking);

    public static bool IsValid(string? text) => text is not null && Address.IsMatch(text);
}
