using System.Numerics;

namespace Pelloria.Desktop;

/// <summary>
/// Chooses the size in which a picture is drawn: that in which it is seen, or the nearest one that is worth a drawing.
/// </summary>
internal sealed class PictureSizes
{
    /// <summary>The longest side of a drawing in pixels, before it is rounded up to one of the SizeSteps.</summary>
    private const int MaxSidePixels = 2048;

    /// <summary>
    /// New pictures are not drawn smaller than this, as a share of the window's scale. Sweets that grow from nothing
    /// would be blurred.
    /// </summary>
    private const float SmallestNew = 0.6f;

    /// <summary>
    /// Pictures that stay small get a drawing of their own, each half as large as the one before, down to this share.
    /// </summary>
    private const float SmallestKnown = SmallestNew / 16;

    /// <summary>A drawing that is shrunk to less than a third gets jagged edges.</summary>
    private const float MaxShrinking = 3;

    /// <summary>
    /// Nothing else than a plain colour is enlarged so many times, such as the darkness behind a window. It looks the
    /// same in any size.
    /// </summary>
    private const float PlainColourEnlargement = 16;

    /// <summary>Window pixels of a canvas unit, or somewhat more in a wide window. Set in each frame.</summary>
    internal float WindowScale { get; set; } = 1;

    /// <summary>In which of the <see cref="SizeSteps"/> a picture is drawn.</summary>
    /// <param name="pixelsPerUnit">How large it is seen, in window pixels for each unit of the drawing.</param>
    /// <param name="size">In units of the drawing.</param>
    /// <param name="isNew">It has no drawing yet. New pictures often only begin tiny, and grow at once.</param>
    internal int StepFor(float pixelsPerUnit, Vector2 size, bool isNew)
    {
        var isPlainColour = pixelsPerUnit > WindowScale * PlainColourEnlargement;
        var seen = isPlainColour ? WindowScale : pixelsPerUnit;
        var smallestShare = isNew ? SmallestNew : SmallestShareFor(seen);

        var largest = MaxSidePixels / Math.Max(size.X, size.Y);
        var smallest = Math.Min(WindowScale * smallestShare, largest);
        return SizeSteps.StepOf(Math.Clamp(seen, smallest, largest));
    }

    /// <summary>
    /// The first of the shares 0.6, 0.3, 0.15 ... whose drawing need not be shrunk too much: 0.3 for a picture that is
    /// seen at a tenth of the window's scale.
    /// </summary>
    private float SmallestShareFor(float seen)
    {
        var share = SmallestNew;
        while (share > SmallestKnown && seen < WindowScale * share / MaxShrinking)
            share /= 2;
        return share;
    }
}
