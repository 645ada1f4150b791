using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>A text as it was laid out last, with all that this depended on.</summary>
internal sealed class CachedTextLayout
{
    /// <summary>Each halves what is still uncertain about the size of a wrapped text.</summary>
    private const int FitRounds = 7;

    /// <summary>Keeps sizes of nothing from being divided by.</summary>
    private const float AlmostNothing = 0.001f;

    /// <summary>A text may be larger than its rectangle by a thousandth: sums of widths are not exact.</summary>
    private const float Tolerance = 1.001f;

    private string text = "";
    private TextLook look;

    /// <summary>The text's rectangle; none if it has no bounds.</summary>
    private Room? room;
    private List<TextPiece> pieces = [];

    private readonly record struct Room(Vector2 Min, Vector2 Max)
    {
        internal Vector2 Size => Max - Min;
    }

    internal TextLayout Layout { get; } = new();

    internal LetterSize LetterSize { get; } = new();

    /// <summary>The size in which the text is shown.</summary>
    internal float FontSize { get; private set; }

    /// <summary>
    /// The size that would fit this text alone. Labels beside each other may all have to be shown in that of the
    /// smallest one, their <see cref="TextView.MaxFontSize"/>.
    /// </summary>
    internal float FittedSize { get; private set; }

    /// <summary>The place from which the layout is measured, in local units.</summary>
    internal Vector2 Origin { get; private set; }

    /// <summary>Where a bent text is highest.</summary>
    internal float Middle { get; private set; }

    /// <summary>Lays the text out again if something about it has changed.</summary>
    internal void Update(TextView view, TextShaper shaper)
    {
        var newLook = TextLook.Of(view);
        Room? newRoom = view.Object.Rect is { } rect ? new Room(rect.Min, rect.Max) : null;
        var hasSameLetters = text == view.Text && look.HasSameLetters(newLook);
        if (hasSameLetters && look == newLook && room == newRoom)
            return;
        (text, look, room) = (view.Text, newLook, newRoom);
        if (!hasSameLetters)
            pieces = shaper.Shape(text, look.RichText, look.FontSize, look.EqualDigits);
        if (room is { } bounds)
            ArrangeIn(bounds);
        else
            ArrangeFreely();
    }

    private void ArrangeFreely()
    {
        FontSize = FittedSize = look.FontSize;
        LayOut(FontSize, float.PositiveInfinity);
        // Around the object's own place.
        Place(bounds: default);
    }

    /// <summary>Lays the text out, in a smaller size if it does not fit its rectangle.</summary>
    private void ArrangeIn(Room bounds)
    {
        FittedSize = LayOutToFit(bounds.Size);
        FontSize = FittedSize;
        if (look.MaxFontSize > 0 && look.MaxFontSize < FittedSize)
        {
            FontSize = look.MaxFontSize;
            LayOut(FontSize, bounds.Size.X);
        }

        Place(bounds);
    }

    /// <returns>The size of the letters.</returns>
    private float LayOutToFit(Vector2 area)
    {
        var wanted = look.FontSize;
        LayOut(wanted, area.X);
        var mayShrink = look.MinFontSize > 0;
        if (!mayShrink || IsInside(area, wanted))
            return wanted;
        return look.Wrap ? ShrinkWrapped(area, wanted) : ShrinkLines(area, wanted);
    }

    /// <summary>Puts the letters in their lines. The layout measures all lengths in font sizes.</summary>
    /// <param name="size">Of the letters: the smaller they are, the more of them fit on a line.</param>
    private void LayOut(float size, float width) =>
        Layout.Arrange(
            pieces,
            look.Wrap ? width / Math.Max(size, AlmostNothing) : float.PositiveInfinity,
            look.LineSpacing,
            look.Align
        );

    /// <summary>Whether what was laid out last fits in a rectangle if its letters have this size.</summary>
    private bool IsInside(Vector2 area, float size) =>
        Layout.Size.X * size <= area.X * Tolerance && Layout.Size.Y * size <= area.Y * Tolerance;

    /// <summary>
    /// Lines that end only where the text says so stay as they are: one share fits them all. They need not be laid out
    /// again, as the layout is measured in shares of the font size.
    /// </summary>
    private float ShrinkLines(Vector2 area, float wanted)
    {
        var needed = Layout.Size * wanted;
        var share = Math.Min(area.X / Math.Max(needed.X, AlmostNothing), area.Y / Math.Max(needed.Y, AlmostNothing));
        return Math.Max(wanted * share, Math.Min(look.MinFontSize, wanted));
    }

    /// <summary>Smaller letters come on fewer lines, so the largest size that fits has to be searched.</summary>
    private float ShrinkWrapped(Vector2 area, float wanted)
    {
        var (low, high) = (Math.Min(look.MinFontSize, wanted), wanted);
        for (var i = 0; i < FitRounds; i++)
        {
            var tried = (low + high) / 2;
            LayOut(tried, area.X);
            if (IsInside(area, tried))
                low = tried;
            else
                high = tried;
        }

        LayOut(low, area.X);
        return low;
    }

    /// <summary>Finds out where the layout begins in its rectangle.</summary>
    private void Place(Room bounds)
    {
        var (min, max) = (bounds.Min, bounds.Max);
        Middle = (min.X + max.X) / 2;
        var x = look.Align switch
        {
            TextAlign.Left => min.X,
            TextAlign.Right => max.X,
            _ => Middle,
        };
        var height = Layout.Size.Y * FontSize;
        var y = look.Anchor switch
        {
            TextAnchor.Top => max.Y,
            TextAnchor.Bottom => min.Y + height,
            _ => (min.Y + max.Y + height) / 2,
        };
        Origin = new Vector2(x, y);
    }
}
