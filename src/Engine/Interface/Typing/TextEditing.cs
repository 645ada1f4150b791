using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// A text with a caret and a selection between two places. Neither the caret nor an end of the selection stands within
/// a letter, or between it and its accents.
/// </summary>
internal sealed class TextEditing
{
    internal string Text { get; private set; } = "";

    internal int Caret { get; private set; }

    /// <summary>Where the selection began; it reaches from here to the caret.</summary>
    internal int Anchor { get; private set; }

    internal int Start => Math.Min(Caret, Anchor);

    internal int End => Math.Max(Caret, Anchor);

    internal bool HasSelection => Start != End;

    internal string Selected => Text[Start..End];

    /// <summary>
    /// The beginning of a text that is longer than a limit. It never ends with half a surrogate pair.
    /// </summary>
    internal static string Shorten(string text, int limit)
    {
        if (text.Length <= limit)
            return text;
        if (limit <= 0)
            return "";
        return text[..(char.IsHighSurrogate(text[limit - 1]) ? limit - 1 : limit)];
    }

    /// <summary>Caret and selection stay where they are, as far as the new text reaches.</summary>
    internal void Set(string text)
    {
        Text = text;
        Select(Anchor, Caret);
    }

    /// <summary>Moves the caret; nothing is selected then.</summary>
    internal void MoveTo(int caret) => Select(caret, caret);

    /// <summary>Moves the caret, and selects from where the selection began.</summary>
    internal void SelectTo(int caret) => Select(Anchor, caret);

    /// <summary>Selects from the anchor to the caret, which may stand before it.</summary>
    internal void Select(int anchor, int caret) => (Anchor, Caret) = (AtWholeLetter(anchor), AtWholeLetter(caret));

    /// <summary>What typing would make of the text, and where the caret would stand in it.</summary>
    internal (string Text, int Caret) WithTyped(string typed) =>
        (Text[..Start] + typed + Text[End..], Start + typed.Length);

    /// <summary>Selects what a backspace or the delete key takes away.</summary>
    internal void SelectForRemoval(bool forward)
    {
        if (!HasSelection)
            SelectTo(forward ? LetterAfter(Caret) : LetterBefore(Caret));
    }

    internal int LetterAfter(int at) =>
        at >= Text.Length ? Text.Length : at + StringInfo.GetNextTextElementLength(Text, at);

    internal int LetterBefore(int at)
    {
        var found = 0;
        for (var i = 0; i < at; i = LetterAfter(i))
            found = i;
        return found;
    }

    internal int WordBefore(int at)
    {
        while (at > 0 && !char.IsLetterOrDigit(Text[at - 1]))
            at--;
        while (at > 0 && char.IsLetterOrDigit(Text[at - 1]))
            at--;
        return at;
    }

    internal int WordAfter(int at)
    {
        while (at < Text.Length && char.IsLetterOrDigit(Text[at]))
            at++;
        while (at < Text.Length && !char.IsLetterOrDigit(Text[at]))
            at++;
        return at;
    }

    internal void SelectWord()
    {
        var (from, to) = (Caret, Caret);
        while (from > 0 && char.IsLetterOrDigit(Text[from - 1]))
            from--;
        while (to < Text.Length && char.IsLetterOrDigit(Text[to]))
            to++;
        Select(from, to);
    }

    /// <summary>A place within a letter of several characters is moved before it.</summary>
    private int AtWholeLetter(int at)
    {
        at = Math.Clamp(at, 0, Text.Length);
        var before = LetterBefore(at);
        var isBetweenLetters = at == Text.Length || LetterAfter(before) == at;
        return isBetweenLetters ? at : before;
    }
}
