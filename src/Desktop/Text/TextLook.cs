using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>What the place of letters depends on beside the text.</summary>
internal readonly record struct TextLook(
    float FontSize,
    float SmallestSize,
    float LargestSize,
    float LineSpacing,
    TextAlign Align,
    TextAnchor Anchor,
    bool Wrap,
    bool Marks,
    bool EqualDigits
)
{
    internal static TextLook Of(TextView view) =>
        new(
            view.FontSize,
            view.SmallestSize,
            view.LargestSize,
            view.LineSpacing,
            view.Align,
            view.Anchor,
            view.Wrap,
            view.Marks,
            view.EqualDigits
        );

    /// <summary>Its letters have the same shapes, though they may stand elsewhere.</summary>
    internal bool HasSameLetters(TextLook other) =>
        FontSize == other.FontSize && Marks == other.Marks && EqualDigits == other.EqualDigits;
}
