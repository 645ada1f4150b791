using System.Globalization;

namespace Pelloria.Desktop;

/// <summary>
/// Works out in which direction each character runs. Even levels run to the right, odd ones to the left; runs of a higher
/// level lie inside those of a lower one. Covers what texts of a game need: two directions, numbers, signs in between.
/// </summary>
internal static class TextDirection
{
    private enum Kind : byte
    {
        Neutral,
        Right,
        Left,
        Digit,
    }

    internal static bool IsNeeded(string text)
    {
        foreach (var letter in text)
            if (letter >= 0x590 && IsLeftward(letter)) return true;
        return false;
    }

    internal static byte[] Levels(ReadOnlySpan<char> text)
    {
        var kinds = new Kind[text.Length];
        for (var i = 0; i < text.Length; i++) kinds[i] = KindOf(text, i, i > 0 ? kinds[i - 1] : Kind.Neutral);
        // Signs inside numbers belong to them: 1,250 and 12:30.
        for (var i = 1; i + 1 < text.Length; i++)
            if (kinds[i] == Kind.Neutral && kinds[i - 1] == Kind.Digit && kinds[i + 1] == Kind.Digit && text[i] is '.' or ',' or ':' or '/') kinds[i] = Kind.Digit;

        var first = Array.Find(kinds, k => k is Kind.Right or Kind.Left);
        var leftward = first == Kind.Left;
        var levels = new byte[text.Length];
        var before = leftward ? Kind.Left : Kind.Right;
        for (var i = 0; i < text.Length; i++)
        {
            var kind = kinds[i];
            if (kind is Kind.Right or Kind.Left) before = kind;
            else if (kind == Kind.Neutral)
            {
                var after = i;
                while (after < text.Length && kinds[after] == Kind.Neutral) after++;
                // Numbers count as what surrounds them.
                var next = after == text.Length ? first : kinds[after] == Kind.Digit ? before : kinds[after];
                kind = next == before ? before : leftward ? Kind.Left : Kind.Right;
            }

            levels[i] = kind switch
            {
                Kind.Left => 1,
                Kind.Digit when before == Kind.Left => 2,
                _ => (byte)(leftward ? 2 : 0),
            };
        }

        return levels;
    }

    /// <summary>Brackets look the other way in leftward text.</summary>
    internal static char Mirror(char letter) => letter switch
    {
        '(' => ')',
        ')' => '(',
        '[' => ']',
        ']' => '[',
        '{' => '}',
        '}' => '{',
        '<' => '>',
        '>' => '<',
        '«' => '»',
        '»' => '«',
        _ => letter,
    };

    private static Kind KindOf(ReadOnlySpan<char> text, int at, Kind before)
    {
        var letter = text[at];
        if (char.IsLowSurrogate(letter)) return before;
        switch (CharUnicodeInfo.GetUnicodeCategory(letter))
        {
            case UnicodeCategory.DecimalDigitNumber:
                return Kind.Digit;
            case UnicodeCategory.NonSpacingMark or UnicodeCategory.Format:
                return before;
        }

        if (IsLeftward(letter)) return Kind.Left;
        return char.IsLetter(letter) || char.IsHighSurrogate(letter) ? Kind.Right : Kind.Neutral;
    }

    private static bool IsLeftward(char letter) => letter is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFF';
}
