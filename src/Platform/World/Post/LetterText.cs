namespace Pelloria.Platform;

/// <summary>
/// The text in which a letter is stored: a line such as "To: ann@example.org" for each of its parts, an empty line, and
/// what it says.
/// </summary>
internal static class LetterText
{
    private const string To = "To: ",
        Subject = "Subject: ",
        Until = "Good until: ",
        Link = "Link: ";

    private const string EmptyLine = "\n\n";

    /// <param name="goodUntil">When a letter that holds something secret is taken away again; null for others.</param>
    internal static string Write(string to, string subject, string text, string link, DateTime? goodUntil)
    {
        // Somebody has typed the address. The other lines of the head are the world's own, and have no line breaks.
        var address = to.ReplaceLineEndings(" ");
        var until = goodUntil is { } end ? $"{Until}{WorldTime.Write(end)}\n" : "";
        return $"{To}{address}\n{Subject}{subject}\n{until}{Link}{link}{EmptyLine}{text}\n";
    }

    internal static Letter Read(string fileName, string text)
    {
        var headEnd = text.IndexOf(EmptyLine, StringComparison.Ordinal);
        var body = headEnd < 0 ? "" : text[(headEnd + EmptyLine.Length)..].Trim();
        return new Letter(fileName, PartOf(text, To), PartOf(text, Subject), body, PartOf(text, Link));
    }

    internal static bool IsTo(string text, string address) => PartOf(text, To) == address;

    /// <summary>The letter was only good for a while, which is over.</summary>
    internal static bool IsExpired(string text, DateTime now) =>
        WorldTime.TryRead(PartOf(text, Until), out var end) && end <= now;

    /// <returns>Empty if the letter has no such line above the empty one.</returns>
    private static string PartOf(string text, string beginning)
    {
        var headEnd = text.IndexOf(EmptyLine, StringComparison.Ordinal);
        var head = headEnd < 0 ? text : text[..headEnd];
        var line = Array.Find(head.Split('\n'), one => one.StartsWith(beginning, StringComparison.Ordinal));
        return line is null ? "" : line[beginning.Length..];
    }
}
