using System.Globalization;

namespace Pelloria.Desktop;

/// <summary>
/// Works out in which direction each character runs, for texts with Hebrew or Arabic in them. Even levels run to the
/// right, odd ones to the left; runs of a higher level lie inside those of a lower one. So "Level 3" has level 0, a
/// Hebrew name in it 1, and a number in that name 2. Covers what texts of a game need: two directions, numbers, signs
/// in between.
/// </summary>
internal static class TextDirection
{
    /// <summary>In which direction a character runs, if it has one of its own.</summary>
    private enum Kind : byte
    {
        Neutral,
        Rightward,
        Leftward,
        Digit,
    }

    private const char FirstLeftward = '\u0590';

    private const byte PlainLevel = 0,
        LeftwardLevel = 1,
        WithinLeftwardLevel = 2;

    /// <summary>Whether anything in a text runs to the left.</summary>
    internal static bool HasLeftwardText(string text)
    {
        foreach (var letter in text)
            if (letter >= FirstLeftward && IsLeftward(letter))
                return true;
        return false;
    }

    /// <returns>The level of each character.</returns>
    internal static byte[] FindLevels(ReadOnlySpan<char> text)
    {
        var kinds = FindKinds(text);
        // The first letter decides for the whole text. One without letters runs to the right.
        var firstLetter = Array.Find(kinds, k => k is Kind.Rightward or Kind.Leftward);
        var wholeText = firstLetter == Kind.Leftward ? Kind.Leftward : Kind.Rightward;
        var levels = new byte[text.Length];
        var lastLetter = wholeText;
        for (var i = 0; i < text.Length; i++)
        {
            var kind = kinds[i];
            if (kind is Kind.Rightward or Kind.Leftward)
                lastLetter = kind;
            else if (kind == Kind.Neutral)
                kind = KindBetween(lastLetter, NextLetter(kinds, i, lastLetter, wholeText), wholeText);

            if (kind == Kind.Leftward)
            {
                levels[i] = LeftwardLevel;
                continue;
            }

            // Whatever runs to the right is an insertion in leftward text, and so is a number in a Hebrew name.
            var isNumberInLeftward = kind == Kind.Digit && lastLetter == Kind.Leftward;
            var isInLeftward = wholeText == Kind.Leftward || isNumberInLeftward;
            levels[i] = isInLeftward ? WithinLeftwardLevel : PlainLevel;
        }

        return levels;
    }

    private static Kind[] FindKinds(ReadOnlySpan<char> text)
    {
        var kinds = new Kind[text.Length];
        for (var i = 0; i < text.Length; i++)
            kinds[i] = KindOf(text, i, i > 0 ? kinds[i - 1] : Kind.Neutral);
        // Signs inside numbers belong to them: 1,250 and 12:30.
        for (var i = 1; i + 1 < text.Length; i++)
        {
            var isBetweenDigits = kinds[i - 1] == Kind.Digit && kinds[i + 1] == Kind.Digit;
            if (isBetweenDigits && kinds[i] == Kind.Neutral && text[i] is '.' or ',' or ':' or '/')
                kinds[i] = Kind.Digit;
        }

        return kinds;
    }

    /// <summary>
    /// A gap or sign goes with the letters around it if these agree: the gap between two Hebrew words runs to the left.
    /// Else it goes with the whole text.
    /// </summary>
    private static Kind KindBetween(Kind before, Kind after, Kind wholeText) => before == after ? before : wholeText;

    /// <summary>In which direction the text goes on after a gap or sign.</summary>
    /// <param name="before">That of the letters before it. If a number follows, it counts as one of these.</param>
    /// <param name="wholeText">That of the whole text, which counts at its end.</param>
    private static Kind NextLetter(Kind[] kinds, int at, Kind before, Kind wholeText)
    {
        while (at < kinds.Length && kinds[at] == Kind.Neutral)
            at++;
        if (at == kinds.Length)
            return wholeText;
        return kinds[at] == Kind.Digit ? before : kinds[at];
    }

    /// <summary>Brackets look the other way in leftward text.</summary>
    internal static char Mirror(char letter) =>
        letter switch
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
        if (char.IsLowSurrogate(letter))
            return before;
        switch (CharUnicodeInfo.GetUnicodeCategory(letter))
        {
            case UnicodeCategory.DecimalDigitNumber:
                return Kind.Digit;
            case UnicodeCategory.NonSpacingMark or UnicodeCategory.Format:
                return before;
        }

        if (IsLeftward(letter))
            return Kind.Leftward;
        return char.IsLetter(letter) || char.IsHighSurrogate(letter) ? Kind.Rightward : Kind.Neutral;
    }

    private static bool IsLeftward(char letter) =>
        letter is >= FirstLeftward and <= '\u08FF' or >= '\uFB1D' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFF';
}
