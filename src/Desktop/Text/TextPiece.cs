using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>A word, a gap or a part of a word: letters that stay together, in one look and one direction.</summary>
internal sealed class TextPiece
{
    /// <summary>
    /// As they are seen from left to right, also in a piece that runs to the left. In shares of the piece's own font
    /// size, from its left end.
    /// </summary>
    internal Glyph[] Glyphs { get; set; } = [];

    internal float Width { get; set; }

    /// <summary>Size of the letters, divided by the text's own.</summary>
    internal float Scale { get; init; } = 1;

    internal Color? Color { get; init; }

    /// <summary>
    /// Odd if it runs to the left, as Hebrew and Arabic do. <see cref="TextDirection"/> tells what the number means.
    /// </summary>
    internal byte Level { get; init; }

    internal bool IsLeftward => Level % 2 == 1;

    internal bool IsGap { get; init; }

    internal bool EndsLine { get; init; }

    /// <summary>Its first character in the text without marks.</summary>
    internal int Start { get; init; }

    /// <summary>How many characters it has.</summary>
    internal int Length { get; init; }

    /// <summary>A line may end before this piece.</summary>
    internal bool CanWrap { get; init; }

    /// <summary>How much a line should rather not end there, by <see cref="LineEnds"/>.</summary>
    internal float WrapCost { get; init; }

    /// <summary>Where a caret stands before one of the characters, from the left end of the piece.</summary>
    /// <param name="character">Counted from 0; <see cref="Length"/> for the place after the last one.</param>
    internal float CaretBefore(int character)
    {
        if (character >= Length)
            return IsLeftward ? 0 : Width;
        var hasLetterForEach = Glyphs.Length == Length;
        if (hasLetterForEach && character > 0)
            return Glyphs[IsLeftward ? Length - character : character].X * Scale;

        // Some letters are drawn as one, such as "fi" in some fonts. Each character gets an equal part of the piece.
        var partBefore = Width * character / Length;
        return IsLeftward ? Width - partBefore : partBefore;
    }
}
