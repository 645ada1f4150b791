using System.Globalization;

namespace Pelloria.Engine;

/// <summary>What the keyboard can do in a text field besides typing letters.</summary>
public enum EditKey
{
    Left,
    Right,
    WordLeft,
    WordRight,
    Up,
    Down,
    Home,
    End,
    Delete,
    SelectAll,
    Copy,
    Cut,
    Paste,
    NextField,
}

/// <summary>
/// A text with a caret and a selection between two places. Never leaves half a letter, nor a letter without its
/// accents.
/// </summary>
internal sealed class TextEditing
{
    internal string Text { get; private set; } = "";

    internal int Caret { get; private set; }

    /// <summary>Where the selection began; it reaches from here to the caret.</summary>
    internal int Anchor { get; private set; }

    internal int Start => Math.Min(Caret, Anchor);

    internal int End => Math.Max(Caret, Anchor);

    internal string Selected => Text[Start..End];

    internal void Set(string text)
    {
        Text = text;
        Place(Math.Min(Caret, text.Length), Math.Min(Anchor, text.Length));
    }

    internal void Place(int caret, int anchor) => (Caret, Anchor) = (Whole(caret), Whole(anchor));

    internal void Place(int caret, bool select) => Place(caret, select ? Anchor : caret);

    /// <summary>The text that typing would make, and where the caret would stand in it.</summary>
    internal (string Text, int Caret) With(string typed) => (Text[..Start] + typed + Text[End..], Start + typed.Length);

    /// <summary>Selects what a backspace or the delete key takes away.</summary>
    internal void Reach(bool forward)
    {
        if (Start == End)
            Place(forward ? Next(Caret) : Before(Caret), Caret);
    }

    internal int Next(int at) => at >= Text.Length ? Text.Length : at + StringInfo.GetNextTextElementLength(Text, at);

    internal int Before(int at)
    {
        var found = 0;
        for (var i = 0; i < at; i = Next(i))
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
        Place(to, from);
    }

    private int Whole(int at)
    {
        at = Math.Clamp(at, 0, Text.Length);
        return at == Text.Length || Next(Before(at)) == at ? at : Before(at);
    }
}
