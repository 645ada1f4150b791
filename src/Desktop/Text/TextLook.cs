using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>What the place of letters depends on beside the text and its rectangle.</summary>
internal readonly record struct TextLook(
    float FontSize,
    float MinFontSize,
    float MaxFontSize,
    float LineSpacing,
    TextAlign Align,
    TextAnchor Anchor,
    bool Wrap,
    bool RichText,
    bool EqualDigits
)
{
    internal static TextLook Of(TextView view) =>
        new(
            view.FontSize,
            view.MinFontSize,
            view.MaxFontSize,
            view.LineSpacing,
            view.Align,
            view.Anchor,
            view.Wrap,
            view.RichText,
            view.EqualDigits
        );

    /// <summary>
    /// Its letters have the same shapes, though they may stand elsewhere. A text that has to shrink is shaped in its
    /// full size, too.
    /// </summary>
    internal bool HasSameLetters(TextLook other) =>
        FontSize == other.FontSize && RichText == other.RichText && EqualDigits == other.EqualDigits;
}
