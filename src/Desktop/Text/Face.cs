using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>A font: a set of letters. Its units are shares of the font size, y downward from the baseline.</summary>
internal abstract class Face
{
    /// <summary>Pen width of the game's own letters.</summary>
    internal const float Pen = 0.14f;

    /// <summary>
    /// Height of a line, and how far below its top the baseline lies: there capitals stand in its middle.
    /// </summary>
    internal const float LineHeight = 1.24f;
    internal const float Baseline = 0.96f;

    internal abstract SKRect Bounds(ushort glyph);

    /// <summary>Draws a letter with its foot at the origin.</summary>
    /// <param name="canvas">In units of the face.</param>
    /// <param name="glyph">The letter.</param>
    /// <param name="outline">How much fatter than by nature on each side.</param>
    /// <param name="paint">Its colour and smoothness; the rest is set here.</param>
    internal abstract void Draw(SKCanvas canvas, ushort glyph, float outline, SKPaint paint);
}

/// <summary>A letter of a shaped text.</summary>
internal readonly record struct Glyph(Face Face, ushort Number, float X, float Y);
