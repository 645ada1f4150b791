using System.Globalization;
using System.Text;

namespace Pelloria.Desktop;

/// <summary>Characters that one font can draw together.</summary>
/// <param name="End">The character after them.</param>
/// <param name="Face">None if no font has them, or if they cannot be seen.</param>
internal readonly record struct TextRun(int End, Face? Face, bool IsGap);

/// <summary>Cuts texts into runs, and finds a font for each.</summary>
/// <param name="own">The game's letters, which go before all installed fonts.</param>
internal sealed class TextRuns(BuiltInFace own)
{
    /// <summary>
    /// No character below this joins the one before it, as accents do. Many above it don't either, but only these need
    /// the slow look.
    /// </summary>
    private const char FirstJoining = '\u0300';

    /// <summary>Signs of two characters, such as most emoji, begin with one from here on.</summary>
    private const char FirstSurrogate = '\ud800';

    private readonly SystemFaces system = new();

    /// <summary>
    /// The longest run from a character on that has one font, look and direction and no place for a line to end.
    /// </summary>
    internal TextRun Find(string text, int start, TextStyle[]? styles, byte[]? levels)
    {
        var run = FindCharacter(text, start);
        if (StandsAlone(text[start]))
            return run;
        while (run.End < text.Length && !StandsAlone(text[run.End]))
        {
            var end = run.End;
            var hasOtherStyle = styles is not null && !ReferenceEquals(styles[end], styles[start]);
            var hasOtherDirection = levels is not null && levels[end] != levels[start];
            var followsHyphen = text[end - 1] == '-' && text[end] != '-';
            if (hasOtherStyle || hasOtherDirection || followsHyphen)
                break;
            var next = FindCharacter(text, end);
            if (next.Face != run.Face || next.IsGap != run.IsGap)
                break;
            run = next;
        }

        return run;
    }

    private static bool StandsAlone(char letter) => letter == '\n' || LineStarts.IsIdeograph(letter);

    /// <summary>A character with its accents, which must all come from one font.</summary>
    private TextRun FindCharacter(string text, int at)
    {
        var letter = text[at];
        var end = EndOfCharacter(text, at);
        if (end == at + 1 && own.TryFind(letter, out _))
            return new TextRun(end, own, letter is ' ' or '\u2009');

        // Signs of two chars, such as most emoji, are one rune. Half of such a pair is none, and can't be seen.
        var canBeSeen = Rune.TryGetRuneAt(text, at, out var rune) && !Rune.IsControl(rune);
        return new TextRun(end, canBeSeen ? system.Find(rune.Value) : null, char.IsWhiteSpace(letter));
    }

    private static int EndOfCharacter(string text, int at)
    {
        var end = at + 1;
        if (end == text.Length)
            return end;
        // Nearly all characters are a single char, and are spared the slow look.
        var mayBePair = text[at] >= FirstSurrogate;
        var mayBeJoined = text[end] >= FirstJoining;
        return mayBePair || mayBeJoined ? at + StringInfo.GetNextTextElementLength(text, at) : end;
    }
}
